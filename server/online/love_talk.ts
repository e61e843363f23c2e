import { Hono } from 'hono'
import { HTTPException } from 'hono/http-exception'
import type { ServiceContext } from '../context'
import { clientAddress } from '../requests'
import { askAi } from './ai'
import { type Ask, send } from './ask'

const mostCharacters = 200
/** A little less than the page waits with its three attempts. */
const patience = 43_000
const instructions =
  '用户描述和喜欢的人聊天的情境。请替用户写一段可以直接发送的中文回复，一到三句，自然、真诚、体贴，尊重对方的边界，不操控、不骚扰、不冒充他人。只写回复本身，不加引号、标题和解释。'

/** What one could say in a situation with someone one likes. */
export function loveTalk(context: ServiceContext, ask: Ask): Hono {
  return new Hono().get('/api/v1/tools/love-talk', async (c) => {
    const question = (c.req.query('q') ?? '').trim()
    if (!question || question.length > mostCharacters)
      throw new HTTPException(400, { message: `请输入 1 到 ${mostCharacters} 个字符的聊天情境` })
    const { answer, source } = await askAi(context, ask, {
      instructions,
      text: question,
      owner: clientAddress(c),
      patience,
    })
    return send(c, { answer: { code: 200, answer, question }, source })
  })
}

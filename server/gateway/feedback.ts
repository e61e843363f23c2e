import { randomUUID } from 'node:crypto'
import { type Context, Hono } from 'hono'
import { HTTPException } from 'hono/http-exception'
import { textOf } from '@/core/plain_object'
import type { ServiceContext } from '../context'
import { bodyObject, shortBody } from '../requests'
import { openDocument } from '../store'
import type { Sessions } from './sessions'

interface Ticket {
  readonly id: string
  readonly userId: string
  readonly category: string
  readonly content: string
  readonly contact: string
  readonly platform: string
  readonly status: 'pending' | 'processing' | 'resolved' | 'closed'
  readonly created_at: string
  readonly replies: { readonly author_type: 'user' | 'admin'; readonly content: string; readonly created_at: string }[]
}

const longestText = 4000

export function openFeedback(context: ServiceContext, sessions: Sessions) {
  const data = openDocument(context, 'feedback.json', { tickets: [] as Ticket[] })
  const routes = new Hono()

  const ticketOf = async (c: Context) => {
    const { userId } = await sessions.of(c)
    const ticket = data.value.tickets.find(({ id }) => id === c.req.param('id'))
    if (ticket?.userId !== userId) throw new HTTPException(404, { message: '没有找到这张工单' })
    return ticket
  }

  routes.get('/api/v1/feedback', async (c) => {
    const { userId } = await sessions.of(c)
    return c.json(data.value.tickets.filter((ticket) => ticket.userId === userId).map(shown))
  })

  routes.post('/api/v1/feedback', shortBody, async (c) => {
    const { userId } = await sessions.of(c)
    const body = await bodyObject(c)
    const ticket: Ticket = {
      id: randomUUID(),
      userId,
      category: textOf(body.category).slice(0, 50),
      content: validContent(body.content),
      contact: textOf(body.contact).slice(0, 200),
      platform: textOf(body.platform).slice(0, 30),
      status: 'pending',
      created_at: new Date().toISOString(),
      replies: [],
    }
    await data.change(({ tickets }) => tickets.unshift(ticket))
    context.print('收到一条新反馈，保存在数据目录的 feedback.json')
    return c.json(shown(ticket))
  })

  routes.get('/api/v1/feedback/:id', async (c) => c.json(shown(await ticketOf(c))))

  routes.post('/api/v1/feedback/:id/replies', shortBody, async (c) => {
    const ticket = await ticketOf(c)
    const content = validContent((await bodyObject(c)).content)
    if (ticket.status === 'closed') throw new HTTPException(409, { message: '工单已关闭，不能再补充' })
    await data.change(() => ticket.replies.push({ author_type: 'user', content, created_at: new Date().toISOString() }))
    return c.json(shown(ticket))
  })

  return {
    routes,
    forget(userId: string): Promise<void> {
      return data.change(({ tickets }) => {
        tickets.splice(0, tickets.length, ...tickets.filter((ticket) => ticket.userId !== userId))
      })
    },
  }
}

function shown({ userId: _, ...ticket }: Ticket) {
  return ticket
}

function validContent(value: unknown): string {
  const content = textOf(value).trim()
  if (!content) throw new HTTPException(400, { message: '请填写内容' })
  if (content.length > longestText) throw new HTTPException(400, { message: `内容不能超过 ${longestText} 字` })
  return content
}

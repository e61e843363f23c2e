import { HTTPException } from 'hono/http-exception'
import { tryLimit, visitorLimit } from '../account/try_limit'
import type { ServiceContext } from '../context'
import { type Answer, type Ask, SourceFailure } from './ask'

interface Task {
  /** What the service is to do with what the user wrote. */
  readonly instructions: string
  readonly text: string
  /** The visitor who asks. */
  readonly owner: string
  /** Milliseconds; a page that tries again meanwhile gets the same answer. */
  readonly patience: number
}

const day = 24 * 60 * 60_000
/** What visitors may ask in a day, each and all together: the operator pays for every answer. */
const mostQuestions = { own: 200, all: 2000 }

/** Refusals that are on the console already: one answers all attempts of a page. */
const told = new WeakSet<SourceFailure>()

/** Lets the operator's AI service write a text. What users tell it is never stored. */
export async function askAi(
  { database, print }: ServiceContext,
  ask: Ask,
  { instructions, text, owner, patience }: Task,
): Promise<Answer<string>> {
  const own = visitorLimit(database, 'AI', mostQuestions.own, day)
  const all = tryLimit(database, 'AI in all', mostQuestions.all, day)
  if (!(await own.take(owner)) || !(await all.take('')))
    throw new HTTPException(429, { message: '今天的 AI 次数已用完，请明天再试' })
  const { AI_KEY, AI_MODEL } = process.env
  const messages = [
    { role: 'system', content: instructions },
    { role: 'user', content: text },
  ]
  try {
    return await ask('AI', {
      path: '/chat/completions',
      request: {
        method: 'POST',
        headers: { 'Content-Type': 'application/json', ...(AI_KEY && { Authorization: `Bearer ${AI_KEY}` }) },
        body: JSON.stringify({ model: AI_MODEL, messages }),
      },
      read: writtenText,
      stored: false,
      patience,
    })
  } catch (error) {
    if (!(error instanceof SourceFailure)) throw error
    const { answered: status = 500 } = error
    if (status >= 500 || status === 429) throw error
    if (!told.has(error)) print(`AI 服务拒绝了请求（${status}），请检查 SOURCE_AI、AI_KEY 和 AI_MODEL`)
    told.add(error)
    throw new HTTPException(502, { message: 'AI 服务现在不能使用，请稍后再试' })
  }
}

function writtenText(reply: string): string {
  const { content } = JSON.parse(reply).choices[0].message
  // Some models think aloud first.
  const text = String(content ?? '').replace(/^\s*<think>.*?<\/think>/s, '')
  if (!text.trim()) throw new Error('no text')
  return text.trim()
}

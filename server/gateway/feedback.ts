import { randomUUID } from 'node:crypto'
import { type Context, Hono } from 'hono'
import { HTTPException } from 'hono/http-exception'
import { textOf } from '@/core/plain_object'
import { tryLimit } from '../account/try_limit'
import type { ServiceContext } from '../context'
import type { Tables } from '../database/tables'
import { bodyObject, shortBody } from '../requests'
import type { Sessions } from './sessions'

type Ticket = Tables['tickets']

const longestText = 4000
/** Tickets and replies of a user in a day. */
const mostTexts = 50
const day = 24 * 60 * 60_000

export function feedbackRoutes({ database, print }: ServiceContext, sessions: Sessions): Hono {
  const routes = new Hono()
  const texts = tryLimit(database, 'feedback', mostTexts, day)
  const checkCount = async (userId: string) => {
    if (!(await texts.take(userId))) throw new HTTPException(429, { message: '今天提交的内容较多，请明天再来' })
  }

  /** Tickets as their user sees them. */
  const withReplies = async (tickets: readonly Ticket[]) => {
    const replies = await database
      .selectFrom('ticket_replies')
      .select(['ticket_id', 'author_type', 'content', 'created_at'])
      .where('ticket_id', 'in', ['', ...tickets.map(({ id }) => id)])
      .orderBy('id')
      .execute()
    return tickets.map(({ user_id: _, ...ticket }) => ({
      ...ticket,
      replies: replies.flatMap(({ ticket_id, ...reply }) => (ticket_id === ticket.id ? reply : [])),
    }))
  }

  const ticketOf = async (c: Context): Promise<Ticket> => {
    const { userId } = await sessions.of(c)
    const ticket = await database
      .selectFrom('tickets')
      .selectAll()
      .where('id', '=', c.req.param('id') ?? '')
      .where('user_id', '=', userId)
      .executeTakeFirst()
    if (!ticket) throw new HTTPException(404, { message: '没有找到这张工单' })
    return ticket
  }

  routes.get('/api/v1/feedback', async (c) => {
    const { userId } = await sessions.of(c)
    const tickets = database.selectFrom('tickets').selectAll().where('user_id', '=', userId)
    return c.json(await withReplies(await tickets.orderBy('created_at', 'desc').execute()))
  })

  routes.post('/api/v1/feedback', shortBody, async (c) => {
    const { userId } = await sessions.of(c)
    const body = await bodyObject(c)
    const ticket: Ticket = {
      id: randomUUID(),
      user_id: userId,
      category: textOf(body.category).slice(0, 50),
      content: validContent(body.content),
      contact: textOf(body.contact).slice(0, 200),
      platform: textOf(body.platform).slice(0, 30),
      status: 'pending',
      created_at: new Date().toISOString(),
    }
    await checkCount(userId)
    await database.insertInto('tickets').values(ticket).execute()
    print('收到一条新反馈，用 npm run feedback 查看和回复')
    return c.json((await withReplies([ticket]))[0])
  })

  routes.get('/api/v1/feedback/:id', async (c) => c.json((await withReplies([await ticketOf(c)]))[0]))

  routes.post('/api/v1/feedback/:id/replies', shortBody, async (c) => {
    const ticket = await ticketOf(c)
    const content = validContent((await bodyObject(c)).content)
    if (ticket.status === 'closed') throw new HTTPException(409, { message: '工单已关闭，不能再补充' })
    const reply = { ticket_id: ticket.id, author_type: 'user', content, created_at: new Date().toISOString() } as const
    await checkCount(ticket.user_id)
    await database.insertInto('ticket_replies').values(reply).execute()
    if (ticket.status !== 'resolved') return c.json((await withReplies([ticket]))[0])
    // What was settled is so no longer.
    const status = 'pending'
    await database.updateTable('tickets').set({ status }).where('id', '=', ticket.id).execute()
    return c.json((await withReplies([{ ...ticket, status }]))[0])
  })

  return routes
}

function validContent(value: unknown): string {
  const content = textOf(value).trim()
  if (!content) throw new HTTPException(400, { message: '请填写内容' })
  if (content.length > longestText) throw new HTTPException(400, { message: `内容不能超过 ${longestText} 字` })
  return content
}

import { type Database, transaction } from '../database/database'

/** The tickets that wait for an answer, the oldest first, with all that was written about them. */
export async function openTickets(database: Database) {
  const tickets = await database
    .selectFrom('tickets')
    .selectAll()
    .where('status', 'in', ['pending', 'processing'])
    .orderBy('created_at')
    .execute()
  const replies = await database
    .selectFrom('ticket_replies')
    .innerJoin('tickets', 'tickets.id', 'ticket_id')
    .select(['ticket_id', 'author_type', 'ticket_replies.content', 'ticket_replies.created_at'])
    .where('status', 'in', ['pending', 'processing'])
    .orderBy('ticket_replies.id')
    .execute()
  return tickets.map((ticket) => ({ ...ticket, replies: replies.filter(({ ticket_id }) => ticket_id === ticket.id) }))
}

/** Answers the ticket whose id begins so, and settles it: what its user adds opens it again. Tells whether there is one. */
export function answerTicket(database: Database, beginning: string, content: string): Promise<boolean> {
  return transaction(database, async (trx) => {
    const ids = await trx.selectFrom('tickets').select('id').where('id', 'like', `${beginning}%`).limit(2).execute()
    const [found, other] = ids
    if (!found || other) return false
    const reply = { author_type: 'admin', content, created_at: new Date().toISOString() } as const
    await trx
      .insertInto('ticket_replies')
      .values({ ticket_id: found.id, ...reply })
      .execute()
    await trx.updateTable('tickets').set({ status: 'resolved' }).where('id', '=', found.id).execute()
    return true
  })
}

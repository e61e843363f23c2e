import { type PlainObject, plainObjectsIn } from '@/core/plain_object'

export interface Ticket {
  readonly id: string
  readonly category: string
  readonly content: string
  readonly status: string
  readonly replies: readonly TicketReply[]
}

export interface TicketReply {
  readonly isFromStaff: boolean
  readonly content: string
}

export function readTicket({ id, category, content, status, replies }: PlainObject): Ticket {
  return {
    id: String(id),
    category: String(category ?? '反馈'),
    content: String(content ?? ''),
    status: String(status ?? 'pending'),
    replies: plainObjectsIn(replies).map(({ author_type, content }) => ({
      isFromStaff: author_type === 'admin',
      content: String(content ?? ''),
    })),
  }
}

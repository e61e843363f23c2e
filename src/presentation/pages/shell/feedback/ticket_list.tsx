import { AuthSessionController } from '@/application/auth_session_controller'
import type { ToolTask } from '@/presentation/models/use_tool_task'
import { Button } from '@/presentation/widgets/basics/button'
import { Spinner } from '@/presentation/widgets/basics/spinner'
import type { Ticket } from './ticket'
import styles from './ticket_list.module.css'
import { TicketStatus } from './ticket_status'

interface TicketListProps {
  tickets: readonly Ticket[]
  onTap: (ticket: Ticket) => void
}

export function TicketList({ tickets, onTap }: TicketListProps) {
  return (
    <ul className={styles.tickets}>
      {tickets.map((ticket) => (
        <li key={ticket.id}>
          <button type="button" className={styles.ticket} onClick={() => onTap(ticket)}>
            <span className={styles.words}>
              <span className={styles.category}>{ticket.category}</span>
              <span className={styles.content}>{ticket.content}</span>
            </span>
            <TicketStatus status={ticket.status} />
          </button>
        </li>
      ))}
    </ul>
  )
}

interface TicketListStateProps {
  request: ToolTask<readonly Ticket[]>
  onReload: () => void
}

/** What there is to say below the list, or in its place. */
export function TicketListState({ request, onReload }: TicketListStateProps) {
  if (request.busy) return <Spinner label="正在加载" />
  if (request.notice) {
    return (
      <div className={styles.message} role="alert">
        <p>登录后可查看和追踪自己的工单</p>
        {AuthSessionController.loggedIn && <p className={styles.reason}>{request.notice.text}</p>}
        <Button onClick={onReload}>重新加载</Button>
      </div>
    )
  }
  if (request.result?.length === 0) return <p className={styles.message}>还没有工单，提交后可在这里追踪处理进度</p>
  return null
}

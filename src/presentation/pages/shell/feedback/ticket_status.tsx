import type { CSSProperties } from 'react'
import styles from './ticket_status.module.css'

const orange = '#ff6a2a'

const statuses = new Map([
  ['pending', { text: '待受理', color: orange }],
  ['processing', { text: '处理中', color: '#4e9cf7' }],
  ['resolved', { text: '已解决', color: '#54c878' }],
  ['closed', { text: '已关闭', color: '#80756e' }],
])

/** How far the staff are with a ticket. A state that this app doesn't know yet is shown by its own name. */
export function TicketStatus({ status }: { status: string }) {
  const { text, color } = statuses.get(status) ?? { text: status, color: orange }
  return (
    <span className={styles.status} style={{ '--status': color } as CSSProperties}>
      {text}
    </span>
  )
}

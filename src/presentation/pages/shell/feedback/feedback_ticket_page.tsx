import { useEffect, useEffectEvent } from 'react'
import { CloudSyncController } from '@/application/cloud_sync_controller'
import { useToolTask } from '@/presentation/models/use_tool_task'
import { SignedInOnly } from '@/presentation/pages/account/signed_in_only'
import { Button } from '@/presentation/widgets/basics/button'
import { Spinner } from '@/presentation/widgets/basics/spinner'
import { SubPageScaffold } from '@/presentation/widgets/pages/sub_page_scaffold'
import { SoftPanel } from '@/presentation/widgets/panels/soft_panel'
import styles from './feedback_ticket_page.module.css'
import { ReplyBar } from './reply_bar'
import { readTicket, type Ticket, type TicketReply } from './ticket'
import { TicketStatus } from './ticket_status'

/** One ticket with all that was written about it. */
export const FeedbackTicketPage = ({ id }: { id: string }) => (
  <SignedInOnly title="工单详情">
    <FeedbackTicket id={id} />
  </SignedInOnly>
)

function FeedbackTicket({ id }: { id: string }) {
  const { result: ticket, busy, notice, run } = useToolTask<Ticket>()

  const load = () =>
    run(async () => readTicket(await CloudSyncController.feedbackTicket(id)), { failed: '工单加载失败：' })
  const loadFirst = useEffectEvent(load)
  useEffect(() => {
    loadFirst()
  }, [])

  const reply = async (content: string) => {
    await CloudSyncController.replyFeedback(id, content)
    load()
  }

  return (
    <SubPageScaffold
      title="工单详情"
      centeredTitle
      empty={
        busy
          ? !ticket && <Spinner label="正在加载" />
          : notice && (
              <div className={styles.failure} role="alert">
                <p>{notice.text}</p>
                <Button onClick={load}>重新加载</Button>
              </div>
            )
      }
      bottomBar={ticket && ticket.status !== 'closed' && <ReplyBar onSend={reply} />}
    >
      {ticket && <TicketContent ticket={ticket} />}
    </SubPageScaffold>
  )
}

function TicketContent({ ticket }: { ticket: Ticket }) {
  return (
    <div className={styles.ticket}>
      <div className={styles.heading}>
        <h2>{ticket.category}</h2>
        <TicketStatus status={ticket.status} />
      </div>
      <SoftPanel className={styles.content}>{ticket.content}</SoftPanel>
      <h3>沟通记录</h3>
      {ticket.replies.length === 0 && <p className={styles.note}>客服受理或你补充信息后，记录会显示在这里。</p>}
      <ol className={styles.replies}>
        {ticket.replies.map((reply, index) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: replies have no id, and new ones only follow
          <Reply key={index} {...reply} />
        ))}
      </ol>
    </div>
  )
}

function Reply({ isFromStaff, content }: TicketReply) {
  return (
    <li className={`${styles.reply} ${isFromStaff ? styles.fromStaff : ''}`}>
      <p className={styles.author}>{isFromStaff ? '客服回复' : '我的补充'}</p>
      <p>{content}</p>
    </li>
  )
}

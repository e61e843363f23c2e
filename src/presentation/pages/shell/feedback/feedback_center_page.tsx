import { useState } from 'react'
import { AuthSessionController } from '@/application/auth_session_controller'
import { CloudSyncController } from '@/application/cloud_sync_controller'
import { failureText } from '@/core/errors'
import { ports } from '@/core/ports'
import { trim } from '@/core/text'
import { useKept, withDraft } from '@/presentation/models/draft'
import { useIsShown } from '@/presentation/models/use_is_shown'
import { useToolTask } from '@/presentation/models/use_tool_task'
import { Button } from '@/presentation/widgets/basics/button'
import { showTopNotice } from '@/presentation/widgets/dialogs/top_notice'
import { SubPageScaffold } from '@/presentation/widgets/pages/sub_page_scaffold'
import { ticketRoute } from '../shell_pages'
import styles from './feedback_center_page.module.css'
import { type Feedback, FeedbackForm } from './feedback_form'
import { type FeedbackMode, FeedbackModeSwitch } from './feedback_mode_switch'
import { reachCloud } from './reach_cloud'
import { readTicket, type Ticket } from './ticket'
import { TicketList, TicketListState } from './ticket_list'

const blank: Feedback = { category: '问题反馈', content: '', contact: '' }
const draftForm = { name: 'feedback', until: 'cleared' } as const

/** Where users write to the staff and follow what became of it. What they wrote is there until it is sent. */
export const FeedbackCenterPage = withDraft<Feedback, Feedback, object>(draftForm, ({ draft }) => {
  const isShown = useIsShown()
  const [mode, setMode] = useState<FeedbackMode>('form')
  const [feedback, setFeedback] = useState(draft.found[0] ?? blank)
  useKept(draft, () => (feedback.content || feedback.contact ? [feedback] : []), feedback)
  const [submitting, setSubmitting] = useState(false)
  const tickets = useToolTask<readonly Ticket[]>()

  const loadTickets = () => tickets.run(requestTickets, { failed: '', onError: 'clear' })
  const choose = (next: FeedbackMode) => {
    setMode(next)
    if (next === 'tickets') loadTickets()
  }
  const openTicket = async ({ id }: Ticket) => {
    await ports.openRoute(ticketRoute + encodeURIComponent(id))
    loadTickets()
  }

  const submit = async () => {
    if (trim(feedback.content).length < 5) return showTopNotice('请至少填写 5 个字的反馈内容', 'error')
    setSubmitting(true)
    try {
      await send(feedback)
      if (!isShown()) return
      // What was typed in the meantime stays.
      setFeedback((now) => ({
        ...now,
        content: now.content === feedback.content ? '' : now.content,
        contact: now.contact === feedback.contact ? '' : now.contact,
      }))
      choose('tickets')
      showTopNotice('工单已提交，可在“我的工单”跟踪进度')
    } catch (error) {
      if (isShown()) showTopNotice(failureText(error), 'error')
    } finally {
      setSubmitting(false)
    }
  }

  const bottomBar = (
    <Button variant="contained" fullWidth className={styles.submit} disabled={submitting} onClick={submit}>
      {submitting ? '提交中…' : '提交工单'}
    </Button>
  )
  return (
    <SubPageScaffold
      title="反馈中心"
      centeredTitle
      bottomBar={mode === 'form' && bottomBar}
      empty={mode === 'tickets' && <TicketListState request={tickets} onReload={loadTickets} />}
    >
      <div className={styles.content}>
        <FeedbackModeSwitch selected={mode} onChange={choose} />
        {mode === 'form' && (
          <FeedbackForm
            feedback={feedback}
            onChange={(change) => setFeedback((feedback) => ({ ...feedback, ...change }))}
          />
        )}
        {mode === 'tickets' && tickets.result && <TicketList tickets={tickets.result} onTap={openTicket} />}
      </div>
    </SubPageScaffold>
  )
})

async function send({ category, contact, content }: Feedback): Promise<void> {
  const ready = (await AuthSessionController.ensureLoginForAction()) && (await reachCloud())
  if (!ready) throw new Error('登录状态未同步，请检查网络后重试')
  await CloudSyncController.submitFeedback(category, trim(contact), trim(content))
}

async function requestTickets(): Promise<readonly Ticket[]> {
  if (!(await reachCloud())) throw new Error('请先登录后查看工单')
  return (await CloudSyncController.feedbackTickets()).map(readTicket)
}

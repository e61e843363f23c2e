import { asUser } from '@/application/as_user'
import { fetchResult, type PdfCall, runPdfCall } from '@/data/remote/pdf_functions_api'
import type { CallState } from '@/platform/http/upload_form'
import type { ToolTask } from '@/presentation/models/use_tool_task'

/** What the page says at each step. */
interface Steps {
  readonly sending: string
  readonly working: string
  readonly fetching: string
}

const waiting = '前面还有文件在处理，正在排队…'

interface Run extends Steps {
  readonly task: Pick<ToolTask<unknown>, 'say'>
  readonly signal: AbortSignal
  readonly report: (progress: number) => void
}

interface OnlineResults {
  readonly files: readonly Blob[]
  readonly fileName?: string
  readonly remark?: string
}

/** Has the gateway work on files and fetches what it made. */
export async function runOnline(call: PdfCall, { task, signal, report, ...steps }: Run): Promise<OnlineResults> {
  task.say(steps.sending, 'plain')
  report(0.05)
  let waits = false
  const hear = (state: CallState) => {
    waits = state === 'waiting'
    task.say(waits ? waiting : steps.working, 'plain')
  }
  // The gateway doesn't tell how far it is: the progress creeps on, and waits below the half.
  let ticks = 0
  const timer = setInterval(() => {
    if (!waits) report(Math.min(0.05 + ++ticks * 0.004, 0.45))
  }, 400)
  const { addresses, ...told } = await asUser((token) => runPdfCall(call, token, { hear, signal })).finally(() =>
    clearInterval(timer),
  )

  task.say(steps.fetching, 'plain')
  report(0.6)
  const files: Blob[] = []
  for (const address of addresses) files.push(await fetchResult(address, signal))
  return { files, ...told }
}

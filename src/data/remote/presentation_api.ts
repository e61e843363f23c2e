import { encodeUtf8 } from '@/core/bytes'
import {
  exception,
  readOutline,
  readTask,
  readTaskState,
  readTemplates,
  type Template,
} from '@/domain/services/online/presentations'
import * as RemoteBytesClient from '@/platform/http/remote_bytes_client'
import * as RemoteTextClient from '@/platform/http/remote_text_client'
import { gatewayPost } from './gateway_post'
import { gatewayAddress } from './online_address'

const mostQueries = 60
const pause = 3000

export async function presentationTemplates(signal: AbortSignal): Promise<readonly Template[]> {
  return readTemplates(await RemoteTextClient.get(gatewayAddress('ppt/templates'), { timeout: 30_000, signal }))
}

export function templatePicture({ id }: Template): string {
  return gatewayAddress('ppt/banner', { id })
}

export async function writeOutline(topic: string, token: string, signal: AbortSignal): Promise<string> {
  return readOutline(await gatewayPost('ppt/outline', encodeUtf8(JSON.stringify({ topic })), token, signal))
}

/** Has a presentation made, and gives the name of the task that does it. */
export async function beginPresentation(
  template: Template,
  content: string,
  token: string,
  signal: AbortSignal,
): Promise<string> {
  const body = encodeUtf8(JSON.stringify({ id: template.id, content }))
  return readTask(await gatewayPost('ppt/create', body, token, signal))
}

/** Waits until the file is there. */
export async function presentationMade(
  task: string,
  signal: AbortSignal,
  report: (progress: number) => void,
): Promise<void> {
  for (let query = 1; query <= mostQueries; query++) {
    await new Promise((next) => setTimeout(next, pause))
    signal.throwIfAborted()
    const state = await RemoteTextClient.get(gatewayAddress('ppt/query', { task_id: task }), { signal })
    report(0.5 + (0.45 * query) / mostQueries)
    if (readTaskState(state)) return
  }
  throw exception('生成超时，请稍后重试')
}

export function presentationFile(task: string, signal: AbortSignal): Promise<Uint8Array<ArrayBuffer>> {
  return RemoteBytesClient.get(gatewayAddress('ppt/download', { task_id: task }), { timeout: 300_000, signal })
}

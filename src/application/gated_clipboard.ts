import { failureText } from '@/core/errors'
import { ports } from '@/core/ports'
import { writeClipboard } from '@/platform/clipboard'
import { AuthSessionController } from './auth_session_controller'

interface CopyOptions {
  /** What the sign-in page is opened with. */
  readonly hint?: string
  /** How long the notice stays. */
  readonly milliseconds?: number
}

/** Copies a text once the user has signed in. Whether it was copied; a failure is said here. */
export async function copyWithLoginGate(
  text: string,
  notice?: string,
  { hint = '登录后即可复制结果，数据自动同步云端', milliseconds = 1100 }: CopyOptions = {},
): Promise<boolean> {
  if (!(await AuthSessionController.ensureLoginForAction(hint))) return false
  try {
    if (!(await writeClipboard(text))) return false
  } catch (error) {
    ports.showNotice(`复制失败：${failureText(error)}`, { kind: 'error' })
    return false
  }
  if (notice) ports.showNotice(notice, { milliseconds })
  return true
}

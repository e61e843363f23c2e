import { failureText, UnsupportedError } from '@/core/errors'
import { AuthApiException } from '@/data/remote/auth_api'
import * as TesselBackendApi from '@/data/remote/tessel_backend_api'
import { TesselBackendApiException } from '@/data/remote/tessel_backend_api'
import { ProtectedStorage } from '@/platform/storage/protected_storage'

const pendingKey = 'qq_login_pending_v1'
const mostPolls = 180

/** The QQ app's part of a sign-in. */
export async function loginWithQqSdk(): Promise<{ accessToken: string; openid: string }> {
  throw new UnsupportedError('没有开通 QQ 登录：构建时没有提供 QQ_APP_ID')
}

/** The unified access token for a user whom QQ knows. */
export async function authorizeWithQq(): Promise<string> {
  try {
    const { accessToken, openid } = await loginWithQqSdk()
    const reply = await TesselBackendApi.qqAppLogin(accessToken, openid)
    if (!reply.unified_access_token) throw new Error('没有登录凭证')
    return String(reply.unified_access_token)
  } catch (error) {
    throw new AuthApiException(explain(error))
  }
}

function explain(error: unknown): string {
  if (error instanceof TesselBackendApiException) return error.detail
  console.debug(`[qq-login] SDK 授权失败：${failureText(error)}`)
  if (error instanceof UnsupportedError) return '当前平台暂不支持 QQ 登录，请使用手机号登录'
  return error instanceof Error && error.name === 'TimeoutError' ? 'QQ 授权超时，请重试' : 'QQ 授权未完成，请重试'
}

interface PendingLogin {
  readonly sessionId: string
  confirmed(unifiedAccessToken: string): void
  /** Gets the text that the user reads. */
  failed(message: string): void
}

/** Follows one QQ sign-in that waits at the gateway, until it ends in one way or the other. */
export class QqLoginController {
  #pending?: PendingLogin
  #polls = 0

  constructor(pending: PendingLogin) {
    this.#pending = pending
  }

  async pollNow(): Promise<void> {
    const pending = this.#pending
    if (!pending) return
    this.#polls++
    const end = this.#polls > mostPolls ? () => pending.failed('QQ 授权超时，请重新发起') : await askGateway(pending)
    if (!end || pending !== this.#pending) return
    this.#pending = undefined
    await ProtectedStorage.write(pendingKey, '')
    end()
  }

  dispose(): void {
    this.#pending = undefined
  }
}

/** What to tell the page; nothing while the user hasn't decided. */
async function askGateway({ sessionId, confirmed, failed }: PendingLogin): Promise<(() => void) | undefined> {
  try {
    const reply = await TesselBackendApi.qqLoginSessionStatus(sessionId)
    const status = Math.trunc(Number(reply.status))
    const token = String(reply.unified_access_token ?? '')
    if (status === 1) return () => (token ? confirmed(token) : failed('QQ 登录凭证已失效，请重新发起'))
    if (status === 2) return () => failed(String(reply.message ?? 'QQ 登录失败，请重新授权'))
  } catch (error) {
    if (error instanceof TesselBackendApiException) {
      return () => failed(error.statusCode === 404 ? 'QQ 登录会话已过期，请重新发起' : error.detail)
    }
    console.debug(`[qq-login] 轮询异常：${failureText(error)}`)
  }
  return undefined
}

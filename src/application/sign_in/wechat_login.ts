import { failureText, UnsupportedError } from '@/core/errors'
import { AuthApiException } from '@/data/remote/auth_api'
import * as TesselBackendApi from '@/data/remote/tessel_backend_api'
import { TesselBackendApiException } from '@/data/remote/tessel_backend_api'
import { LocalToolStateStore } from '@/platform/storage/local_tool_state_store'
import { ProtectedStorage } from '@/platform/storage/protected_storage'

const pendingKey = 'wechat_app_login_pending_v1'
const deviceKey = 'wechat_app_login_device_v1'
const pendingLife = 10 * 60_000
const pollInterval = 2000
const mostPolls = 150

type Confirmed = (unifiedAccessToken: string) => void
/** Gets the text that the user reads. */
type Failed = (message: string) => void

/** The WeChat app's part of a sign-in. Browsers don't reach that app. */
export class WechatOpenSdkLauncher {
  async ensureRegistered(): Promise<boolean> {
    return false
  }

  /** Fails with a "TimeoutError" when the WeChat app gives no answer. */
  async requestAuthCode(): Promise<string> {
    throw new UnsupportedError('浏览器不支持微信登录，请用手机号或账号密码登录')
  }
}

/** Sign-in through WeChat for one sign-in page: by the app's consent, or by a mini program that was opened before. */
export class WechatAppLoginController {
  #disposed = false
  #pending?: { readonly id: string; readonly confirmed: Confirmed; readonly failed: Failed }
  #timer?: ReturnType<typeof setInterval>
  #polls = 0

  constructor(private readonly launcher: WechatOpenSdkLauncher) {}

  /** Whether `confirmed` got a token. */
  async startAppAuth(confirmed: Confirmed, failed: Failed): Promise<boolean> {
    if (this.#disposed) return false
    const outcome = await this.#authorize().catch((error) => ({ message: failureText(error) }))
    if (this.#disposed) return false
    if (typeof outcome === 'string') confirmed(outcome)
    else failed(outcome.message)
    return typeof outcome === 'string'
  }

  /** Whether a sign-in was waiting; it is then followed until it is confirmed. */
  async resumePendingLogin(confirmed: Confirmed, failed: Failed): Promise<boolean> {
    if (this.#timer || this.#disposed) return false
    const id = await readPendingId()
    if (!id || this.#timer || this.#disposed) return false
    this.#pending = { id, confirmed, failed }
    this.#polls = 0
    this.#timer = setInterval(() => this.#tick(), pollInterval)
    return true
  }

  /** Asks at once instead of with the next tick. */
  async pollNow(): Promise<void> {
    const pending = this.#pending
    if (!pending) return
    try {
      const reply = await TesselBackendApi.appLoginPoll(pending.id, await deviceId())
      if (reply.status !== 'confirmed' || pending !== this.#pending) return
      this.#forget()
      clearPending()
      const token = String(reply.unified_access_token ?? '')
      if (token === '') pending.failed('登录凭证异常，请重新发起')
      else pending.confirmed(token)
    } catch (error) {
      console.debug(`[wechat-login] poll 异常（继续重试）：${failureText(error)}`)
    }
  }

  /** The waiting sign-in stays stored for the next sign-in page. */
  dispose(): void {
    this.#disposed = true
    this.#forget()
  }

  async #authorize(): Promise<string> {
    if (!(await this.launcher.ensureRegistered().catch(() => false))) {
      throw new AuthApiException('微信登录初始化失败，请重试或使用手机号登录')
    }
    const code = await this.launcher.requestAuthCode().catch((error) => {
      console.debug(`[wechat-login] sendAuth 失败：${failureText(error)}`)
      const isTimeout = error instanceof Error && error.name === 'TimeoutError'
      throw new AuthApiException(isTimeout ? '微信授权超时，请重试' : '微信授权未完成，请重试')
    })
    if (code === '') throw new AuthApiException('微信授权未返回凭证，请重试')
    console.debug('[wechat-login] sendAuth 成功，提交后台换取统一账号凭证')
    const reply = await TesselBackendApi.wechatAppLogin(code).catch((error) => {
      if (error instanceof TesselBackendApiException) throw new AuthApiException(error.detail)
      console.debug(`[wechat-login] appAuthLogin 异常：${failureText(error)}`)
      throw new AuthApiException('网络异常，请检查网络后重试')
    })
    if (!reply.unified_access_token) throw new AuthApiException('登录凭证异常，请重新发起')
    return String(reply.unified_access_token)
  }

  #tick(): void {
    this.#polls++
    if (this.#polls <= mostPolls) {
      this.pollNow()
      return
    }
    // It may still be confirmed: `pollNow` goes on asking when the user comes back.
    clearInterval(this.#timer)
    this.#timer = undefined
    clearPending()
    this.#pending?.failed('登录确认超时，请重新发起')
  }

  #forget(): void {
    clearInterval(this.#timer)
    this.#timer = undefined
    this.#pending = undefined
  }
}

/** The entry is the id, "|" and the time of the start in milliseconds. */
async function readPendingId(): Promise<string | undefined> {
  const entry = await ProtectedStorage.read(pendingKey)
  if (!entry) return undefined
  const [, id = '', start] = /^(.{16,})\|(\d+)$/s.exec(entry) ?? []
  const age = Date.now() - Number(start)
  if (age >= 0 && age <= pendingLife) return id
  if (start) console.debug(`[wechat-login] 丢弃过期待完成会话（${Math.trunc(age / 1000)}s）`)
  await clearPending()
  return undefined
}

function clearPending(): Promise<void> {
  return ProtectedStorage.write(pendingKey, '')
}

async function deviceId(): Promise<string> {
  let id = ''
  await LocalToolStateStore.update(deviceKey, (stored = '') => {
    const now = Date.now()
    id = stored.length >= 8 ? stored : `android-${(now * 1000).toString(36)}-${now.toString(36)}`
    return id
  })
  return id
}

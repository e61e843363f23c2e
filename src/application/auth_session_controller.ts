import { ChangeNotifier } from '@/core/change_notifier'
import { ServiceOrigins } from '@/core/env/build_settings'
import { failureText } from '@/core/errors'
import { ports } from '@/core/ports'
import { within } from '@/core/within'
import type { AuthResult } from '@/domain/entities/auth_result'
import {
  decodeSession,
  encodeSession,
  normalizeAvatar,
  profileOf,
  type UserSession,
} from '@/domain/entities/user_session'
import { EarlyCopy } from '@/platform/storage/early_copy'
import { ProtectedStorage } from '@/platform/storage/protected_storage'
import { CloudSyncController } from './cloud_sync_controller'
import { leaveLogin } from './sign_in/left_logins'
import { readRememberedLogin, rememberLogin } from './sign_in/remembered_login'

const recordKey = 'auth_session_v1'
const userKey = 'signed_in_user'

/** The client of the account service comes with the first call: most who open the app ask nothing of it. */
const authApi = () => import('@/data/remote/auth_api')

/**
 * The one holder of the signed-in user's session. All tabs share it. Failures of the account service reach the caller
 * as `AuthApiException`.
 */
class AuthSession extends ChangeNotifier {
  #session: UserSession | undefined
  #loading: Promise<void> | undefined
  /** True once the user has signed in or out in this run: what was stored before says nothing more. */
  #isDecided = false
  /** True once the first try to restore the saved session has ended. */
  restored = false

  constructor() {
    super()
    ProtectedStorage.listen(recordKey, () => this.#followOtherTab())
  }

  get loggedIn(): boolean {
    return this.#session !== undefined
  }

  get accessToken(): string | undefined {
    return this.#session?.accessToken
  }

  get userId(): string | undefined {
    return this.#session?.userId
  }

  /** Known from the first moment of a page, before the session is: whoever was signed in when it was last looked at. */
  get lastUserId(): string | undefined {
    return this.#isDecided ? this.userId : EarlyCopy.read(userKey) || undefined
  }

  get displayName(): string | undefined {
    return this.#session?.displayName
  }

  get username(): string | undefined {
    return this.#session?.username
  }

  get phone(): string | undefined {
    return this.#session?.phone
  }

  get email(): string | undefined {
    return this.#session?.email
  }

  get avatarUrl(): string | undefined {
    const url = this.#session?.avatarUrl
    // The service may leave out its own origin.
    return url?.startsWith('/') ? new URL(url, ServiceOrigins.account).href : url
  }

  /** The picture uploaded last on this device: pages can show it without loading it. */
  get avatarPreview(): Uint8Array<ArrayBuffer> | undefined {
    return this.#session?.avatarPreview
  }

  /** True when the user may go on: signed in already, or on the sign-in page that this opens. */
  async ensureLoginForAction(hint?: string): Promise<boolean> {
    if (this.loggedIn) return true
    if (hint) ports.showNotice(hint)
    await ports.openRoute('/auth/login')
    return this.loggedIn
  }

  /** Restores the saved session, once. Only the device is waited for, and that not for long; it may still answer later. */
  load(): Promise<void> {
    this.#loading ??= waitBriefly(this.#restore()).finally(() => {
      this.restored = true
      this.notifyListeners()
    })
    return this.#loading
  }

  async #restore(): Promise<void> {
    const stored = decodeRecord(await ProtectedStorage.read(recordKey))
    if (stored === 'invalid') return this.#store((token) => token === undefined)
    if (!stored || this.#isDecided) return
    this.#show(stored)
    this.refreshProfile({ silent: true })
  }

  /** Signs in. A name that nobody has yet is registered with this password. */
  async loginWithPassword(account: string, password: string): Promise<'known' | 'new'> {
    const { loginWithPassword, registerWithPassword } = await authApi()
    let who: 'known' | 'new' = 'known'
    const result = await loginWithPassword(account, password).catch(async (error) => {
      if (!isAbout(error, '账号不存在')) throw error
      who = 'new'
      const made = await registerWithPassword(account, password)
      await waitBriefly(goOnAsBefore(made, account, password))
      return made
    })
    await this.#start(result)
    return who
  }

  async registerWithPassword(username: string, password: string, nickname: string): Promise<void> {
    const { registerWithPassword } = await authApi()
    await this.#start(await registerWithPassword(username, password))
    if (nickname.trim() !== '') await this.updateNickname(nickname)
  }

  async loginWithSms(phone: string, code: string): Promise<void> {
    const { loginWithSms } = await authApi()
    await this.#start(await loginWithSms(phone, code))
  }

  /** Signs in with the token that a sign-in through another app gave. */
  async loginWithUnifiedToken(accessToken: string): Promise<void> {
    // First who it is: until then the marks of the last user would be shown and changed.
    const { getUserInfo } = await authApi()
    const raw = await getUserInfo(accessToken).catch(() => ({}))
    await this.#start({ accessToken, raw })
    if (!this.userId) this.refreshProfile({ silent: true })
  }

  async loginWithHuawei(): Promise<void> {
    const { login } = await import('./sign_in/huawei_login_service')
    await this.#start(await login())
  }

  async sendSmsCode(phone: string): Promise<void> {
    const { sendSmsCode } = await authApi()
    await sendSmsCode(phone)
  }

  async sendEmailCode(email: string): Promise<void> {
    const { sendEmailCode } = await authApi()
    await sendEmailCode(email)
  }

  async refreshProfile({ silent = false } = {}): Promise<void> {
    const token = this.accessToken
    if (!token) return
    try {
      const { getUserInfo } = await authApi()
      await this.#change(token, profileOf(await getUserInfo(token)))
    } catch (error) {
      if (isAbout(error, '登录已过期') && this.accessToken === token) await this.#forget()
      if (!silent) throw error
    }
  }

  async updateNickname(nickname: string): Promise<void> {
    const displayName = nickname.trim()
    const { api, token } = await this.#signedInApi()
    await api.updateNickname(token, displayName)
    await this.#change(token, { displayName })
  }

  async updateUsername(name: string): Promise<void> {
    const username = name.trim()
    const { api, token } = await this.#signedInApi()
    await api.updateUsername(token, username)
    await this.#change(token, { username })
  }

  async updateEmail(email: string, code: string): Promise<void> {
    const { api, token } = await this.#signedInApi()
    await api.updateEmail(token, email, code)
    await this.#change(token, { email })
  }

  async updatePhone(phone: string, code: string): Promise<void> {
    const { api, token } = await this.#signedInApi()
    await api.updatePhone(token, phone, code)
    await this.#change(token, { phone })
  }

  async updatePassword(old: string, next: string, confirmation: string): Promise<void> {
    const { api, token } = await this.#signedInApi()
    await api.updatePassword(token, old, next, confirmation)
  }

  async updateAvatar(image: Uint8Array<ArrayBuffer>, fileName: string): Promise<void> {
    const { api, token } = await this.#signedInApi()
    const data = await api.updateAvatar(token, image, fileName)
    const avatarUrl = normalizeAvatar(String(data.avatar ?? data.url ?? ''))
    await this.#change(token, { avatarUrl })
    if (!avatarUrl) await this.refreshProfile()
    await this.#change(token, { avatarPreview: image.slice() })
  }

  async destroyAccount(password: string): Promise<void> {
    const { api, token } = await this.#signedInApi()
    // Here before the account is gone: what the device keeps of it must go too.
    const { forgetAccount } = await import('./forget_account')
    await api.destroyAccount(token, password)
    await this.#forget()
    await forgetAccount()
    // Or the sign-in page would offer to create it anew.
    if ((await readRememberedLogin())?.password === password) await rememberLogin(undefined)
  }

  /** The account service hears of it behind that. */
  async signOut(): Promise<void> {
    const { accessToken } = this
    await this.#forget()
    if (accessToken) leaveLogin(accessToken)
  }

  async #forget(): Promise<void> {
    this.#show(undefined)
    await this.#store(() => true)
  }

  async #signedInApi() {
    const token = this.accessToken
    const api = await authApi()
    if (!token) throw new api.AuthApiException('请先登录')
    return { api, token }
  }

  /** Ends when the new session is stored; the cloud connects behind it. */
  async #start({ accessToken, userId, nickname, raw }: AuthResult): Promise<void> {
    const session = { accessToken, userId, displayName: nickname, ...profileOf(raw) }
    const isOtherUser = this.userId !== undefined && this.userId !== session.userId
    this.#show(isOtherUser ? session : { ...this.#session, ...session })
    await this.#store(() => true)
  }

  /** Changes the profile of a login, if it is still the one of this moment. */
  async #change(token: string, fields: Partial<UserSession>): Promise<void> {
    if (this.#session?.accessToken !== token) return
    const isOldPreview = fields.avatarUrl !== undefined && fields.avatarUrl !== this.#session.avatarUrl
    this.#show({ ...this.#session, ...(isOldPreview && { avatarPreview: undefined }), ...fields })
    // Another tab may have signed out; what it erased must not come back.
    await this.#store((stored) => stored === token)
  }

  /** Stores the session as it is now, or erases it. A device that can't store it still has it until the page closes. */
  async #store(mayReplace: (storedToken: string | undefined) => boolean): Promise<void> {
    const change = (text = '') => {
      const stored = decodeRecord(text)
      const storedToken = stored === 'invalid' ? undefined : stored?.accessToken
      if (!mayReplace(storedToken)) return text
      return this.#session ? encodeSession(this.#session) : ''
    }
    const storing = ProtectedStorage.update(recordKey, change).catch((error) =>
      console.debug(`[auth] 登录状态没有保存：${failureText(error)}`),
    )
    await waitBriefly(storing)
  }

  async #followOtherTab(): Promise<void> {
    const stored = decodeRecord(await ProtectedStorage.read(recordKey))
    this.#show(stored === 'invalid' ? undefined : stored)
  }

  /** Every change of the session ends here; the cloud follows it in the background. */
  #show(session: UserSession | undefined): void {
    const before = this.#session
    this.#session = session
    this.#isDecided = true
    EarlyCopy.write(userKey, session?.userId ?? '')
    if (!session) CloudSyncController.disconnect()
    // Some sign-ins learn only later who the user is, and the cloud must know whose changes it gets.
    else if (session.userId && (session.accessToken !== before?.accessToken || session.userId !== before.userId)) {
      CloudSyncController.connect(session.accessToken, session.userId)
    }
    this.notifyListeners()
  }
}

export const AuthSessionController = new AuthSession()

/**
 * A server that has lost its accounts makes a new one for a name that this device knows. Whoever also has its password is the
 * same person, and keeps what lies here.
 */
async function goOnAsBefore({ userId }: AuthResult, account: string, password: string): Promise<void> {
  const known = await readRememberedLogin()
  if (!userId || !known?.userId || known.username !== account.trim() || known.password !== password) return
  await CloudSyncController.inherit(userId, known.userId)
}

/** A slow device must not keep the user waiting: after three seconds the app goes on without an answer. */
async function waitBriefly(work: Promise<unknown>): Promise<void> {
  await within(3000, work).catch((error) => console.debug('[auth] ', error))
}

function decodeRecord(text = ''): UserSession | 'invalid' | undefined {
  try {
    return text === '' ? undefined : decodeSession(text)
  } catch {
    return 'invalid'
  }
}

function isAbout(error: unknown, words: string): boolean {
  return error instanceof Error && error.name === 'AuthApiException' && error.message.includes(words)
}

import { decodeUtf8 } from '@/core/bytes'
import { appVersion } from '@/core/env/app_version'
import { BuildChannel, ServiceOrigins } from '@/core/env/build_settings'
import { FormatError } from '@/core/errors'
import { isPlainObject, type PlainObject } from '@/core/plain_object'
import { exchange as exchangeHttp } from '@/platform/http/exchange'
import { platformName } from '@/platform/platform_name'

/** What the app's events and tickets count as at the gateway, whatever the device. */
export const platform = 'android'

/** The gateway refused. The detail is the text that the user reads. */
export class TesselBackendApiException extends Error {
  override readonly name = 'TesselBackendApiException'

  constructor(
    readonly statusCode: number,
    readonly detail: string,
  ) {
    super(detail)
  }
}

interface Call {
  readonly token?: string
  /** Names one logical write: the gateway carries it out once, however often it arrives. */
  readonly key?: string
  readonly body?: object
}

async function send(method: string, path: string, { token, key, body }: Call) {
  const headers = {
    ...(token !== undefined && { Authorization: `Bearer ${token}` }),
    ...(body && { 'Content-Type': 'application/json' }),
    ...(key !== undefined && { 'Idempotency-Key': key }),
  }
  const { answer, bytes } = await exchangeHttp(
    `${ServiceOrigins.gateway}/api/v1${path}`,
    { method, headers, body: body && JSON.stringify(body) },
    { headTime: 15_000 },
  )
  return { status: answer.status, ok: answer.ok, bytes }
}

async function request(method: string, path: string, call: Call = {}) {
  const { status, ok, bytes } = await send(method, path, call)
  try {
    return { status, ok, value: JSON.parse(decodeUtf8(bytes)) as unknown }
  } catch {
    throw new FormatError('云服务返回的内容无法识别，请稍后重试')
  }
}

async function object(method: string, path: string, call?: Call): Promise<PlainObject> {
  const { status, ok, value } = await request(method, path, call)
  if (!ok) {
    const detail = isPlainObject(value) ? value.detail : undefined
    throw new TesselBackendApiException(status, detail == null ? '云同步失败' : String(detail))
  }
  if (!isPlainObject(value)) throw new FormatError('云服务返回的内容无法识别，请稍后重试')
  return value
}

async function list(path: string, call?: Call): Promise<PlainObject[]> {
  const { status, ok, value } = await request('GET', path, call)
  if (!ok || !Array.isArray(value)) throw new TesselBackendApiException(status, '内容加载失败')
  return value.filter(isPlainObject)
}

/** Opens a gateway session for a login of the account service. */
export function exchange(deviceId: string, unifiedAccessToken: string): Promise<PlainObject> {
  const body = {
    unified_access_token: unifiedAccessToken,
    device_id: deviceId,
    platform: platformName(navigator),
    app_version: appVersion,
  }
  return object('POST', '/session/exchange', { body })
}

export function refresh(refreshToken: string): Promise<PlainObject> {
  return object('POST', '/session/refresh', { body: { refresh_token: refreshToken } })
}

export async function logout(token: string): Promise<void> {
  await send('POST', '/session/logout', { token })
}

export function bootstrap(token: string): Promise<PlainObject> {
  return object('GET', '/sync/bootstrap', { token })
}

export function changes(token: string, cursor: number): Promise<PlainObject> {
  return object('GET', `/sync/changes?cursor=${cursor}`, { token })
}

/** Says of every known tool whether it is a favourite. */
export function syncFavorites(
  token: string,
  active: ReadonlySet<string>,
  known: ReadonlySet<string>,
  key: string,
): Promise<PlainObject> {
  const items = Array.from(known, (id) => ({ tool_id: id, active: active.has(id) }))
  return object('PUT', '/sync/favorites', { token, key, body: { items } })
}

/** With how many milliseconds ago the user rated the tool: the newest rating of all devices stays. */
export function syncRating(
  token: string,
  toolId: string,
  rating: number | null,
  age: number,
  key: string,
): Promise<PlainObject> {
  const items = [{ tool_id: toolId, active: rating !== null, value: rating, age }]
  return object('PUT', '/sync/ratings', { token, key, body: { items } })
}

export function recordRecent(token: string, toolId: string, key: string): Promise<PlainObject> {
  const items = [{ tool_id: toolId, active: true, value: 1 }]
  return object('PUT', '/sync/recent-tools', { token, key, body: { items } })
}

export function clearRecent(token: string, key: string): Promise<PlainObject> {
  return object('DELETE', '/sync/recent-tools', { token, key })
}

/** Without a token the events are nobody's. */
export function sendEvents(events: readonly object[], token?: string): Promise<PlainObject> {
  return object('POST', '/events/batch', { token, body: { events } })
}

export function updatePreferences(token: string, values: PlainObject): Promise<PlainObject> {
  return object('PATCH', '/me/preferences', { token, body: values })
}

export function devices(token: string): Promise<PlainObject[]> {
  return list('/me/devices', { token })
}

export function feedbackTickets(token: string): Promise<PlainObject[]> {
  return list('/feedback', { token })
}

export function submitFeedback(
  token: string,
  category: string,
  contact: string,
  content: string,
): Promise<PlainObject> {
  return object('POST', '/feedback', { token, body: { category, content, contact, platform } })
}

export function replyFeedback(token: string, ticketId: string, content: string): Promise<PlainObject> {
  return object('POST', `/feedback/${ticketId}/replies`, { token, body: { content } })
}

export function feedbackTicket(token: string, ticketId: string): Promise<PlainObject> {
  return object('GET', `/feedback/${ticketId}`, { token })
}

export function config(): Promise<PlainObject> {
  return object('GET', '/config')
}

export function toolRankings(): Promise<PlainObject> {
  return object('GET', '/tools/rankings')
}

export function announcements(): Promise<PlainObject[]> {
  return list('/announcements')
}

export function releaseNotes(): Promise<PlainObject[]> {
  return list('/releases/notes?platform=web')
}

export function wechatAppLogin(code: string): Promise<PlainObject> {
  return object('POST', '/auth/wechat/app/login', { body: { code, channels: BuildChannel.reportChannels } })
}

export function appLoginPoll(loginSessionId: string, deviceId: string): Promise<PlainObject> {
  const body = { login_session_id: loginSessionId, device_id: deviceId }
  return object('POST', '/auth/wechat/mini-program/app-login/poll', { body })
}

export function qqAppLogin(accessToken: string, openid: string): Promise<PlainObject> {
  return object('POST', '/auth/qq/app/login', { body: { openid, access_token: accessToken } })
}

export function qqLoginSessionStatus(sessionId: string): Promise<PlainObject> {
  return object('GET', `/auth/qq/session/${encodeURIComponent(sessionId)}`)
}

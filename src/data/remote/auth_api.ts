import { decodeUtf8, fromBase64 } from '@/core/bytes'
import { BuildChannel, ServiceOrigins } from '@/core/env/build_settings'
import { isPlainObject, type PlainObject } from '@/core/plain_object'
import type { AuthResult } from '@/domain/entities/auth_result'
import { exchange, strictText, TimeoutError } from '@/platform/http/exchange'
import { NetworkError, type RemoteRequest } from '@/platform/http/relay_fetch'
import { friendlyMessage } from './account_messages'

/** A refusal by the account service, or no answer from it. The message is the text that the user reads. */
export class AuthApiException extends Error {
  override readonly name = 'AuthApiException'
}

const timeLimits = { headTime: 15_000 }

export function loginWithPassword(username: string, password: string): Promise<AuthResult> {
  const body = { method: 'username', data: { username, password } }
  return authenticate('/auth/login', body, '账号或密码不正确')
}

export function registerWithPassword(username: string, password: string): Promise<AuthResult> {
  const body = { method: 'username', data: { username, password, channels: BuildChannel.reportChannels } }
  return authenticate('/auth/register', body, '注册失败，请重试')
}

export function loginWithSms(phone: string, code: string): Promise<AuthResult> {
  const body = { method: 'phone', data: { phone, code, channels: BuildChannel.reportChannels } }
  return authenticate('/auth/login', body, '登录失败，请重试')
}

/** Ends a login. Fails only when nobody answers: a service without this route ends its logins in its own way. */
export async function logout(token: string): Promise<void> {
  const url = new URL('/api/auth/logout', ServiceOrigins.account)
  const { answer } = await exchange(url, { method: 'POST', headers: headers(token), body: '{}' }, timeLimits)
  if (answer.status >= 500) throw new NetworkError('账号服务暂时不可用')
}

export async function sendSmsCode(phone: string): Promise<void> {
  await post('/auth/sendSmsCode', { phone }, '验证码发送失败，请稍后重试')
}

export async function sendEmailCode(email: string): Promise<void> {
  await post('/auth/sendEmailCode', { email }, '验证码发送失败，请稍后重试')
}

export function getUserInfo(token: string): Promise<PlainObject> {
  return send('/user/getUserInfo', { headers: headers(token) }, '获取用户信息失败')
}

export async function updateNickname(token: string, nickname: string): Promise<void> {
  await post('/user/updateNickname', { nickname }, '昵称修改失败，请重试', token)
}

export async function updateUsername(token: string, username: string): Promise<void> {
  await post('/user/updateUserName', { username }, '用户名修改失败，请重试', token)
}

export async function updateEmail(token: string, email: string, code: string): Promise<void> {
  await post('/user/updateEmail', { email, code }, '邮箱修改失败，请重试', token)
}

export async function updatePhone(token: string, phone: string, code: string): Promise<void> {
  await post('/user/updatePhone', { phone, code }, '手机号修改失败，请重试', token)
}

export async function updatePassword(token: string, old: string, next: string, confirmation: string): Promise<void> {
  const body = { old_password: old, new_password: next, confirm_password: confirmation }
  await post('/user/updatePassword', body, '密码修改失败，请重试', token)
}

export async function destroyAccount(token: string, password: string): Promise<void> {
  // The service spells it so.
  await post('/user/destory', { password }, '注销失败，请重试', token)
}

/** Uploads a picture and takes it as the avatar. */
export async function updateAvatar(
  token: string,
  image: Uint8Array<ArrayBuffer>,
  fileName: string,
): Promise<PlainObject> {
  const type = imageMime(fileName)
  const place = await post('/exs.oss/create_upload_url', { name: fileName, type }, '获取上传地址失败，请重试', token)
  const address = String(place.upload_url ?? '') || String(place.url ?? '')
  if (address === '') throw new AuthApiException('上传地址获取失败，请重试')
  const { ok, status } = await upload(address, image, type)
  if (!ok) throw new AuthApiException(`图片上传失败（${status}），请重试`)
  return post('/user/updateAvatar', { avatar: address }, '头像保存失败，请重试', token)
}

async function upload(address: string, body: Uint8Array<ArrayBuffer>, type: string): Promise<Response> {
  try {
    const url = new URL(address.replace(/^http:/i, 'https:'), ServiceOrigins.account)
    return (await exchange(url, { method: 'PUT', headers: { 'Content-Type': type }, body }, timeLimits)).answer
  } catch (error) {
    throw new AuthApiException(
      error instanceof TimeoutError ? '头像上传超时，请重试' : '头像上传失败，请检查网络后重试',
    )
  }
}

function imageMime(fileName: string): string {
  const kind = /\.(png|webp|gif|bmp|heic)$/.exec(fileName.toLowerCase())?.[1]
  return `image/${kind ?? 'jpeg'}`
}

/** One request with a JSON body; gives the data of the reply. */
export function post(path: string, body: object, fallback: string, token?: string): Promise<PlainObject> {
  return send(path, { method: 'POST', headers: headers(token), body: JSON.stringify(body) }, fallback)
}

function headers(token?: string): Record<string, string> {
  return { 'Content-Type': 'application/json', ...(token && { Authorization: `Bearer ${token}` }) }
}

async function send(path: string, request: RemoteRequest, fallback: string): Promise<PlainObject> {
  const reply = await readReply(path, request)
  if (!isPlainObject(reply)) throw new AuthApiException('账号服务返回了无法识别的数据')
  const { code, message, data } = reply
  // Refusals too come with the HTTP status of a success; only the code tells them apart.
  if (typeof code !== 'number' || Math.trunc(code) !== 0) {
    throw new AuthApiException(friendlyMessage(String(message ?? ''), fallback))
  }
  return isPlainObject(data) ? data : {}
}

/** One request as it is, without a look at the envelope. */
export async function readReply(path: string, request: RemoteRequest = {}): Promise<unknown> {
  try {
    const url = new URL(`/api${path}`, ServiceOrigins.account)
    return JSON.parse(strictText((await exchange(url, request, timeLimits)).bytes))
  } catch (error) {
    if (error instanceof TimeoutError) throw new AuthApiException('连接账号服务超时，请稍后重试')
    throw new AuthApiException(
      error instanceof NetworkError ? '网络异常，请检查网络后重试' : '账号服务响应异常，请稍后重试',
    )
  }
}

/** A request whose reply signs the user in. */
export async function authenticate(path: string, body: object, fallback: string): Promise<AuthResult> {
  const raw = await post(path, body, fallback)
  const accessToken = String(raw.access_token ?? '')
  if (accessToken === '') throw new AuthApiException('登录响应缺少 access_token')
  const claims = readJwtPayload(accessToken)
  return {
    accessToken,
    userId: readUserId(raw) ?? readUserId(claims) ?? (String(claims.sub ?? '') || undefined),
    nickname: readDisplayName(raw) ?? readDisplayName(claims),
    raw,
  }
}

function readUserId(data: PlainObject): string | undefined {
  return findText(data, ['user_id', 'userId', 'uid', 'id'])
}

function readDisplayName(data: PlainObject): string | undefined {
  return findText(data, ['nickname', 'display_name', 'displayName', 'name'], (text) => text.trim())
}

/** The first of the keys with a text, in the object or in its "user", and so on down. */
function findText(data: PlainObject, keys: readonly string[], clean = (text: string) => text): string | undefined {
  const found = keys.map((key) => clean(String(data[key] ?? ''))).find((text) => text !== '')
  return found ?? (isPlainObject(data.user) ? findText(data.user, keys, clean) : undefined)
}

/** The claims inside an access token. They only name the user here, so nobody checks the signature. */
function readJwtPayload(token: string): PlainObject {
  const [, payload = '', signature, ...more] = token.split('.')
  if (signature === undefined || more.length > 0) return {}
  try {
    const claims: unknown = JSON.parse(decodeUtf8(fromBase64(payload.padEnd(Math.ceil(payload.length / 4) * 4, '='))))
    return isPlainObject(claims) ? claims : {}
  } catch {
    return {}
  }
}

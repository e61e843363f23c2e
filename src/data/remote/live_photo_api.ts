import { ServiceOrigins } from '@/core/env/build_settings'
import { isPlainObject, type PlainObject, plainJsonIn, textOf } from '@/core/plain_object'
import { toUrl } from '@/core/uri'
import {
  type LiveJobResult,
  type LiveJobSnapshot,
  type LiveJobStatus,
  type LiveMediaItem,
  mostLiveItems,
  readLiveJobResult,
} from '@/domain/services/personal/live_photo/live_photo_models'
import { hostChannel } from '@/platform/host/host_channel'
import { exchange, TimeoutError } from '@/platform/http/exchange'
import { NetworkError } from '@/platform/http/relay_fetch'
import { uploadForm } from '@/platform/http/upload_form'

/** A refusal by the service, in words for the user. */
export class LivePhotoApiException extends Error {
  override readonly name = 'LivePhotoApiException'

  constructor(
    message: string,
    /** The HTTP status or the reply's own code. */
    readonly code?: number,
  ) {
    super(message)
  }
}

interface UploadRules {
  /** Told how much of the material is sent, from 0 to 1. */
  readonly report: (sent: number) => void
  /** Ends the upload. A job that was created goes on. */
  readonly signal?: AbortSignal
}

/** The kind of live photo that this system's albums play. */
export const livePhotoPlatform = 'android'

const endpoint = () => `${ServiceOrigins.gateway}/api/v1/live-photo/call`
const clip = { duration: 3, fps: 30 }

/** Sends the material and gives the id of the job that makes a live photo of it. */
export async function createLivePhotoJob(items: readonly LiveMediaItem[], rules: UploadRules): Promise<string> {
  if (items.length === 0) throw new LivePhotoApiException('请先选择素材', 422)
  if (items.length > mostLiveItems) throw new LivePhotoApiException(`一次最多 ${mostLiveItems} 个素材`, 422)
  const form = new FormData()
  for (const item of items) form.append('materials[]', item.file, uploadName(item))
  const tz_offset = -new Date().getTimezoneOffset()
  const vendor = await livePhotoVendor()
  form.append('options', JSON.stringify({ target: livePhotoPlatform, ...clip, tz_offset, vendor }))

  const { status, text } = await uploadForm(endpoint(), form, { answerTime: 300_000, ...rules }).catch(inWords)
  const reply = objectOf(text)
  if (status !== 200 && status !== 202) {
    throw new LivePhotoApiException(wordsOf(reply) ?? refusals[status] ?? `请求失败（${status}）`, status)
  }
  const { id } = dataOf(reply, status)
  if (typeof id !== 'string' || !id.trim()) throw new LivePhotoApiException('服务没有返回任务号，请重试')
  return id.trim()
}

const refusals: Readonly<Record<number, string>> = {
  410: '结果已过期，请重新生成',
  413: '素材太大，超出服务上限',
  429: '当前任务较多，请稍后重试',
  500: '服务开小差了，请稍后重试',
}

function uploadName({ name, kind }: LiveMediaItem): string {
  const given = name.trim()
  return given.includes('.') ? given : `${given}${kind === 'video' ? '.mp4' : '.jpg'}`
}

/** The phone's maker, for services that suit live photos to its album. */
async function livePhotoVendor(): Promise<string> {
  try {
    const { manufacturer, brand } = await hostChannel('ostrel_tool/live_photo').invoke('deviceProfile')
    const names = [manufacturer, brand].map((name) => name?.trim().toLowerCase() ?? '')
    return names.some((name) => name.includes('google')) ? 'google' : (names.find(Boolean) ?? 'auto')
  } catch {
    return 'auto'
  }
}

const expired: LiveJobSnapshot = { status: 'expired', progress: 0 }
const unknown = (error: string): LiveJobSnapshot => ({ status: 'failed', progress: 0, error, isUnknown: true })

/** Asks how a job stands. */
export async function fetchLivePhotoJob(jobId: string, signal?: AbortSignal): Promise<LiveJobSnapshot> {
  const { answer, bytes } = await exchange(
    endpoint(),
    {
      method: 'POST',
      headers: { 'Content-Type': 'application/json', Accept: 'application/json' },
      body: JSON.stringify({ data: { job_id: jobId } }),
      signal,
    },
    { headTime: 30_000 },
  ).catch(inWords)
  if (answer.status === 410) return expired
  if (answer.status === 404) return unknown('任务不存在或已删除，请重新制作')
  const reply = objectOf(new TextDecoder().decode(bytes))
  if (reply.code === 0) return snapshotOf(dataOf(reply, answer.status))

  const words = wordsOf(reply) ?? '查询 Live 动图任务失败'
  if (reply.code === 410 || /过期|expired/i.test(words)) return expired
  if (reply.code === 404 || /不存在|已删除|not found/i.test(words)) return unknown(words)
  throw new LivePhotoApiException(words, codeOf(reply) ?? answer.status)
}

const statuses: readonly LiveJobStatus[] = ['queued', 'running', 'succeeded', 'failed', 'cancelled']

function snapshotOf({ status, progress, error, result }: PlainObject): LiveJobSnapshot {
  const known = statuses.find((name) => name === textOf(status).toLowerCase()) ?? 'failed'
  const percent = typeof progress === 'number' || typeof progress === 'string' ? Number(progress) || 0 : 0
  return {
    status: known,
    progress: Math.min(1, Math.max(0, percent / 100)),
    error: textOf(error).trim() || undefined,
    result: known === 'succeeded' ? usableResult(result) : undefined,
  }
}

/** That of this platform, or else of any other. */
function usableResult(results: unknown): LiveJobResult | undefined {
  if (!isPlainObject(results)) return undefined
  const found = [livePhotoPlatform, 'ios', 'harmony_os'].map((platform) => readLiveJobResult(results[platform]))
  return found.find((result) => result !== undefined)
}

/** An absolute address of a link that the service gave. */
export function resolveLivePhotoUrl(link: string): string {
  const trimmed = link.trim()
  if (!trimmed || toUrl(trimmed)) return trimmed
  return new URL(trimmed.replace(/^\/?/, '/'), ServiceOrigins.livePhotoResults).href
}

function inWords(error: unknown): never {
  if (error instanceof TimeoutError) throw new LivePhotoApiException('网络超时，请检查网络后重试')
  throw error instanceof NetworkError ? new LivePhotoApiException('网络连接失败，请稍后重试') : error
}

function objectOf(text: string): PlainObject {
  const reply = plainJsonIn(text)
  return isPlainObject(reply) ? reply : {}
}

function dataOf(reply: PlainObject, status: number): PlainObject {
  if (reply.code !== 0) throw new LivePhotoApiException(wordsOf(reply) ?? '请求失败', codeOf(reply) ?? status)
  if (!isPlainObject(reply.data)) throw new LivePhotoApiException('服务端返回数据格式不正确')
  return reply.data
}

function codeOf({ code }: PlainObject): number | undefined {
  return Number.isInteger(code) ? (code as number) : undefined
}

/** What the service says went wrong. */
function wordsOf({ message, msg }: PlainObject): string | undefined {
  return [message, msg].map((words) => textOf(words).trim()).find((words) => words && words !== 'success')
}

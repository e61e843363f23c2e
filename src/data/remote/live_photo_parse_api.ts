import { FormatError } from '@/core/errors'
import type { JsonObject, JsonValue } from '@/core/json'
import { isPlainObject, type PlainObject, plainJsonIn } from '@/core/plain_object'
import { addressesIn, kindByExtension, pairsOf } from '@/domain/services/online/parsed_media'
import { TimeoutError } from '@/platform/http/exchange'
import { NetworkError } from '@/platform/http/relay_fetch'
import { callFunction, type FunctionReply, isAccepted } from './functions_client'

/** Fails with a whole sentence. */
export class LivePhotoParseException extends FormatError {
  constructor(
    message: string,
    readonly code?: number,
  ) {
    super(message)
  }
}

const fallback = '解析服务返回异常，请稍后重试'
const refused = '解析服务鉴权失败，请联系管理员'
const refusals: Readonly<Record<number, string>> = {
  401: refused,
  403: refused,
  429: '解析次数已用完或请求过于频繁，请稍后再试',
}

const reasons = new Map([
  ['item_gone', '作品不存在或已被删除，请确认链接有效'],
  ['item_invalid', '链接无效，请粘贴完整的 Live 图分享链接'],
  ['unsupported', '该链接暂不支持解析，请换一个来源'],
  ['not_supported', '该链接暂不支持解析，请换一个来源'],
  ['no_media', '该作品里没有找到 Live 图素材'],
  ['quota_exceeded', '解析次数已用完，请稍后再试'],
])

/**
 * The pictures and motion clips behind the share link of a live photo. The reply has many shapes; what comes out has
 * `title`, `cover`, `images`, `stream`, `video` and `link`, each only when there is something, and the clip at a place of
 * `stream` belongs to the picture at the same place.
 */
export async function parse(text: string, signal?: AbortSignal): Promise<JsonObject> {
  const link = text.trim()
  if (!link) throw new LivePhotoParseException('请先粘贴 Live 图分享链接')
  const answer = await callFunction('live-photo-link', { url: link }, { seconds: 50, signal }).catch((error) => {
    if (error instanceof TimeoutError) throw new LivePhotoParseException('解析超时，请稍后重试')
    if (error instanceof NetworkError) throw new LivePhotoParseException('网络连接失败，请检查网络后重试')
    throw error
  })
  return readAnswer(answer)
}

function readAnswer({ status, reply }: FunctionReply): JsonObject {
  if (status < 200 || status > 299)
    throw new LivePhotoParseException(refusals[status] ?? '解析服务暂时不可用，请稍后重试', status)
  if (!reply) throw new LivePhotoParseException(fallback)
  return readPost(unpacked(accepted(reply).data))
}

function accepted(reply: PlainObject): PlainObject {
  if (isAccepted(reply)) return reply
  const said = [reply.message, reply.msg, reply.error, reply.reason].map(textOf)
  const reason = said.find((text) => text && text !== 'success') ?? '解析失败'
  throw new LivePhotoParseException(reasons.get(reason) ?? reason, Math.trunc(Number(reply.code)))
}

/** Some replies carry JSON as a text. */
function unpacked(value: unknown): unknown {
  const text = textOf(value)
  return /^[{[]/.test(text) ? (plainJsonIn(text) ?? text) : value
}

function readPost(payload: unknown): JsonObject {
  const content = isPlainObject(payload) && 'data' in accepted(payload) ? payload.data : payload
  const fields = isPlainObject(content) ? content : {}
  const firstText = (...keys: string[]) => keys.map((key) => textOf(fields[key])).find(Boolean) ?? ''
  const firstList = (...keys: string[]) =>
    keys.map((key) => listOf(fields[key])).find((list) => list.some(Boolean)) ?? []

  const title = firstText('title', 'desc', 'description', 'name') || 'Live 图解析结果'
  const link = firstText('link', 'url')
  const cover = firstText('imageSrc', 'image_src', 'cover', 'coverUrl', 'cover_url')
  const video = firstText('videoSrc', 'video_src', 'video', 'videoUrl', 'video_url')
  const pairs = pairsOf(firstList('imageAtlas', 'image_atlas', 'images', 'medias'), firstList('stream', 'streams'))
  if (pairs.length > 0 || video || cover) {
    const images = withoutEnd(pairs.map(({ picture }) => picture))
    const stream = withoutEnd(pairs.map(({ clip }) => clip))
    return postOf({ title, cover, images, stream, video, link })
  }

  const found = addressesAnywhere(Object.keys(fields).length > 0 ? fields : content)
  const images = found.filter((address) => kindByExtension(address) === 'image')
  const [first = ''] = found.filter((address) => kindByExtension(address) === 'video')
  if (found.length === 0) throw new LivePhotoParseException('没有解析到可用的 Live 图素材，请换个链接再试')
  return postOf({ title, images, video: first, link })
}

function postOf(parts: Readonly<Record<string, string | string[]>>): JsonObject {
  return new Map<string, JsonValue>(Object.entries(parts).filter(([, part]) => part.length > 0))
}

/** Places at the end that hold nothing. */
function withoutEnd(list: readonly string[]): string[] {
  return list.slice(0, list.findLastIndex(Boolean) + 1)
}

function textOf(value: unknown): string {
  return typeof value === 'string' ? value.trim() : ''
}

function listOf(value: unknown): string[] {
  return Array.isArray(value) ? addressesIn(value, addressOf) : []
}

function addressOf(value: unknown): string {
  if (!isPlainObject(value)) return /^https?:\/\//.test(textOf(value)) ? textOf(value) : ''
  return [value.url, value.src, value.link, value.image, value.video].map(addressOf).find(Boolean) ?? ''
}

/** Every picture and clip that a reply of an unknown shape names, by the extension. */
function addressesAnywhere(value: unknown): string[] {
  if (typeof value === 'object' && value !== null) return [...new Set(Object.values(value).flatMap(addressesAnywhere))]
  return typeof value === 'string' && /^https?:\/\//.test(value) && kindByExtension(value) ? [value] : []
}

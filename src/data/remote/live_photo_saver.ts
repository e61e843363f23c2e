import { dateTimeText } from '@/core/dates'
import { FormatError } from '@/core/errors'
import type {
  LiveJobResult,
  LiveSaveFailure,
  LiveSaveResult,
} from '@/domain/services/personal/live_photo/live_photo_models'
import { splitHarmonyMovingPhoto, unpackLivp } from '@/domain/services/personal/live_photo/live_photo_packages'
import { hostChannel } from '@/platform/host/host_channel'
import { HostError } from '@/platform/host/host_error'
import { exchangeFile, TimeoutError } from '@/platform/http/exchange'
import { NetworkError } from '@/platform/http/relay_fetch'
import { livePhotoPlatform, resolveLivePhotoUrl } from './live_photo_api'

/** A live photo that couldn't be fetched. */
class LivePhotoDownloadException extends Error {
  constructor(
    readonly failure: LiveSaveFailure,
    message: string,
  ) {
    super(message)
  }
}

/** Fetches a finished live photo and hands it to the device. Never fails: the result says why it wasn't saved. */
export async function saveLivePhoto({ liveUrl }: LiveJobResult, signal?: AbortSignal): Promise<LiveSaveResult> {
  if (!liveUrl) return { failure: 'expired', message: '结果已过期，请重新生成' }
  try {
    const content = await downloadWithRetry(resolveLivePhotoUrl(liveUrl), signal)
    const files = await filesOf(content, livePhotoPlatform)
    return { savedId: await hostChannel('ostrel_tool/live_photo').invoke('saveLivePhoto', { files }) }
  } catch (error) {
    return failureOf(error)
  }
}

function failureOf(error: unknown): LiveSaveResult {
  if (error instanceof LivePhotoDownloadException) return { failure: error.failure, message: error.message }
  if (error instanceof FormatError) return { failure: 'parse', message: error.message }
  if (error instanceof HostError)
    return { failure: refusals[error.code] ?? 'system', message: '保存到相册失败，请重试' }
  return { failure: 'system', message: '实况未能写入相册，请重试' }
}

/** What the device's refusals mean. */
const refusals: Readonly<Record<string, LiveSaveFailure>> = {
  permission: 'permission',
  share_cancelled: 'cancelled',
  unsupported: 'unsupported',
}

async function downloadWithRetry(address: string, signal?: AbortSignal): Promise<Blob> {
  return download(address, signal).catch((error) => {
    const isWorthIt = error instanceof LivePhotoDownloadException && error.failure === 'network' && !signal?.aborted
    if (!isWorthIt) throw error
    return download(address, signal)
  })
}

const gone: Readonly<Record<number, string>> = { 410: '结果已过期，请重新生成', 404: '结果已失效，请重新生成' }

async function download(address: string, signal?: AbortSignal): Promise<Blob> {
  const { answer, content } = await exchangeFile(address, { signal }, { headTime: 30_000, bodyTime: 180_000 }).catch(
    (error) => {
      if (error instanceof TimeoutError) throw new LivePhotoDownloadException('network', '下载超时，请重试')
      if (!(error instanceof NetworkError)) throw error
      throw new LivePhotoDownloadException('network', '下载实况失败，请检查网络后重试')
    },
  )
  const words = gone[answer.status]
  if (words) throw new LivePhotoDownloadException('expired', words)
  if (answer.status !== 200) throw new LivePhotoDownloadException('network', '下载实况失败，请稍后重试')
  if (/application\/json|text\/html/i.test(answer.headers.get('content-type') ?? '')) throw noLivePhoto()
  if (content.size === 0) throw new LivePhotoDownloadException('network', '没有下载到实况内容，请重试')
  return content
}

function noLivePhoto(): LivePhotoDownloadException {
  return new LivePhotoDownloadException('parse', '服务返回的不是实况文件，请重新生成')
}

/** What the album of a platform takes. */
async function filesOf(content: Blob, platform: 'android' | 'ios' | 'harmony_os'): Promise<File[]> {
  // One name for all would become "… (1).jpg", which albums don't take for a live photo.
  const [name = ''] = dateTimeText(new Date()).replaceAll(/[-:]/g, '').replace('T', '_').split('.')
  const fileOf = (part: Blob | Uint8Array, ending: string, type: string) =>
    new File([part as BlobPart], name + ending, { type })
  if (platform === 'android') {
    const [first, second] = new Uint8Array(await content.slice(0, 2).arrayBuffer())
    if (first !== 0xff || second !== 0xd8) throw noLivePhoto()
    return [fileOf(content, '.MP.jpg', 'image/jpeg')]
  }
  const bytes = new Uint8Array(await content.arrayBuffer())
  const isLivp = platform === 'ios'
  const { photo, video } = isLivp ? unpackLivp(bytes) : splitHarmonyMovingPhoto(bytes)
  const film = isLivp ? fileOf(video, '.mov', 'video/quicktime') : fileOf(video, '.mp4', 'video/mp4')
  return [fileOf(photo, '.jpg', 'image/jpeg'), film]
}

import type { LiveJobResult, LiveJobSnapshot, LivePhotoStage } from './live_photo_models'

interface Outcome {
  readonly stage: LivePhotoStage
  readonly generated?: number
  readonly result?: LiveJobResult
  readonly error?: string
}

/** What a job's answer means for its page. */
export function outcomeOf({ status, progress, error, result }: LiveJobSnapshot): Outcome {
  switch (status) {
    case 'queued':
      return { stage: 'queued' }
    case 'running':
      return { stage: 'generating', generated: progress }
    case 'succeeded':
      return result ? { stage: 'ready', generated: 1, result } : { stage: 'failed', error: '生成结果不可用，请重试' }
    case 'expired':
      return { stage: 'expired', error: '结果已过期，请重新生成' }
    case 'cancelled':
      return { stage: 'failed', error: '任务已结束，请重新制作' }
    case 'failed':
      return { stage: 'failed', error: readableError(error) }
  }
}

const sentences: readonly (readonly [words: RegExp, sentence: string])[] = [
  [/decoder|encoder|media_processing|moov atom/i, '素材解码失败，可能是视频没下载完整或格式不支持，请换一个素材'],
  [/hdr/i, '不支持 HDR 视频，请换普通视频'],
  [/unsupported_image|invalid_image/i, '这张图片无法读取，请换一张'],
  [/invalid_video/i, '这段视频无法读取，请换一段'],
  [/timeout/i, '处理超时，请重试'],
]

/** The service's reason in words for the user; what it says in other words is shown as it is. */
function readableError(error = ''): string {
  const known = sentences.find(([words]) => words.test(error))
  return known?.[1] ?? (error.trim() || '请重试，或更换素材')
}

import { FormatError, UnsupportedError } from '@/core/errors'
import { type MediaRequest, mediaCapabilities, mediaExtension, needsVideo } from './media_model'

/** The only format that these can make. */
const pictureFormats: Readonly<
  Partial<Record<MediaRequest['operation'], readonly [format: string, otherwise: string]>>
> = {
  screenshotVideo: ['png', '视频截图必须输出 PNG'],
  videoToGif: ['gif', '视频转 GIF 必须输出 GIF'],
}

const merges: Readonly<Partial<Record<MediaRequest['operation'], string>>> = {
  mergeAudio: '音频拼接需要 2 到 20 个输入文件',
  mergeVideo: '视频合并需要 2 到 20 个输入文件',
}

/** Refuses what the engine can't do, before anything is loaded or read. */
export function checkRequest({ file, operation, outputFormat, auxiliary, additional = [] }: MediaRequest): void {
  const { acceptsVideo, videoOutputFormats } = mediaCapabilities
  const extension = mediaExtension(file.name)
  const format = outputFormat.toLowerCase()

  if (needsVideo(operation)) {
    if (!acceptsVideo(extension)) throw unsupported(`${extension} 视频输入`)
    const [only, otherwise] = pictureFormats[operation] ?? []
    if (only && format !== only) throw new FormatError(otherwise)
    const isVideo = !only && operation !== 'extractAudio'
    if (isVideo && !videoOutputFormats.includes(format)) throw unsupported(`.${outputFormat} 视频输出`)
  }
  if (!extension) throw new FormatError('无法识别输入文件格式')
  const tooFewOrMany = merges[operation]
  if (tooFewOrMany && (additional.length < 1 || additional.length > 19)) throw new FormatError(tooFewOrMany)
  if (operation === 'watermarkVideo' && !auxiliary) throw new FormatError('视频水印缺少水印图片')
}

export function unsupported(what: string): UnsupportedError {
  return new UnsupportedError(`${mediaCapabilities.platform} 当前不支持 ${what}；${mediaCapabilities.note}`)
}

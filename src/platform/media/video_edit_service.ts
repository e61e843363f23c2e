import { FormatError } from '@/core/errors'
import type {
  MediaArguments,
  MediaOperation,
  MediaRun,
  VideoEditResult,
  VideoWatermarkSettings,
} from '@/domain/services/media/media_model'
import { encodableSize, type Size } from '@/domain/services/media/video_size'
import * as AudioMediaService from './audio_media_service'

export const outputFormats = ['mp4'] as const
export const limitation = '使用应用内 FFmpeg 处理，视频输出为 MP4'

/** Bits per second. */
interface Rate {
  readonly videoBitrate: number
}

type Edit<Settings> = (file: File, settings: Settings, run?: MediaRun) => Promise<VideoEditResult>

/** The picture is copied, as it is for another speed or volume. */
export const mute = (file: File, run?: MediaRun) => edit('muteVideo', file, {}, run, { hasAudio: false })

export const trim: Edit<Rate & { startSeconds: number; endSeconds: number }> = (file, settings, run) =>
  edit('trimVideo', file, settings, run, { durationSeconds: settings.endSeconds - settings.startSeconds })

/** Clockwise by 90, 180 or 270 degrees. The pictures stay as they are where the file can say how they are turned. */
export const rotate: Edit<{ degrees: number }> = (file, settings, run) => edit('rotateVideo', file, settings, run)

export const resize: Edit<Rate & Size> = (file, settings, run) => editInSize('resizeVideo', file, settings, run)

/** The picture fills the canvas and loses its edges with `cover`, else it stands whole between black bars. */
export const aspectRatio: Edit<Size & { cover: boolean }> = (file, settings, run) =>
  editInSize('cropVideo', file, { ...settings, videoBitrate: 4_000_000 }, run)

export const compress: Edit<Rate & Size> = (file, settings, run) => editInSize('compressVideo', file, settings, run)

export const convert: Edit<Rate & Size> = (file, settings, run) => editInSize('convertVideo', file, settings, run)

/** The size is the source's: only the result tells it. */
export const speed: Edit<Size & { playbackRate: number }> = (file, { width, height, ...settings }, run) =>
  edit('speedVideo', file, settings, run, { width, height })

export const volume: Edit<{ gainDb: number }> = (file, settings, run) => edit('adjustVideoVolume', file, settings, run)

export const brightness: Edit<Rate & { brightness: number; contrast: number; saturation: number }> = (
  file,
  settings,
  run,
) => edit('adjustVideoColor', file, settings, run)

export const watermark: Edit<Rate & VideoWatermarkSettings & { picture: File }> = async (
  file,
  { picture, ...settings },
  run,
) => {
  const { widthRatio, opacity, marginRatio } = settings
  if (!(widthRatio >= 0.05 && widthRatio <= 0.5)) throw new FormatError('水印宽度比例必须在 5% 到 50% 之间')
  if (!(opacity >= 0.1 && opacity <= 1)) throw new FormatError('水印透明度必须在 10% 到 100% 之间')
  if (!(marginRatio >= 0 && marginRatio <= 0.15)) throw new FormatError('水印边距比例必须在 0% 到 15% 之间')
  return edit('watermarkVideo', file, settings, run, {}, picture)
}

function editInSize(
  operation: MediaOperation,
  file: File,
  settings: MediaArguments & Size,
  run?: MediaRun,
): Promise<VideoEditResult> {
  const size = encodableSize(settings)
  return edit(operation, file, { ...settings, ...size }, run, size)
}

async function edit(
  operation: MediaOperation,
  file: File,
  settings: MediaArguments,
  run?: MediaRun,
  known: Partial<VideoEditResult> = {},
  auxiliary?: File,
): Promise<VideoEditResult> {
  const request = { file, operation, outputFormat: 'mp4', arguments: settings, auxiliary }
  const result = await AudioMediaService.process(request, run)
  return { durationSeconds: 0, width: 0, height: 0, hasAudio: true, ...result, ...known }
}

import { FormatError, UnsupportedError } from '@/core/errors'
import {
  formatsText,
  type MediaRun,
  mediaCapabilities,
  mediaExtension,
  type VideoInspectionResult,
  type VideoMetadata,
} from '@/domain/services/media/media_model'
import type { PictureOptions } from './browser_codecs/read_pictures'
import { compiledCore } from './compiled_core'
import { ffmpegService } from './ffmpeg_worker'
import { readMediaInfo, readPictures } from './media_reader'

/** What a clip tells about itself, without pictures. */
export async function inspect(file: File, signal?: AbortSignal): Promise<VideoInspectionResult> {
  const extension = mediaExtension(file.name)
  if (!mediaCapabilities.acceptsVideo(extension)) {
    const formats = formatsText(mediaCapabilities.videoInputFormats)
    throw new UnsupportedError(`视频工具支持 ${formats}；暂不支持 ${extension} 输入`)
  }
  return { metadata: await metadataOf(file, signal), frames: [] }
}

/** The same with a picture for each position, from first to last; at the very end it is the last one. */
export async function capture(
  file: File,
  positions: readonly number[],
  options: PictureOptions & MediaRun = {},
): Promise<VideoInspectionResult> {
  const metadata = await metadataOf(file, options.signal)
  const read = await readPictures(file, positions, options)
  const pictures = read?.map(({ bytes }) => bytes) ?? (await captureInCore(file, positions, options))
  const frames = pictures.map((bytes, at) => ({ positionSeconds: positions[at] ?? 0, bytes }))
  return { metadata, frames }
}

async function metadataOf(file: File, signal?: AbortSignal): Promise<VideoMetadata> {
  const { format, durationSeconds, statedSeconds, byteLength, video, audio } = await readMediaInfo(file, signal)
  if (!video) throw new FormatError('媒体文件没有视频轨道')
  const { width, height, codec } = video
  return { format, durationSeconds, statedSeconds, width, height, byteLength, codec, hasAudio: audio !== undefined }
}

/** For clips that this browser can't decode. */
async function captureInCore(
  file: File,
  positions: readonly number[],
  { signal, width, report = () => {} }: PictureOptions & MediaRun,
): Promise<Blob[]> {
  const pictures = await ffmpegService.run('capture', [await compiledCore(), file, positions, width, report], signal)
  return pictures.map((bytes) => new Blob([bytes], { type: 'image/png' }))
}

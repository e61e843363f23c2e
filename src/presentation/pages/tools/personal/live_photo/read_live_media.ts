import { FormatError } from '@/core/errors'
import type { LiveMediaItem, LiveMediaKind } from '@/domain/services/personal/live_photo/live_photo_models'
import { extensionOf } from '@/platform/files/import_filters'
import { readMediaInfo, readPictures } from '@/platform/media/media_reader'
import { pictureService } from '@/platform/workers/images/picture_worker'

const clips = new Set(['mp4', 'mov', 'm4v', 'mkv', 'webm', '3gp'])
/** Clips that no browser reads; the service does. */
const foreignClips = new Set(['avi', 'flv', 'wmv', 'mpg', 'mpeg', 'ts', 'm2ts'])

export function liveMediaKind({ name, type }: Pick<File, 'name' | 'type'>): LiveMediaKind {
  const extension = extensionOf(name)
  const isClip = clips.has(extension) || foreignClips.has(extension) || type.startsWith('video/')
  return isClip ? 'video' : 'image'
}

/** What the page shows of a chosen file. Fails when it is neither a picture nor a clip, or isn't whole. */
export async function readLiveMedia(
  file: File,
  signal: AbortSignal,
): Promise<Pick<LiveMediaItem, 'duration' | 'still'>> {
  if (liveMediaKind(file) === 'image') {
    if (file.size === 0) throw new FormatError('没有读取到图片内容，请重新选择')
    return { still: await pictureService.run('openStill', [file], signal) }
  }
  if (foreignClips.has(extensionOf(file.name))) return {}
  const { video, durationSeconds } = await readMediaInfo(file, signal)
  if (!video) throw new FormatError('媒体文件没有视频轨道')
  const [first] = (await readPictures(file, [0.04], { signal, width: 960 })) ?? []
  return { duration: durationSeconds, still: first?.bytes }
}

/** The same as the service reads it: of pictures it knows few kinds, and photos of an iPhone are none of them. */
export async function forService(item: LiveMediaItem): Promise<LiveMediaItem> {
  if (item.kind === 'video') return item
  const file = await pictureService.run('openCommon', [item.file])
  return { ...item, file, name: file.name }
}

import { UnsupportedError } from '@/core/errors'
import type { VideoFrameResult, VideoMetadata } from '@/domain/services/media/media_model'
import { videoFiles } from '@/platform/files/import_filters'
import { readPictures } from '@/platform/media/media_reader'
import * as VideoFrameService from '@/platform/media/video_frame_service'
import { useOpenedFile } from '@/presentation/models/use_opened_file'
import type { ToolTask } from '@/presentation/models/use_tool_task'

/** The clip that a page works on. */
export interface Clip extends VideoMetadata {
  readonly file: File
  /** The pictures that the page asked for; none where this device can't take them. */
  readonly frames: readonly VideoFrameResult[]
}

interface ClipReading {
  /** Said while a clip is read. */
  readonly reading: string
  /** Where pictures are taken, in shares of the clip's length. */
  readonly pictures?: readonly number[]
  /** Pictures that only decorate aren't worth loading the media core, where the browser can't decode the clip. */
  readonly withoutCore?: boolean
  /** A file that can't be read leaves the page's result as it was. */
  readonly keepsResult?: boolean
  /** What stands before the reason of a failure. */
  readonly failed?: string
}

/** Lets the user choose a clip. The page's result is dropped once a file comes back, or once it has been read. */
export function useClip(task: Pick<ToolTask<unknown>, 'clear' | 'say' | 'fail'>, wanted: ClipReading) {
  const open = async (file: File, signal: AbortSignal): Promise<Clip> => {
    if (!wanted.keepsResult) task.clear()
    task.say(wanted.reading, 'plain')
    const { metadata } = await VideoFrameService.inspect(file, signal)
    const places = wanted.pictures?.map((share) => share * metadata.durationSeconds) ?? []
    const options = { signal, width: previewWidth }
    const frames = wanted.withoutCore ? await readPictures(file, places, options) : await capture(file, places, options)
    task.clear()
    return { ...metadata, file, frames: frames ?? [] }
  }
  return useOpenedFile(task, { filter: videoFiles, open, failed: wanted.failed })
}

/** Sharp on a phone, and quick also with 4K. */
const previewWidth = 720

async function capture(
  file: File,
  positions: readonly number[],
  options: Parameters<typeof VideoFrameService.capture>[2],
): Promise<Clip['frames']> {
  if (positions.length === 0) return []
  try {
    return (await VideoFrameService.capture(file, positions, options)).frames
  } catch (error) {
    if (error instanceof UnsupportedError) return []
    throw error
  }
}

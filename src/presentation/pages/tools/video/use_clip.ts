import { UnsupportedError } from '@/core/errors'
import type { VideoFrameResult, VideoMetadata } from '@/domain/services/media/media_model'
import { videoFiles } from '@/platform/files/import_filters'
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
  /** What stands before the reason of a failure. */
  readonly failed: string
}

/** Lets the user choose a clip. Once a file comes back, the page's result is dropped. */
export function useClip(task: Pick<ToolTask<unknown>, 'clear' | 'say' | 'fail'>, wanted: ClipReading) {
  const open = async (file: File, signal: AbortSignal): Promise<Clip> => {
    task.clear()
    task.say(wanted.reading, 'plain')
    const { metadata } = await VideoFrameService.inspect(file, signal)
    const places = wanted.pictures?.map((share) => share * metadata.durationSeconds) ?? []
    return { ...metadata, file, frames: await capture(file, places, signal) }
  }
  const { opened: clip, ...rest } = useOpenedFile(task, videoFiles, open, wanted.failed)
  return { clip, ...rest }
}

/** Sharp on a phone, and quick also with 4K. */
const previewWidth = 720

async function capture(file: File, positions: readonly number[], signal: AbortSignal): Promise<Clip['frames']> {
  if (positions.length === 0) return []
  try {
    return (await VideoFrameService.capture(file, positions, { signal, width: previewWidth })).frames
  } catch (error) {
    if (error instanceof UnsupportedError) return []
    throw error
  }
}

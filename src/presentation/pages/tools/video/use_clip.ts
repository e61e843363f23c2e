import { useEffect, useRef } from 'react'
import type { VideoFrameResult, VideoMetadata } from '@/domain/services/media/media_model'
import { videoFiles } from '@/platform/files/import_filters'
import { readPictures } from '@/platform/media/media_reader'
import { openedClip } from '@/platform/media/opened_clip'
import * as VideoFrameService from '@/platform/media/video_frame_service'
import { useOpenedFile } from '@/presentation/models/use_opened_file'
import type { ToolTask } from '@/presentation/models/use_tool_task'

/** The clip that a page works on. */
export interface Clip extends VideoMetadata {
  readonly file: File
  /** The pictures that the page asked for, as far as they are taken. */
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

/**
 * Lets the user choose a clip. The page's result is dropped once a file comes back, or once it has been read. Where the
 * browser can't decode the clip, its pictures take long: they follow one by one.
 */
export function useClip(task: Pick<ToolTask<unknown>, 'clear' | 'say' | 'fail'>, wanted: ClipReading) {
  const later = useRef<AbortController>(undefined)
  useEffect(() => () => later.current?.abort(), [])

  const open = async (picked: File, signal: AbortSignal): Promise<Clip> => {
    if (!wanted.keepsResult) task.clear()
    task.say(wanted.reading, 'plain')
    const file = await openedClip(picked, signal)
    const { metadata } = await VideoFrameService.inspect(file, signal)
    const places = wanted.pictures?.map((share) => share * metadata.durationSeconds) ?? []
    const frames = await readPictures(file, places, { signal, width: previewWidth })
    task.clear()
    later.current?.abort()
    if (!frames && !wanted.withoutCore) follow(file, places)
    return { ...metadata, file, frames: frames ?? [] }
  }
  const opened = useOpenedFile(task, { filter: videoFiles, open, failed: wanted.failed })

  const follow = async (file: File, places: readonly number[]) => {
    const stop = new AbortController()
    later.current = stop
    const { signal } = stop
    for (const place of places) {
      const options = { signal, width: previewWidth }
      // They only help to choose.
      const { frames } = await VideoFrameService.capture(file, [place], options).catch(() => ({ frames: [] }))
      if (signal.aborted) return
      opened.change((clip) => (clip?.file === file ? { ...clip, frames: [...clip.frames, ...frames] } : clip))
    }
  }
  return opened
}

/** Sharp on a phone, and quick also with 4K. */
const previewWidth = 720

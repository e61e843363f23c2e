import { useEffect, useRef, useState } from 'react'
import { UnsupportedError } from '@/core/errors'
import type { VideoFrameResult, VideoMetadata } from '@/domain/services/media/media_model'
import { videoFiles } from '@/platform/files/import_filters'
import { pickFile } from '@/platform/files/result_file_importer'
import * as VideoFrameService from '@/platform/media/video_frame_service'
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

/**
 * Lets the user choose a clip. Once a file comes back, the page's result is dropped; when it can't be read, the clip
 * before stays, and the page's notice says why.
 */
export function useClip(task: Pick<ToolTask<unknown>, 'clear' | 'say' | 'fail'>, wanted: ClipReading) {
  const [clip, setClip] = useState<Clip>()
  const [opening, setOpening] = useState(false)
  const page = useRef<AbortController>(undefined)
  useEffect(() => {
    const controller = new AbortController()
    page.current = controller
    return () => controller.abort()
  }, [])

  const pick = async (): Promise<Clip | undefined> => {
    const signal = page.current?.signal
    try {
      const file = await pickFile({ filter: videoFiles })
      if (!file || signal?.aborted) return undefined
      setOpening(true)
      task.clear()
      task.say(wanted.reading, 'plain')
      const { metadata } = await VideoFrameService.inspect(file, signal)
      const places = wanted.pictures?.map((share) => share * metadata.durationSeconds) ?? []
      const opened = { ...metadata, file, frames: await capture(file, places, signal) }
      if (signal?.aborted) return undefined
      setClip(opened)
      return opened
    } catch (error) {
      if (!signal?.aborted) task.fail(error, wanted.failed)
      return undefined
    } finally {
      setOpening(false)
    }
  }

  return { clip, opening, pick }
}

/** Sharp on a phone, and quick also with 4K. */
const previewWidth = 720

async function capture(file: File, positions: readonly number[], signal?: AbortSignal): Promise<Clip['frames']> {
  if (positions.length === 0) return []
  try {
    return (await VideoFrameService.capture(file, positions, signal, { width: previewWidth })).frames
  } catch (error) {
    if (error instanceof UnsupportedError) return []
    throw error
  }
}

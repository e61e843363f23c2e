import type { MediaRun, VideoInspectionResult } from '@/domain/services/media/media_model'
import * as AudioMediaService from './audio_media_service'

/** What a clip tells about itself, without pictures. */
export async function inspect(_file: File, _run: MediaRun = {}): Promise<VideoInspectionResult> {
  throw new Error('not here yet')
}

/** The same with a picture for each position, in their order; at the very end it is the last one. */
export async function capture(
  file: File,
  positions: readonly number[],
  run: MediaRun = {},
): Promise<VideoInspectionResult> {
  const { metadata } = await inspect(file, run)
  const frames = []
  for (const positionSeconds of positions) {
    const { bytes } = await AudioMediaService.process(
      { file, operation: 'screenshotVideo', outputFormat: 'png', arguments: { positionSeconds } },
      run,
    )
    frames.push({ positionSeconds, bytes })
  }
  return { metadata, frames }
}

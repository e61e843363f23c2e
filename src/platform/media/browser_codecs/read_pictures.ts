import { CanvasSink } from 'mediabunny'
import { FormatError } from '@/core/errors'
import type { VideoFrameResult } from '@/domain/services/media/media_model'
import { unlessDecoderFails, withClip } from './open_clip'

export interface PictureOptions {
  /** A smaller width for previews; pictures are never enlarged. */
  readonly width?: number
}

/**
 * The pictures seen at these seconds, upright and in the order asked for. At the very end it is the last one. Undefined:
 * this browser can't decode the clip.
 */
export function readPictures(
  file: Blob,
  positions: readonly number[],
  { width = Number.POSITIVE_INFINITY }: PictureOptions = {},
  report: (done: number) => void = () => {},
): Promise<VideoFrameResult[] | undefined> {
  const read = withClip(file, async ({ input }) => {
    const track = await input.getPrimaryVideoTrack()
    if (!track) throw new FormatError('媒体文件没有视频轨道')
    if (!(await track.canDecode())) return undefined

    const shown = await track.getDisplayWidth()
    const sink = new CanvasSink(track, { poolSize: 1, ...(width < shown && { width }) })
    const first = await track.getFirstTimestamp()
    const pictures: VideoFrameResult[] = []
    for await (const picture of sink.canvasesAtTimestamps(positions.map((position) => Math.max(first, position)))) {
      const canvas = picture?.canvas
      if (!(canvas instanceof OffscreenCanvas)) throw new FormatError('读不出画面，文件可能已损坏')
      const positionSeconds = positions[pictures.length] ?? 0
      pictures.push({ positionSeconds, bytes: await canvas.convertToBlob({ type: 'image/png' }) })
      report(pictures.length / positions.length)
    }
    return pictures
  })
  return unlessDecoderFails(read)
}

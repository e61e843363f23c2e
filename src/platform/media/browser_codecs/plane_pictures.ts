import { type InputVideoTrack, VideoSample, VideoSampleSink } from 'mediabunny'
import type { ClipPictures } from './clip_edits'
import type { MakePicture, Size } from './encode_pictures'
import { planeMarks } from './plane_mark'

/**
 * Decoders without a graphics chip give a picture as three planes: its brightness, and two of colour with half as many
 * pixels a side. Laying these into a frame and a mark into these takes a thirtieth of the time that drawing takes. The
 * picture stays turned as it is stored, and the encoder brings it to its size. Undefined: this clip has no such planes.
 */
export async function planePictures(
  track: InputVideoTrack,
  { size, fit, mark }: ClipPictures,
): Promise<MakePicture | undefined> {
  const first = await new VideoSampleSink(track).getSample(await track.getFirstTimestamp())
  if (!first) return undefined
  const { format, visibleRect, rotation, flip, squarePixelWidth, colorSpace } = first
  first.close()
  if (format !== 'I420' || flip || squarePixelWidth !== visibleRect.width) return undefined

  const isLying = rotation % 180 !== 0
  const stored = isLying ? { width: size.height, height: size.width } : size
  const frame = fit ? frameFor(visibleRect, stored, fit) : visibleRect
  const [width, height] = [even(frame.width), even(frame.height)]
  // Negative: so much is cut off.
  const [left, top] = [even((width - visibleRect.width) / 2), even((height - visibleRect.height) / 2)]
  const [x, y] = [Math.max(0, left), Math.max(0, top)]
  const rect = {
    x: visibleRect.left + Math.max(0, -left),
    y: visibleRect.top + Math.max(0, -top),
    width: Math.min(width, even(visibleRect.width)),
    height: Math.min(height, even(visibleRect.height)),
  }

  // A row of room after each plane: one that starts further right must not reach into the next.
  const second = width * (height + 1)
  const third = second + (width / 2) * (height / 2 + 1)
  const planes = new Uint8Array(third + (width / 2) * (height / 2 + 1))
  planes.fill(colorSpace.fullRange ? 0 : 16, 0, second).fill(128, second)
  const layout = [
    { offset: 0, stride: width },
    { offset: second, stride: width / 2 },
    { offset: third, stride: width / 2 },
  ]
  const inside = layout.map(({ offset, stride }, plane) => {
    const step = plane === 0 ? 1 : 2
    return { offset: offset + (y / step) * stride + x / step, stride }
  })
  const marks = mark ? planeMarks(mark, { width, height, rotation, colorSpace }) : []

  return async (sample) => {
    await sample.copyTo(planes, { rect, layout: inside })
    for (const [plane, { offset, stride }] of layout.entries()) marks[plane]?.(planes, offset, stride)
    const { microsecondTimestamp: timestamp, microsecondDuration: duration } = sample
    const init = { format, codedWidth: width, codedHeight: height, layout, timestamp, duration }
    return new VideoSample(new VideoFrame(planes, { ...init, colorSpace: colorSpace.toJSON() }))
  }
}

/** The frame in which the picture keeps its pixels, in the shape that is asked for. */
function frameFor(picture: Size, { width, height }: Size, fit: 'cover' | 'contain'): Size {
  const scales = [width / picture.width, height / picture.height]
  const scale = fit === 'cover' ? Math.max(...scales) : Math.min(...scales)
  return { width: width / scale, height: height / scale }
}

function even(side: number): number {
  return 2 * Math.trunc(side / 2 + 1e-6)
}

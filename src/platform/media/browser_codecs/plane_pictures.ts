import { type InputVideoTrack, type Rectangle, VideoSample, VideoSampleSink } from 'mediabunny'
import { planeTables } from '@/domain/services/media/picture_colours'
import type { Size } from '@/domain/services/media/video_size'
import type { ClipPictures } from './clip_edits'
import { type MakePicture, turned } from './encode_pictures'
import { planeMarks } from './plane_mark'

/**
 * Decoders without a graphics chip give a picture as three planes: its brightness, and two of colour with half as many
 * pixels a side. Laying these into a frame, a mark into these or other numbers takes a thirtieth of the time that drawing takes. The
 * picture stays turned as it is stored, and the encoder brings it to its size. Undefined: this clip has no such planes.
 */
export async function planePictures(
  track: InputVideoTrack,
  { size, fit, mark, colours }: ClipPictures,
): Promise<MakePicture | undefined> {
  const first = await new VideoSampleSink(track).getSample(await track.getFirstTimestamp())
  if (!first) return undefined
  const { format, visibleRect, rotation, flip, squarePixelWidth, colorSpace } = first
  first.close()
  // WebKit takes the planes of a frame from the wrong places. It alone has no `ImageDecoder`.
  if (!('ImageDecoder' in globalThis)) return undefined
  if (format !== 'I420' || flip || squarePixelWidth !== visibleRect.width) return undefined

  const { width, height, x, y, rect } = framed(visibleRect, rotation % 180 === 0 ? size : turned(size), fit)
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
  const tables = colours ? planeTables(colours) : []
  const marks = mark ? planeMarks(mark, { width, height, rotation, colorSpace }) : []

  return async (sample) => {
    await sample.copyTo(planes, { rect, layout: inside })
    for (const [plane, table] of tables.entries()) {
      const step = plane === 0 ? 1 : 2
      recolour(planes, table, { ...inside[plane], width: rect.width / step, height: rect.height / step })
    }
    for (const [plane, { offset, stride }] of layout.entries()) marks[plane]?.(planes, offset, stride)
    const { microsecondTimestamp: timestamp, microsecondDuration: duration } = sample
    const init = { format, codedWidth: width, codedHeight: height, layout, timestamp, duration }
    return new VideoSample(new VideoFrame(planes, { ...init, colorSpace: colorSpace.toJSON() }))
  }
}

/**
 * The frame in which the picture keeps its pixels, in the shape that is asked for; where the picture lies in it, and which
 * part of it is seen. All even, because two pixels share a colour.
 */
function framed(picture: Rectangle, wanted: Size, fit?: 'cover' | 'contain') {
  const scales = [wanted.width / picture.width, wanted.height / picture.height]
  const scale = fit === 'cover' ? Math.max(...scales) : Math.min(...scales)
  const frame = fit ? { width: wanted.width / scale, height: wanted.height / scale } : picture
  const [width, height] = [even(frame.width), even(frame.height)]
  // Negative: so much is cut off.
  const [left, top] = [even((width - picture.width) / 2), even((height - picture.height) / 2)]
  const rect = {
    x: picture.left + Math.max(0, -left),
    y: picture.top + Math.max(0, -top),
    width: Math.min(width, even(picture.width)),
    height: Math.min(height, even(picture.height)),
  }
  return { width, height, x: Math.max(0, left), y: Math.max(0, top), rect }
}

interface PlanePart extends Size {
  readonly offset?: number
  readonly stride?: number
}

function recolour(planes: Uint8Array, table: Uint8ClampedArray, part: PlanePart): void {
  const { offset = 0, stride = 0, width, height } = part
  for (let row = offset; row < offset + height * stride; row += stride) {
    for (let at = row; at < row + width; at++) planes[at] = table[planes[at] ?? 0] ?? 0
  }
}

function even(side: number): number {
  return 2 * Math.trunc(side / 2 + 1e-6)
}

import { type InputVideoTrack, type Rectangle, VideoSample, VideoSampleSink } from 'mediabunny'
import { planeTables } from '@/domain/services/media/picture_colours'
import type { Size } from '@/domain/services/media/video_size'
import type { ClipPictures } from './clip_edits'
import { type MakePicture, turned } from './encode_pictures'
import { type PlanePart, planeMarks } from './plane_mark'
import { inTrueColours, isFirefox } from './true_colours'

/**
 * What the planes of a picture hold: 0 is its brightness, 1 and 2 are its colours, with half as many pixels a side. Two in
 * one plane stand there in turn.
 */
const formats: Readonly<Record<'I420' | 'NV12', readonly (readonly number[])[]>> = {
  // From decoders without a graphics chip.
  I420: [[0], [1], [2]],
  // From the chips of phones.
  NV12: [[0], [1, 2]],
}

/**
 * Laying a picture's planes into a frame, a mark into these or other numbers takes a thirtieth of the time that drawing
 * takes. The picture stays turned as it is stored, and the encoder brings it to its size. Undefined: this clip has no such
 * planes.
 */
export async function planePictures(
  track: InputVideoTrack,
  { size, fit, mark, colours }: ClipPictures,
): Promise<MakePicture | undefined> {
  const first = await new VideoSampleSink(track).getSample(await track.getFirstTimestamp())
  if (!first) return undefined
  const { visibleRect, rotation, flip, squarePixelWidth } = first
  const stored = await inTrueColours(first)
  const { format, colorSpace } = stored
  first.close()
  stored.close()
  if ((format !== 'I420' && format !== 'NV12') || flip || squarePixelWidth !== visibleRect.width) return undefined

  const { width, height, x, y, rect } = framed(visibleRect, rotation % 180 === 0 ? size : turned(size), fit)
  // A plane that starts further right must not reach into the next: a row of room lies between them.
  const room = x > 0 ? 1 : 0
  // Firefox and WebKit, which alone has no `ImageDecoder`, take planes with room between them from the wrong places.
  if (room && (isFirefox || !('ImageDecoder' in globalThis))) return undefined
  const held = formats[format]
  let bytes = 0
  const layout = held.map((numbers, plane) => {
    const step = stepOf(plane)
    const place = { offset: bytes, stride: (width / step) * numbers.length }
    bytes += place.stride * (height / step + room)
    return place
  })
  const ground = new Uint8Array(bytes).fill(128).fill(colorSpace.fullRange ? 0 : 16, 0, layout[1]?.offset)
  const inside = layout.map(({ offset, stride }, plane) => {
    const step = stepOf(plane)
    return { offset: offset + (y / step) * stride + (x / step) * (held[plane]?.length ?? 1), stride }
  })
  /** Where the numbers of each kind lie, from a plane's start or the picture's in it. */
  const partsOf = (places: typeof layout): PlanePart[] =>
    places.flatMap(({ offset, stride }, plane) =>
      (held[plane] ?? []).map((_, first, { length }) => ({ offset: offset + first, stride, gap: length })),
    )
  const pictureParts = partsOf(inside)
  const frameParts = partsOf(layout)
  const tables = colours ? planeTables(colours) : []
  const marks = mark ? planeMarks(mark, { width, height, rotation, colorSpace }) : []

  return async (sample) => {
    const stored = await inTrueColours(sample)
    // There, several pictures are made at once.
    const planes = isFirefox ? ground.slice() : ground
    await stored.copyTo(planes, { rect, layout: inside })
    if (stored !== sample) stored.close()
    for (const [kind, part] of pictureParts.entries()) {
      const table = tables[kind]
      if (table) recolour(planes, table, part, rect, stepOf(kind))
    }
    for (const [kind, part] of frameParts.entries()) marks[kind]?.(planes, part)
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

function recolour(
  planes: Uint8Array,
  table: Uint8ClampedArray,
  { offset, stride, gap }: PlanePart,
  { width, height }: Size,
  step: number,
): void {
  for (let row = offset; row < offset + (height / step) * stride; row += stride) {
    for (let at = row; at < row + (width / step) * gap; at += gap) planes[at] = table[planes[at] ?? 0] ?? 0
  }
}

/** How many pixels a side share one number: the brightness comes first, then the colours. */
function stepOf(planeOrKind: number): number {
  return planeOrKind === 0 ? 1 : 2
}

function even(side: number): number {
  return 2 * Math.trunc(side / 2 + 1e-6)
}

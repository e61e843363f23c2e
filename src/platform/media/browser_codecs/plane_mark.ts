import type { VideoSampleColorSpace } from 'mediabunny'
import type { Size } from '@/domain/services/media/video_size'
import { watermarkPlace } from '@/domain/services/media/watermark_place'
import { canvasOf } from '@/platform/images/canvas'
import type { ClipMark } from './clip_edits'
import { turned } from './encode_pictures'

/** Where the numbers of one kind lie: the first one, how far it is to the next row and to the next number. */
export interface PlanePart {
  readonly offset: number
  readonly stride: number
  readonly gap: number
}

/** Lays a mark into the numbers of one kind. */
type PlaneMark = (planes: Uint8Array, part: PlanePart) => void

interface StoredPicture extends Size {
  readonly rotation: number
  readonly colorSpace: VideoSampleColorSpace
}

/** The mark for the brightness and the two colours of a picture, which may be stored turned. */
export function planeMarks(mark: ClipMark, { width, height, rotation, colorSpace }: StoredPicture): PlaneMark[] {
  const shown = rotation % 180 === 0 ? { width, height } : turned({ width, height })
  const place = watermarkPlace(shown, mark.bitmap, mark)
  const { context } = canvasOf(width, height)
  context.translate(width / 2, height / 2)
  context.rotate((-rotation * Math.PI) / 180)
  context.translate(-shown.width / 2, -shown.height / 2)
  context.globalAlpha = mark.opacity
  context.drawImage(mark.bitmap, place.x, place.y, place.width, place.height)

  const corners = [new DOMPoint(place.x, place.y), new DOMPoint(place.x + place.width, place.y + place.height)]
  const stored = corners.map((corner) => context.getTransform().transformPoint(corner))
  const [left, right] = evenBounds(stored.map(({ x }) => x))
  const [top, bottom] = evenBounds(stored.map(({ y }) => y))
  const pixels = context.getImageData(left, top, right - left, bottom - top)
  return coloursOf(colorSpace).map((colours, plane) => {
    const step = plane === 0 ? 1 : 2
    return planeMark(pixels, colours, step, left / step, top / step)
  })
}

/** Even, so that they lie between two pixels of the planes of colour too. */
function evenBounds(places: readonly number[]): [number, number] {
  return [2 * Math.floor(Math.min(...places) / 2 + 1e-6), 2 * Math.ceil(Math.max(...places) / 2 - 1e-6)]
}

/** What a plane holds for black, and what each part of red, green and blue adds to it. */
type Colours = readonly [black: number, red: number, green: number, blue: number]

function coloursOf({ matrix, fullRange }: VideoSampleColorSpace): Colours[] {
  const [red, blue] = matrix === 'bt709' ? [0.2126, 0.0722] : [0.299, 0.114]
  const green = 1 - red - blue
  const [black, light, colour] = fullRange ? [0, 1, 1] : [16, 219 / 255, 224 / 255]
  const [toBlue, toRed] = [colour / 2 / (1 - blue), colour / 2 / (1 - red)]
  return [
    [black, light * red, light * green, light * blue],
    [128, -toBlue * red, -toBlue * green, colour / 2],
    [128, colour / 2, -toRed * green, -toRed * blue],
  ]
}

function planeMark(
  { data, width, height }: ImageData,
  [black, red, green, blue]: Colours,
  step: number,
  left: number,
  top: number,
): PlaneMark {
  const columns = width / step
  const kept = new Float32Array((columns * height) / step).fill(1)
  // Half a step more, because a plane holds whole numbers and cuts the rest off.
  const added = new Float32Array(kept.length).fill(0.5)
  for (let pixel = 0; pixel < width * height; pixel++) {
    const [r = 0, g = 0, b = 0, alpha = 0] = data.subarray(4 * pixel, 4 * pixel + 4)
    const at = Math.floor(Math.floor(pixel / width) / step) * columns + Math.floor((pixel % width) / step)
    const share = alpha / 255 / step ** 2
    kept[at] = (kept[at] ?? 1) - share
    added[at] = (added[at] ?? 0) + share * (black + red * r + green * g + blue * b)
  }
  return (planes, { offset, stride, gap }) => {
    for (let at = 0; at < kept.length; at++) {
      const place = offset + (top + Math.floor(at / columns)) * stride + (left + (at % columns)) * gap
      planes[place] = (planes[place] ?? 0) * (kept[at] ?? 1) + (added[at] ?? 0)
    }
  }
}

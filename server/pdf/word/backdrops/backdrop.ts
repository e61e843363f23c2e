import sharp from 'sharp'
import {
  areaOf,
  areSame,
  type Box,
  boxAround,
  gapsBetween,
  heightOf,
  isIn,
  isNear,
  isWithin,
  longerSide,
  shorterSide,
} from '../boxes'
import { boxOfPicture, type PlacedPicture, pictureOfColours, pictureOfGround } from '../drawings/document_picture'
import type { AreaPainter } from '../figures/area_painter'
import { type Shape, seenWhite, white } from '../figures/shapes'
import type { Parts } from '../figures/with_figures'
import { boxOfRule, type Drawn, type DrawnRule } from '../tables/drawn_lines'
import { boxOfWords } from '../words'

/** What lies behind the texts of a whole page: its colour, and what runs off its borders. */
export interface Backdrop {
  readonly pictures: readonly PlacedPicture[]
  /** Those of its parts that may have columns of texts on them. */
  readonly grounds: Drawn['grounds']
  /** Tells pages apart that have others. */
  readonly key: string
  /** As "rrggbb", where it has one. */
  readonly colourAt: (x: number, y: number) => string | undefined
}

interface Size {
  readonly width: number
  readonly height: number
}

/** Smaller pages hold a single drawing. */
const smallest = 250

/** Takes what lies behind a whole page out of what else it shows. */
export async function withBackdrop(
  parts: Parts,
  shades: readonly Shape[],
  page: Size,
  paint: AreaPainter,
): Promise<Parts & { readonly backdrop?: Backdrop }> {
  const large = parts.pictures.filter((picture) => {
    const box = boxOfPicture(picture)
    return isWhole(box, page) || isSide(box, page)
  })
  const texts = parts.words.filter(({ text }) => text.trim()).map(boxOfWords)
  const shapes = shapesBehind([...shades, ...parts.shapes], texts, page)
  const isDrawing = Math.max(page.width, page.height) < smallest
  if (parts.words.length === 0 || isDrawing || large.length + shapes.length === 0) return parts
  const isSeen = shapes.some(({ colour }) => colour !== white)
  const painted = isSeen ? await pictureOf(shapes, page, paint).catch(() => undefined) : []
  const pictures = [...large, ...(painted ?? [])].toSorted((a, b) => layerOf(a, page) - layerOf(b, page))
  const { grounds, rules, rounded, others } = parts.drawn
  const isFree = (box: Box) => !shapes.some((shape) => isWithin(box, shape, 1) && isWithin(shape, box, 3))
  const frames = shapes.filter((shape) => isWhole(shape, page))
  const isFreeRule = (rule: DrawnRule) => isFree(boxOfRule(rule)) && !frames.some((frame) => isSideOf(rule, frame))
  const isColoured = frames.some(({ colour }) => colour !== white)
  // On a coloured page white ones are seen.
  const seen = <T extends { readonly colour?: string }>(ground: T): T =>
    isColoured && ground.colour === 'ffffff' ? { ...ground, colour: seenWhite } : ground
  return {
    ...parts,
    hasDrawing: !painted,
    pictures: parts.pictures.filter((picture) => !large.includes(picture)),
    shapes: parts.shapes.filter((shape) => !shapes.includes(shape)),
    drawn: {
      rules: rules.filter(isFreeRule),
      grounds: grounds.filter(isFree).map(seen),
      rounded: rounded.filter(isFree).map(seen),
      others: others.filter(isFree),
    },
    backdrop:
      pictures.length > 0
        ? {
            pictures,
            grounds: grounds.filter((ground) => !isFree(ground)),
            key: JSON.stringify([
              large.length > 0 && pictures.map(({ data }) => data.length),
              shapes.map((shape) => ({ ...shape, path: 0, clip: 0 })),
            ]),
            colourAt: await colourReaderOf(pictures),
          }
        : undefined,
  }
}

function isSideOf({ isLevel, at, from, to }: DrawnRule, { left, top, right, bottom }: Box): boolean {
  const [sides, length] = isLevel ? [[top, bottom], right - left] : [[left, right], bottom - top]
  return to - from > 0.7 * length && sides.some((side) => Math.abs(side - at) < 3)
}

/** Takes most of the page. */
function isWhole(box: Box, { width, height }: Size): boolean {
  return areaOf(box) > 0.6 * width * height
}

/** What takes a part of the page lies over what takes all of it. */
export function layerOf(picture: PlacedPicture, page: Size): number {
  return isWhole(boxOfPicture(picture), page) ? 1 : 2
}

/** Runs off the page on three sides, as the photo beside the title of a slide does. */
function isSide({ left, top, right, bottom }: Box, { width, height }: Size): boolean {
  return [left < 1, top < 1, right > width - 1, bottom > height - 1].filter(Boolean).length > 2
}

/** Grounds of the page, frames that are adorned or lie on these, and what runs off its borders with all that lies on it. */
function shapesBehind(all: readonly Shape[], texts: readonly Box[], page: Size): Shape[] {
  const whole = all.filter((shape) => shape.isPlain && isWhole(shape, page))
  // Two in one path are the inner and the outer side of a frame.
  const isGround = (shape: Shape) =>
    shape.isFilled && !whole.some((other) => other !== shape && other.path === shape.path)
  const grounds = whole.filter(isGround)
  const isColoured = grounds.some(({ colour }) => colour !== white)
  const isAtBorder = ({ left, top, right, bottom }: Box) =>
    left < 1 || top < 1 || right > page.width - 1 || bottom > page.height - 1
  const runsOff = all.filter(
    (shape) =>
      shape.isFilled &&
      shape.colour !== white &&
      shorterSide(shape) > 1 &&
      longerSide(shape) > 20 &&
      !whole.includes(shape) &&
      isAtBorder(shape),
  )
  const ornamentsOf = (frame: Shape) =>
    all.filter(
      (shape) => !shape.isPlain && !whole.includes(shape) && isNear(shape, frame, 1) && !isWithin(shape, frame, -1),
    )
  // The lines of a table end at its frame.
  const isPageFrame = (frame: Shape) =>
    !all.some(
      (line) =>
        line.isPlain &&
        longerSide(line) > 30 &&
        !whole.includes(line) &&
        Math.min(Math.abs(line.left - frame.left), Math.abs(line.top - frame.top)) < 2 &&
        isWithin(line, frame, 2),
    )
  const frames = whole.filter(
    (shape) => !isGround(shape) && isPageFrame(shape) && (isColoured || ornamentsOf(shape).length > 0),
  )
  const own = new Set([...grounds, ...runsOff, ...frames, ...frames.flatMap(ornamentsOf)])
  // Under ornaments, the lines of a frame are covered with the colour of the page.
  const isCover = (shape: Shape) =>
    grounds.at(-1)?.colour === shape.colour &&
    frames.some((frame) => isNear(shape, frame, 1) && !isWithin(shape, frame, -1))
  const isOnSide = (shape: Shape) => !own.has(shape) && runsOff.some((other) => isIn(shape, other))
  const curves = all.length < mostShapes ? all.filter((shape) => !shape.isPlain && isOnSide(shape)) : []
  // Such as the neck of a portrait.
  const parts = new Set(
    all.filter(
      (shape) =>
        shape.isPlain &&
        isOnSide(shape) &&
        curves.some((curve) => longerSide(curve) > longerSide(shape) && isNear(shape, curve, 0)),
    ),
  )
  // Portraits have a ground of their own, which is none of the page.
  const isOnOwnGround = (shape: Shape) =>
    all.some(
      (ground) =>
        ground.isPlain &&
        ground.isFilled &&
        ground.path < shape.path &&
        !own.has(ground) &&
        !parts.has(ground) &&
        isWithin(shape, ground, 1) &&
        areaOf(ground) > areaOf(shape),
    )
  // Of a drawing that runs off the page, nothing stays in the text.
  const drawings = runsOff.flatMap(({ isPlain, clip }) => (isPlain || !clip || isWhole(clip, page) ? [] : clip))
  const isOfDrawing = ({ clip }: Shape) => clip && drawings.some((drawing) => areSame(drawing, clip, 0.5))
  const isBeside = (text: Box, shape: Shape) => {
    const [across, down] = gapsBetween(text, shape)
    return across < largestStar + (down < 0 ? 2 * heightOf(text) : 0) && down < largestStar
  }
  // Stars on a dark page are no marks of its texts, and no points of a drawing.
  const isStar = (shape: Shape) =>
    all.length < mostShapes &&
    !shape.isPlain &&
    longerSide(shape) < largestStar &&
    !texts.some((text) => isBeside(text, shape)) &&
    !all.some((other) => other !== shape && !own.has(other) && isNear(other, shape, largestStar))
  return all.filter(
    (shape) =>
      own.has(shape) ||
      isOfDrawing(shape) ||
      (isColoured && shape.isFilled && isStar(shape)) ||
      (isColoured && shape.isFilled && isCover(shape)) ||
      (isColoured && shape.isFilled && shape.isPlain && areaOf(shape) > leastCard * page.width * page.height) ||
      ((!shape.isPlain || parts.has(shape)) && isOnSide(shape) && !isOnOwnGround(shape)),
  )
}

/** In parts of a coloured page: texts may stand on a large ground within it. */
const leastCard = 0.25
/** In points. */
const largestStar = 12
/** Drawings have more. */
const mostShapes = 1000

async function pictureOf(shapes: readonly Shape[], page: Size, paint: AreaPainter): Promise<PlacedPicture[]> {
  const isFlat = shapes.every((shape) => areaOf(shape) > 0.98 * page.width * page.height)
  if (isFlat) return [await pictureOfGround((shapes.at(-1)?.colour ?? white).slice(1), page)]
  const paths = new Set(shapes.map(({ path }) => path))
  const [painted] = await paint([boxAround(shapes)], undefined, paths)
  if (!painted) return []
  const { pixels, ...place } = painted
  return [{ ...place, ...(await pictureOfColours(pixels, true)) }]
}

/** Dots for each point. */
const sharpness = 0.5

async function colourReaderOf(pictures: readonly PlacedPicture[]): Promise<Backdrop['colourAt']> {
  const read = await Promise.all(
    pictures.map(async (picture) => {
      const size = { width: Math.ceil(sharpness * picture.width), height: Math.ceil(sharpness * picture.height) }
      const { data, info } = await sharp(picture.data)
        .resize({ ...size, fit: 'fill' })
        .flatten({ background: white })
        .toColourspace('srgb')
        .raw()
        .toBuffer({ resolveWithObject: true })
      return { box: boxOfPicture(picture), data, info }
    }),
  )
  return (x, y) => {
    const found = read.findLast(({ box }) => isIn({ left: x, right: x, top: y, bottom: y }, box))
    if (!found) return undefined
    const { box, data, info } = found
    const at =
      info.channels * (Math.floor(sharpness * (y - box.top)) * info.width + Math.floor(sharpness * (x - box.left)))
    const colour = data.subarray(at, at + 3).toString('hex')
    return colour === 'ffffff' ? undefined : colour
  }
}

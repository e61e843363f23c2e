import { areSame, type Box, boxAround, isIn, isNear, isWithin, longerSide, shorterSide } from '../boxes'
import type { AreaPainter } from '../figures/area_painter'
import { type Shape, seenWhite, white } from '../figures/shapes'
import { boxOfRule, type Drawn, type DrawnRule } from '../tables/drawn_lines'
import { boxOfWords, type Words } from '../words'
import { boxOfPicture, type PlacedPicture, pictureOfColours, pictureOfGround } from './document_picture'

/** Something drawn that is no part of a table, a text or a picture. Word shows it behind the texts, where it stood. */
export interface Remain extends PlacedPicture {
  /** As "rrggbb". */
  readonly colour: string
}

interface Rest extends Box {
  readonly colour: string
  readonly isPlain: boolean
  /** Lines that meet are one picture. */
  readonly lines?: readonly Rest[]
}

interface Seen {
  readonly words: readonly Words[]
  readonly pictures: readonly PlacedPicture[]
  readonly tables: readonly Box[]
  readonly dividers: readonly DrawnRule[]
  readonly shapes: readonly Shape[]
}

/** Drawings have more. */
const [mostParts, most] = [400, 60]
/** In points: smaller ones are marks of lists, and lines as short as these. */
const [smallest, shortest] = [16, 10]

/** What is left of the lines and grounds of a page once its tables, texts and pictures have taken theirs. */
export async function remainsOf(drawn: Drawn, seen: Seen, paint: AreaPainter): Promise<Remain[]> {
  const { words, pictures, tables, shapes } = seen
  const taken = [
    ...tables,
    ...pictures.map(boxOfPicture),
    ...words.flatMap(({ picture }) => picture ?? []).map(boxOfPicture),
  ]
  const isFree = (box: Box) =>
    longerSide(box) > (shorterSide(box) < 4 ? shortest : smallest) &&
    shorterSide(box) >= 0 &&
    !taken.some((other) => isIn(box, other) || isWithin(box, other, 3))
  const grounds = [...drawn.grounds.map((box) => ({ ...box, stroke: undefined })), ...drawn.rounded].flatMap(
    ({ left, top, right, bottom, colour = '', stroke }): Rest[] => {
      const isRound = !drawn.grounds.some((box) => box.left === left && box.top === top)
      return [{ left, top, right, bottom, colour: colour || (stroke?.colour ?? ''), isPlain: !isRound }]
    },
  )
  // Some programs draw each line twice.
  const isDivider = (line: Box) => seen.dividers.some((divider) => isWithin(line, boxOfLine(divider), 2))
  const letters = words.filter(({ text }) => text.trim()).map(roomOfLetters)
  const lines = drawn.rules
    .filter((rule) => !isOfLetters(rule, letters))
    .map(boxOfLine)
    .filter((line) => !isDivider(line))
  const isLeft = (box: Rest, at: number, all: readonly Rest[]) =>
    isSeenOnWhite(box.colour) &&
    isFree(box) &&
    !isHidden(box, shapes) &&
    !all.slice(0, at).some((other) => areSame(other, box, 1))
  if (grounds.length + lines.length > mostParts) return []
  const rest = [...grounds.filter(isLeft), ...joined(lines.filter(isLeft))]
  // The ornaments of a frame may be pictures of their own.
  const own = shapes.filter((shape) => !pictures.some((picture) => isWithin(shape, boxOfPicture(picture), 1)))
  return rest.length > most ? [] : (await Promise.all(rest.map((box) => pictureOf(box, own, paint)))).flat()
}

function joined(lines: readonly Rest[]): Rest[] {
  const left = new Set(lines)
  return lines.flatMap((start) => {
    if (!left.delete(start)) return []
    const group = [start]
    for (const line of group)
      for (const other of left) if (isNear(line, other, 1) && left.delete(other)) group.push(other)
    return group.length > 1 ? [{ ...boxAround(group), colour: start.colour, isPlain: false, lines: group }] : group
  })
}

const isSeenOnWhite = (colour: string) => colour === seenWhite || !/^(f[c-f]){3}$/.test(colour)

function boxOfLine(rule: DrawnRule): Rest {
  return { ...boxOfRule(rule), colour: rule.colour, isPlain: !rule.isDashed }
}

/** Where the letters of some words stand, with the room for a line of their own below them. */
function roomOfLetters(words: Words): Box {
  const isOwn = words.isUnderlined || words.isStruck || words.text.startsWith('__')
  return { ...boxOfWords(words), bottom: words.y + (isOwn ? 0.5 * words.size : 0) }
}

/** Under, through or over letters, or to write on. */
function isOfLetters({ isLevel, at, from, to }: DrawnRule, letters: readonly Box[]): boolean {
  return letters.some(({ left, top, right, bottom }) =>
    isLevel
      ? at > top && at < bottom && from < right && to > left
      : at > left && at < right && from < bottom && to > top,
  )
}

/** Something else was painted over it, or it belongs to a field to fill in. */
function isHidden(box: Rest, shapes: readonly Shape[]): boolean {
  const colour = box.colour === seenWhite ? white : `#${box.colour}`
  const own = shapes.findLastIndex((shape) => shape.colour === colour && isWithin(box, shape, 1.5))
  return own < 0 || shapes.slice(own + 1).some((shape) => shape.isPlain && shape.isFilled && isWithin(box, shape, 0.5))
}

/** In points. Programs make thinner pictures thicker: lines have clear room on both sides. */
const [thinnest, room] = [1.5, 1]
/** Dots for each point. */
const sharpness = 10

async function pictureOfLine({ left, top, right, bottom, colour }: Rest): Promise<PlacedPicture> {
  const isLevel = right - left > bottom - top
  const thickness = isLevel ? bottom - top : right - left
  const dots = Math.round(sharpness * (thickness + 2 * room))
  const data = Buffer.alloc(4 * dots)
  const ink = Math.max(1, Math.round(sharpness * thickness))
  const start = Math.floor((dots - ink) / 2)
  data.fill(`${colour}ff`, 4 * start, 4 * (start + ink), 'hex')
  const picture = await pictureOfColours({ width: isLevel ? 1 : dots, height: isLevel ? dots : 1, data }, true)
  return isLevel
    ? { ...picture, x: left, y: top - room, width: right - left, height: thickness + 2 * room }
    : { ...picture, x: left - room, y: top, width: thickness + 2 * room, height: bottom - top }
}

async function pictureOf(rest: Rest, shapes: readonly Shape[], paint: AreaPainter): Promise<Remain[]> {
  const { left, top, right, bottom, colour, isPlain, lines = [] } = rest
  const place = { x: left, y: top, width: right - left, height: bottom - top }
  const isCut = shapes.some((shape) => shape.clip?.form && areSame(shape, rest, 1.5))
  if (isPlain && !isCut && shorterSide(rest) < thinnest) return [{ ...(await pictureOfLine(rest)), colour }]
  if (isPlain && !isCut) return [{ ...(await pictureOfGround(colour, place)), ...place, colour }]
  const isOwn = (shape: Shape) =>
    [rest, ...lines].some((own) => shape.colour === `#${own.colour}`) &&
    isWithin(shape, rest, 2) &&
    (lines.length > 0 || areSame(shape, rest, 2))
  const paths = new Set(shapes.filter(isOwn).map(({ path }) => path))
  const [painted] = paths.size > 0 ? await paint([rest], undefined, paths) : []
  if (!painted) return []
  const { pixels, ...where } = painted
  return [{ ...where, colour, ...(await pictureOfColours(pixels, true)) }]
}

/** Whether Word shows it as the ground, the frame or a side of a paragraph, or as a mark of some words. */
export function isShownBy(words: readonly Words[], remain: Remain): boolean {
  const box = boxOfPicture(remain)
  return words.some(({ panel, isMarked, ground, border, ...part }) => {
    if (border?.colour === remain.colour && isNear(boxOfWords(part), box, 0)) return true
    if (isMarked && ground === remain.colour && isNear(boxOfWords(part), box, 0)) return true
    if (!panel) return false
    const isSide = shorterSide(box) < 8 && isWithin(box, panel, 4) && panel.sides.size > 0
    return isSide || areSame(panel, box, 4) || (isWithin(panel, box, 4) && panel.ground === remain.colour)
  })
}

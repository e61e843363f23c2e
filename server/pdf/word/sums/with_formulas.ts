import sharp from 'sharp'
import { type Box, common } from '../boxes'
import type { PlacedPicture } from '../document_picture'
import type { AreaPainter } from '../figures/area_painter'
import type { DrawnRule } from '../tables/drawn_lines'
import type { Words } from '../words'
import { withAccentsBehind } from './accents'
import { type Formula, findFormulas } from './find_formulas'
import { withLevelMarks } from './level_marks'
import type { Sign } from './signs'
import { withWholeSigns } from './whole_signs'

/** Plots and listings have more. */
const most = 1000

interface WithFormulas {
  readonly words: readonly Words[]
  /** All other lines. */
  readonly rules: readonly DrawnRule[]
}

/** Puts a picture into the line for each formula that no line of text can say, and brings the marks of others to their lines. */
export async function withFormulas(
  all: readonly Words[],
  rules: readonly DrawnRule[],
  signs: readonly Sign[],
  paint: AreaPainter,
): Promise<WithFormulas> {
  const formulas = signs.length > most ? [] : findFormulas(all, rules, signs)
  let words = all
  const used = new Set<DrawnRule>()
  for (const formula of formulas) {
    // What can't be drawn must not take the texts of its page along.
    const picture = await pictureOf(formula, all, paint).catch(() => undefined)
    if (!picture) continue
    for (const rule of formula.rules) used.add(rule)
    const at = words.findIndex((part) => formula.words.has(part))
    words = words.flatMap((part, place) => (place === at ? [picture] : formula.words.has(part) ? [] : [part]))
  }
  return {
    words: withLevelMarks(withAccentsBehind(withWholeSigns(words)), signs),
    rules: rules.filter((rule) => !used.has(rule)),
  }
}

/** Stands for a picture in a text. */
const inPlace = '\u2061'

/** Word puts the middle of a picture at that of the text, which is so far above its line, in heights of the text. */
const middle = 0.36

async function pictureOf({ box, y, size, words }: Formula, all: readonly Words[], paint: AreaPainter): Promise<Words> {
  const area = { left: box.left - 0.5, top: box.top - 0.5, right: box.right + 1, bottom: box.bottom + 0.5 }
  const painted = await paint(area)
  const { x, width, height, type } = painted
  // Lines of the text may be so close that they reach into it.
  const own = [...words].map(boxOf)
  const others = all.flatMap((part) => {
    const room = common(boxOf(part), area)
    return part.text.trim() && !words.has(part) && isRoom(room) && !own.some((next) => isRoom(common(next, room)))
      ? [
          {
            ...room,
            top: room.top - painted.y,
            bottom: room.bottom - painted.y,
            left: room.left - x,
            right: room.right - x,
          },
        ]
      : []
  })
  // More room on one side brings it to its height.
  const lower = 2 * (y - painted.y - middle * size) - height
  const [above, below] = [Math.max(0, -lower), Math.max(0, lower)]
  const data = await withRoom(painted, others, above, below)
  const [{ font = '' } = {}] = words
  const picture = { type, data, x, y: painted.y - above, width, height: height + above + below }
  return { text: inPlace, x, y, width, size, font, picture }
}

function boxOf({ x, y, width, size }: Words): Box {
  return { left: x, right: x + width, top: y - 0.85 * size, bottom: y + 0.25 * size }
}

const isRoom = ({ left, top, right, bottom }: Box) => left < right && top < bottom

/** In the colour of its left side, as are the places that don't belong to it. */
async function withRoom(
  { data, height }: PlacedPicture,
  others: readonly Box[],
  above: number,
  below: number,
): Promise<Buffer> {
  const { width: across, height: down } = await sharp(data).metadata()
  const unit = down / height
  const edge = await sharp(data).extract({ left: 0, top: 0, width: 1, height: down }).raw().toBuffer()
  const counts = new Map<string, number>()
  for (let at = 0; at + 2 < edge.length; at += 3) {
    const colour = `#${edge.toString('hex', at, at + 3)}`
    counts.set(colour, (counts.get(colour) ?? 0) + 1)
  }
  const [[background] = ['#ffffff']] = [...counts].sort(([, a], [, b]) => b - a)
  const places = others.flatMap((box) => {
    const [left, top] = [Math.max(0, Math.floor(unit * box.left)), Math.max(0, Math.floor(unit * box.top))]
    const width = Math.min(across, Math.ceil(unit * box.right)) - left
    const height = Math.min(down, Math.ceil(unit * box.bottom)) - top
    return width > 0 && height > 0
      ? [{ left, top, input: { create: { width, height, channels: 3, background } } } as const]
      : []
  })
  const cleared = await sharp(data).composite(places).png().toBuffer()
  return sharp(cleared)
    .extend({ top: Math.round(unit * above), bottom: Math.round(unit * below), background })
    .png()
    .toBuffer()
}

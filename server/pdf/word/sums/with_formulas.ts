import sharp from 'sharp'
import type { AreaPainter } from '../figures/area_painter'
import type { DrawnRule } from '../tables/drawn_lines'
import type { Words } from '../words'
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
    const picture = await pictureOf(formula, paint).catch(() => undefined)
    if (!picture) continue
    for (const rule of formula.rules) used.add(rule)
    const at = words.findIndex((part) => formula.words.has(part))
    words = words.flatMap((part, place) => (place === at ? [picture] : formula.words.has(part) ? [] : [part]))
  }
  return { words: withLevelMarks(withWholeSigns(words), signs), rules: rules.filter((rule) => !used.has(rule)) }
}

/** Stands for a picture in a text. */
const inPlace = '\u2061'

/** Word puts the middle of a picture at that of the text, which is so far above its line, in heights of the text. */
const middle = 0.36

async function pictureOf({ box, y, size, words }: Formula, paint: AreaPainter): Promise<Words> {
  const { left, top, right, bottom } = box
  const painted = await paint({ left: left - 0.5, top: top - 0.5, right: right + 1, bottom: bottom + 0.5 })
  const { x, width, height, type } = painted
  const above = y - painted.y
  // More room on one side brings it to its height.
  const lower = 2 * (above - middle * size) - height
  const [over, under] = [Math.max(0, -lower), Math.max(0, lower)]
  const data = await withRoom(painted.data, over / height, under / height)
  const [{ font = '' } = {}] = words
  const picture = { type, data, x, y: painted.y - over, width, height: height + over + under }
  return { text: inPlace, x, y, width, size, font, picture }
}

/** In the colour of its corner. */
async function withRoom(data: Buffer, above: number, below: number): Promise<Buffer> {
  const { height } = await sharp(data).metadata()
  const [r = 255, g = 255, b = 255] = await sharp(data)
    .extract({ left: 0, top: 0, width: 1, height: 1 })
    .raw()
    .toBuffer()
  const room = { top: Math.round(above * height), bottom: Math.round(below * height) }
  return sharp(data)
    .extend({ ...room, background: { r, g, b } })
    .png()
    .toBuffer()
}

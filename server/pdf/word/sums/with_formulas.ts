import { type Box, common } from '../boxes'
import { type ColourPixels, pictureOfColours } from '../drawings/document_picture'
import type { AreaPainter, PaintedArea } from '../figures/area_painter'
import type { DrawnRule } from '../tables/drawn_lines'
import type { Words } from '../words'
import { withAccentsBehind } from './accents'
import { type Formula, findFormulas } from './find_formulas'
import { withFractions } from './fractions'
import { withLevelMarks, withSignsOnLines } from './level_marks'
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
  // What can't be drawn must not take the texts of its page along.
  const painted = formulas.length > 0 ? await paint(formulas.map(areaOf)).catch(() => []) : []
  for (const [at, formula] of formulas.entries()) {
    const area = painted[at]
    const picture = area && (await pictureOf(formula, all, area))
    if (!picture) continue
    for (const rule of formula.rules) used.add(rule)
    const first = words.findIndex((part) => formula.words.has(part))
    words = words.flatMap((part, place) => (place === first ? [picture] : formula.words.has(part) ? [] : [part]))
  }
  const signed = withSignsOnLines(withAccentsBehind(withWholeSigns(words)), signs)
  const level = withFractions(
    signed,
    rules.filter((rule) => !used.has(rule)),
  )
  return { words: withLevelMarks(level.words), rules: level.rules }
}

/** Stands for a picture in a text. */
export const inPlace = '\u2061'

/** Word puts the middle of a picture at that of the text, which is so far above its line, in heights of the text. */
export const middle = 0.36

function areaOf({ box }: Formula): Box {
  return { left: box.left - 0.5, top: box.top - 0.5, right: box.right + 1, bottom: box.bottom + 0.5 }
}

async function pictureOf(formula: Formula, all: readonly Words[], painted: PaintedArea): Promise<Words> {
  const { y, size, words } = formula
  const { x, width, height } = painted
  const area = areaOf(formula)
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
  const shown = await pictureOfColours(withRoom(painted, others, above, below))
  const [{ font = '' } = {}] = words
  const picture = { ...shown, x, y: painted.y - above, width, height: height + above + below }
  return { text: inPlace, x, y, width, size, font, picture }
}

function boxOf({ x, y, width, size }: Words): Box {
  return { left: x, right: x + width, top: y - 0.85 * size, bottom: y + 0.25 * size }
}

const isRoom = ({ left, top, right, bottom }: Box) => left < right && top < bottom

/** In the colour of its left side, as are the places that don't belong to it. */
function withRoom(painted: PaintedArea, others: readonly Box[], above: number, below: number): ColourPixels {
  const { width, height, data } = painted.pixels
  const unit = height / painted.height
  const colours = new Uint32Array(Uint8Array.from(data).buffer)
  const counts = new Map<number, number>()
  for (let at = 0; at < colours.length; at += width) {
    const colour = colours[at] ?? 0
    counts.set(colour, (counts.get(colour) ?? 0) + 1)
  }
  const [[ground] = [0]] = [...counts].sort(([, a], [, b]) => b - a)
  for (const { left, top, right, bottom } of others) {
    const [from, to] = [Math.max(0, Math.floor(unit * left)), Math.min(width, Math.ceil(unit * right))]
    const last = Math.min(height, Math.ceil(unit * bottom))
    for (let row = Math.max(0, Math.floor(unit * top)); row < last; row++)
      colours.fill(ground, row * width + from, row * width + to)
  }
  const [upper, lower] = [Math.round(unit * above), Math.round(unit * below)]
  const whole = new Uint32Array(width * (upper + height + lower)).fill(ground)
  whole.set(colours, width * upper)
  return { width, height: upper + height + lower, data: new Uint8Array(whole.buffer) }
}

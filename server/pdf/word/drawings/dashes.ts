import { grouped } from '@/core/grouped'
import { middleOf } from '@/core/middle_of'
import { type Box, boxAround, heightOf, isWithin, longerSide, widthOf } from '../boxes'
import type { Shape } from '../figures/shapes'
import { boxOfRule, type Drawn, type DrawnRule } from '../tables/drawn_lines'

/** In points. */
const [thickest, longest] = [3, 10]
const fewest = 10
/** Drawings have more. */
const most = 400

/** Browsers draw dotted and dashed lines piece by piece: many equal small ones in a row are one line. */
export function withDashes(drawn: Drawn, shapes: readonly Shape[]): Drawn {
  const lines = [...dashesIn(shapes), ...dashesIn(shapes.map(turned)).map((line) => ({ ...line, isLevel: false }))]
  const boxes = lines.map(boxOfRule)
  const isPiece = (piece: Box) => longerSide(piece) < longest && boxes.some((box) => isWithin(piece, box, 0.5))
  const others = drawn.rules.filter((rule) => !isPiece(boxOfRule(rule)))
  const dashed = [...others.filter(({ isDashed }) => isDashed), ...lines]
  const whole = withoutBreaks(dashed, widestGap)
  const sides = whole.length > most ? [] : whole
  return {
    ...drawn,
    grounds: drawn.grounds.filter((ground) => !isPiece(ground)),
    rules: [...others.filter(({ isDashed }) => !isDashed), ...whole.map((line) => withCorners(line, sides))],
  }
}

/** In points: the sides of a box with round corners end before these. */
const largestCorner = 16

/** Word's boxes have square corners, where their sides meet. */
function withCorners(line: DrawnRule, all: readonly DrawnRule[]): DrawnRule {
  const cornerAt = (end: number) => {
    const isNear = (one: number, other: number) => Math.abs(one - other) < largestCorner
    const side = all.find(
      ({ isLevel, colour, at, from, to }) =>
        isLevel !== line.isLevel &&
        colour === line.colour &&
        isNear(at, end) &&
        (isNear(from, line.at) || isNear(to, line.at)),
    )
    return side?.at ?? end
  }
  const [from, to] = [cornerAt(line.from), cornerAt(line.to)]
  return { ...line, from: Math.min(from, line.from), to: Math.max(to, line.to) }
}

/** In points: those of a table's cells have no more room between them than their dashes. */
const widestGap = 2

/** Lines that were drawn in pieces, with no more room between these. */
export function withoutBreaks(rules: readonly DrawnRule[], gap: number): DrawnRule[] {
  const whole: DrawnRule[] = []
  const placeOf = ({ at }: DrawnRule) => Math.round(2 * at)
  for (const rule of rules.toSorted((a, b) => placeOf(a) - placeOf(b) || a.from - b.from)) {
    const place = whole.findLastIndex(({ isLevel, colour }) => isLevel === rule.isLevel && colour === rule.colour)
    const last = whole[place]
    if (last && placeOf(last) === placeOf(rule) && rule.from < last.to + gap)
      whole[place] = { ...last, to: Math.max(last.to, rule.to) }
    else whole.push(rule)
  }
  return whole
}

const turned = ({ left, top, right, bottom, ...shape }: Shape): Shape => {
  return { ...shape, left: top, top: left, right: bottom, bottom: right }
}

function dashesIn(shapes: readonly Shape[]): DrawnRule[] {
  const small = shapes.filter((shape) => {
    return heightOf(shape) <= thickest && widthOf(shape) <= longest && heightOf(shape) <= widthOf(shape) + 0.1
  })
  const rows = grouped(small, ({ top, bottom, colour }) => `${Math.round(2 * (top + bottom))} ${colour}`)
  return [...rows.values()].flatMap((row) => (row.length < fewest ? [] : linesIn(row)))
}

function linesIn(row: readonly Shape[]): DrawnRule[] {
  const runs: Shape[][] = []
  for (const shape of row.toSorted((a, b) => a.left - b.left)) {
    const run = runs.at(-1)
    const last = run?.at(-1)
    const gap = last ? shape.left - last.right : 0
    if (run && gap > 0.1 && gap < 2.5 * widthOf(shape)) run.push(shape)
    else if (!last || gap > -0.1) runs.push([shape])
  }
  return runs.flatMap((run) => {
    const length = middleOf(run.map(widthOf))
    // The first and the last may be longer.
    const odd = run.slice(1, -1).filter((piece) => Math.abs(widthOf(piece) - length) > 0.3)
    return run.length < fewest || odd.length > 0 ? [] : [lineAlong(boxAround(run), run[0]?.colour ?? '')]
  })
}

function lineAlong(box: Box, colour: string): DrawnRule {
  return {
    ...{ isLevel: true, at: (box.top + box.bottom) / 2, from: box.left, to: box.right },
    ...{ thickness: heightOf(box), colour: colour.slice(1), isDashed: true },
  }
}

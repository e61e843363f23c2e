import { type IParagraphOptions, LineRuleType } from 'docx'
import type { Box } from '../boxes'
import { isTable } from '../paragraphs/flow'
import type { Paragraph } from '../paragraphs/paragraphs'
import { borderOf } from '../tables/borders'
import type { Drawn, DrawnRule } from '../tables/drawn_lines'
import { linesApart } from '../tables/lines_apart'
import type { Table } from '../tables/table'
import type { Words } from '../words'
import { twips } from '../writing/measures'
import { withoutBreaks } from './dashes'

/** In widths of the page: a footnote has a shorter one above it than a heading below. */
const shortest = 0.12
/** Drawings have more. */
const most = 40

/** The lines that part a page, as those under headings do, and not its words, tables or drawings. */
export function dividersOf(words: readonly Words[], tables: readonly Table[], drawn: Drawn, pageWidth: number) {
  // A line may be drawn as a flat frame.
  const upright = drawn.rules.filter(({ isLevel, from, to }) => !isLevel && to - from > 3)
  const apart = linesApart(drawn.rules)
  const isOfTable = ({ at, from, to }: DrawnRule) =>
    tables.some((table) => table.left < to && table.right > from && table.top < at + 3 && table.bottom > at - 3)
  // The line above a table may be drawn in pieces, one for each column.
  const level = withoutBreaks(
    drawn.rules.filter((rule) => rule.isLevel && (apart.has(rule) || !isOfTable(rule))),
    1,
  )
  const long = level.filter(({ from, to }) => to - from > shortest * pageWidth)
  // Copy-books have many, all alike.
  const areAlike = long.every(
    ({ from, to }) => Math.abs(from - (long[0]?.from ?? 0)) + Math.abs(to - (long[0]?.to ?? 0)) < 2,
  )
  if (long.length > most && !areAlike) return []
  const isFree = (rule: DrawnRule) => {
    const { at, from, to } = rule
    const gap = apart.has(rule) ? 1 : 3
    const touches = ({ left, top, right, bottom }: Box) =>
      left < to && right > from && top < at + gap && bottom > at - gap
    const isAtSide = upright.some((side) =>
      touches({ left: side.at, right: side.at + 1, top: side.from, bottom: side.to }),
    )
    const isUnderWords = words.some(({ x, y, width, size, isUnderlined, text }) => {
      const isOwn = isUnderlined || text.startsWith('__')
      return (
        text.trim() &&
        touches({ left: x, right: x + width, top: y - 0.8 * size, bottom: isOwn ? y + 0.4 * size : y - 3 })
      )
    })
    const isBar = drawn.grounds.some((ground) => touches(ground) && ground.right - ground.left < (to - from) / 2)
    return !isAtSide && !isUnderWords && !isBar && !drawn.others.some(touches)
  }
  return long.filter(isFree).flatMap((rule, place, all) => {
    const same = all.filter(({ at, from }) => Math.abs(at - rule.at) < 2 && Math.abs(from - rule.from) < 2)
    // Some programs draw each twice.
    if (same.some((other) => all.indexOf(other) < place)) return []
    return [{ ...rule, isDouble: same.some((other) => isDoubleOf(rule, other)) }]
  })
}

/** With room between them. */
function isDoubleOf(rule: DrawnRule, { at, to, thickness }: DrawnRule): boolean {
  return Math.abs(at - rule.at) > 0.3 + (thickness + rule.thickness) / 2 && Math.abs(to - rule.to) < 2
}

/** Where a line stands in the flow of a text: behind what is next above it. */
export function placeOfDivider({ at, from, to }: DrawnRule, flow: readonly (Paragraph | Table)[]): number {
  let [place, nearest] = [0, 0]
  for (const [index, part] of flow.entries()) {
    const lines = isTable(part) ? [part] : part.lines
    const isOver = lines.some(({ left, right }) => left < to && right > from)
    const bottom = isTable(part) ? part.bottom : (part.lines.at(-1)?.y ?? 0)
    if (isOver && bottom < at && bottom > nearest) [place, nearest] = [index + 1, bottom]
  }
  return place
}

/** A paragraph that is nothing but its upper border. */
export function dividerOptions(rule: DrawnRule, area: Box): IParagraphOptions {
  const { from, to } = rule
  const border = { ...borderOf(rule), space: 0 }
  return {
    // Word takes equal ones that follow each other for one frame.
    border: { top: border, between: border },
    indent: { left: twips(from - area.left), right: twips(area.right - to) },
    spacing: { line: 20, lineRule: LineRuleType.EXACT },
  }
}

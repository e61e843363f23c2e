import { type Line, lonelyMark, textOf } from './lines'

/**
 * Browsers draw what floats on the right, such as the dates of a résumé, before all that stands on its left, and some the
 * marks of lists after all texts.
 */
export function withFloats(written: readonly Line[]): readonly Line[] {
  const all = withBetween(written)
  const border = all.reduce((most, { right }) => Math.max(most, right), 0)
  const floats = all.filter((line, at) => {
    const text = textOf(line).trim()
    const isAnswer = bracket.test(text)
    const isMark = !isAnswer && (/^.$/u.test(text) || lonelyMark.test(text))
    const isAlone = [all[at - 1], all[at + 1]].every(
      (next) => !next || isLevel(line, next) || Math.abs(next.y - line.y) > 1.9 * line.size,
    )
    const isAtBorder = line.right > border - 2 * line.size && line.right - line.left < 12 * line.size
    if (!isMark && !((isAlone || isAnswer) && isAtBorder)) return false
    return all.some((other, place) => {
      const gap = other.left - line.right
      const isBefore = isMark ? place < at && gap >= 0 && gap < 2 * line.size : place > at && other.right < line.left
      return isBefore && isLevel(line, other)
    })
  })
  if (floats.length === 0) return all
  const others = all.filter((line) => !floats.includes(line))
  return floats.reduce(withLine, others)
}

/** To write an answer in. */
const bracket = /^[（(]\s*[）)]$/

/** Spreadsheets write some cells last: what stands between the words of a line belongs to it. */
function withBetween(all: readonly Line[]): readonly Line[] {
  const lines: Line[] = []
  for (const line of all) {
    const at = lines.findIndex((row) => isLevel(line, row) && (isBetween(line, row) || isBetween(row, line)))
    const row = lines[at]
    if (row && !overlap(line, row)) lines[at] = joined(row, line)
    else lines.push(line)
  }
  return lines
}

function isBetween(inner: Line, { words }: Line): boolean {
  return words.some(({ x, width }) => x + width <= inner.left) && words.some(({ x }) => x >= inner.right)
}

/** Whether words of both would stand at one place. */
export function overlap(a: Line, b: Line): boolean {
  return a.words.some((one) => b.words.some(({ x, width }) => one.x < x + width - 1 && x < one.x + one.width - 1))
}

function joined(row: Line, line: Line): Line {
  // Within each, signs such as roots may begin before what is written in front of them.
  const inOrder = line.right < row.left + 1 ? [...line.words, ...row.words] : [...row.words, ...line.words]
  const areApart = line.right < row.left + 1 || line.left > row.right - 1
  const [first = row.words[0], ...others] = areApart ? inOrder : inOrder.sort((a, b) => a.x - b.x)
  return {
    ...row,
    words: [first, ...others],
    left: Math.min(row.left, line.left),
    right: Math.max(row.right, line.right),
  }
}

export function isLevel(a: Line, b: Line): boolean {
  return Math.abs(a.y - b.y) < Math.max(a.size, b.size) / 2
}

/** Puts a line into the row at its height, or between the rows. */
export function withLine(rows: Line[], line: Line): Line[] {
  const at = rows.findIndex((row) => isLevel(line, row))
  const row = rows[at]
  if (row) return rows.with(at, joined(row, line))
  const next = rows.findIndex(({ y }) => y > line.y)
  return rows.toSpliced(next < 0 ? rows.length : next, 0, line)
}

import { FormatError } from '@/core/errors'
import { splitLines } from '@/core/text'

export type DiffLineKind = 'unchanged' | 'added' | 'removed'

export interface DiffLine {
  readonly kind: DiffLineKind
  readonly text: string
}

const mostLines = 5000

/** Every line of both texts in one order, with as many unchanged ones as possible; what was removed comes first. */
export function compareLines(left: string, right: string): DiffLine[] {
  const before = splitLines(left)
  const after = splitLines(right)
  if (before.length > mostLines || after.length > mostLines) {
    throw new FormatError(`单侧文本最多支持 ${mostLines} 行对比`)
  }
  const numberOf = numbering()
  const commonFrom = countCommonLines(Uint16Array.from(before, numberOf), Uint16Array.from(after, numberOf))
  const lines: DiffLine[] = []
  let i = 0
  let j = 0
  while (i < before.length || j < after.length) {
    const old = before[i]
    const fresh = after[j]
    if (old !== undefined && old === fresh) {
      lines.push({ kind: 'unchanged', text: old })
      i++
      j++
    } else if (old === undefined || (fresh !== undefined && commonFrom(i + 1, j) < commonFrom(i, j + 1))) {
      lines.push({ kind: 'added', text: fresh ?? '' })
      j++
    } else {
      lines.push({ kind: 'removed', text: old })
      i++
    }
  }
  return lines
}

/** Equal lines get equal numbers, which are compared millions of times. */
function numbering(): (line: string) => number {
  const numbers = new Map<string, number>()
  return (line) => numbers.get(line) ?? numbers.set(line, numbers.size).size - 1
}

/** Tells how many lines `before` from i on and `after` from j on have in common, in the same order. */
function countCommonLines(before: Uint16Array, after: Uint16Array) {
  const width = after.length + 1
  const counts = new Uint16Array((before.length + 1) * width)
  const commonFrom = (i: number, j: number) => counts[i * width + j] ?? 0
  for (let i = before.length - 1; i >= 0; i--) {
    for (let j = after.length - 1; j >= 0; j--) {
      counts[i * width + j] =
        before[i] === after[j] ? commonFrom(i + 1, j + 1) + 1 : Math.max(commonFrom(i + 1, j), commonFrom(i, j + 1))
    }
  }
  return commonFrom
}

import { type Box, boxAround } from '../boxes'

/** Something that columns hold as a whole. */
export interface Item extends Box {
  /** When its first and its last words were written, among those of the page; pictures don't tell. */
  readonly first: number
  readonly last: number
  /** What words say. Others are boxes. */
  readonly text?: string
  /** A box with several lines. */
  readonly isHigh?: boolean
  readonly size: number
}

/** What stands beside each other, with free room above and below. */
export interface Band extends Box {
  readonly items: readonly Item[]
  /** When its first and its last words were written. */
  readonly first: number
  readonly last: number
}

export function bandsOf(items: readonly Item[]): Band[] {
  const bands: Item[][] = []
  let end = Number.NEGATIVE_INFINITY
  for (const item of items.toSorted((a, b) => a.top - b.top)) {
    if (item.top < end) bands.at(-1)?.push(item)
    else bands.push([item])
    end = Math.max(end, item.bottom)
  }
  return bands.map(bandOf)
}

/** What was put between others afterwards doesn't tell in which order these were written. */
function withoutLate(items: readonly Item[]): Item[] {
  const inOrder = items.toSorted((a, b) => a.first - b.first)
  const late = new Set<Item>()
  // How far those reach that were written before.
  let [count, leftmostEnd, rightmostStart] = [0, Number.POSITIVE_INFINITY, Number.NEGATIVE_INFINITY]
  for (const item of inOrder) {
    for (let next = inOrder[count]; next && next.first < item.first; next = inOrder[count]) {
      leftmostEnd = Math.min(leftmostEnd, next.right)
      rightmostStart = Math.max(rightmostStart, next.left)
      count++
    }
    if (rightmostStart > item.right && leftmostEnd < item.left) late.add(item)
  }
  return items.map((item) =>
    late.has(item) ? { ...item, first: Number.POSITIVE_INFINITY, last: Number.NEGATIVE_INFINITY } : item,
  )
}

function bandOf(all: readonly Item[]): Band {
  const items = withoutLate(all)
  return {
    ...boxAround(items),
    items,
    first: Math.min(...items.map(({ first }) => first)),
    last: Math.max(...items.map(({ last }) => last)),
  }
}

/** Room from top to bottom that nothing stands in. */
export interface Gutter {
  readonly from: number
  readonly to: number
}

/** Those that a band leaves, wider than a minimum; the outermost have no end. */
export function guttersOf({ items }: Band, least: number): Gutter[] {
  const gutters: Gutter[] = []
  let end = Number.NEGATIVE_INFINITY
  for (const { left, right, size } of items.toSorted((a, b) => a.left - b.left)) {
    // Boxes have room for their texts within them: they may touch each other, or share their border.
    const inset = size === 0 ? 0.6 * least : 0
    if (left + inset - end >= least) gutters.push({ from: end, to: left + inset })
    end = Math.max(end, right - inset)
  }
  return [...gutters, { from: end, to: Number.POSITIVE_INFINITY }]
}

export function commonGutters(some: readonly Gutter[], others: readonly Gutter[], least: number): Gutter[] {
  return some.flatMap((one) =>
    others.flatMap((other) => {
      const [from, to] = [Math.max(one.from, other.from), Math.min(one.to, other.to)]
      return to - from >= least ? [{ from, to }] : []
    }),
  )
}

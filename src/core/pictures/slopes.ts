import { channelsOf, type MarkedPicture } from './marked_picture'

/** How much each colour changes to the next pixel. */
export interface Slopes {
  readonly right: Float32Array
  readonly down: Float32Array
}

interface Grid {
  readonly width: number
  readonly height: number
  readonly open: Uint8Array
}

const cycles = 6

/**
 * Moves the marked colours so that they change from pixel to pixel as the slopes say, beginning at the pixels around the marks.
 * What was put together from pieces of unlike shades has no seams any more.
 */
export function followSlopes(picture: MarkedPicture, { right, down }: Slopes): void {
  const { width, height, colours, marked } = picture
  const channels = channelsOf(picture)
  const grid = { width, height, open: marked }
  const wanted = new Float32Array(marked.length)
  const moved = new Float32Array(marked.length)
  for (let channel = 0; channel < channels; channel++) {
    wanted.fill(0)
    moved.fill(0)
    const miss = (at: number, next: number, slope: number) => {
      const change = (colours[channels * next + channel] as number) - (colours[channels * at + channel] as number)
      const missed = slope - change
      wanted[at] = (wanted[at] as number) + missed
      wanted[next] = (wanted[next] as number) - missed
    }
    for (let at = 0; at < marked.length; at++) {
      const place = channels * at + channel
      if (at % width < width - 1 && (marked[at] || marked[at + 1])) miss(at, at + 1, right[place] as number)
      if (at + width < marked.length && (marked[at] || marked[at + width])) {
        miss(at, at + width, down[place] as number)
      }
    }
    for (let cycle = 0; cycle < cycles; cycle++) approach(grid, moved, wanted)
    for (let at = 0; at < marked.length; at++) {
      const place = channels * at + channel
      if (marked[at]) colours[place] = (colours[place] as number) + (moved[at] as number)
    }
  }
}

/** Brings the differences of each open place to its neighbours closer to the wanted sum. Half the size does the long ways. */
function approach(grid: Grid, values: Float32Array, wanted: Float32Array): void {
  relax(grid, values, wanted)
  const { width, open } = grid
  const half = halved(grid)
  if (half.open.includes(1)) {
    const placeIn = (at: number) => (Math.floor(at / width) >> 1) * half.width + ((at % width) >> 1)
    const missing = new Float32Array(open.length)
    const left = new Float32Array(half.open.length)
    for (let at = 0; at < open.length; at++) {
      if (!open[at]) continue
      missing[at] = (wanted[at] as number) - bend(grid, values, at)
      const to = placeIn(at)
      if (half.open[to]) left[to] = (left[to] as number) + (missing[at] as number)
    }
    const found = new Float32Array(left.length)
    approach(half, found, left)
    const way = doubled(half, found, grid)
    // As far along that way as it leads closer; a fixed length would go past it.
    let gained = 0
    let bent = 0
    for (let at = 0; at < open.length; at++) {
      if (!way[at]) continue
      gained += (way[at] as number) * (missing[at] as number)
      bent += (way[at] as number) * bend(grid, way, at)
    }
    const length = bent === 0 ? 0 : gained / bent
    for (let at = 0; at < open.length; at++) values[at] = (values[at] as number) + (way[at] as number) * length
  }
  relax(grid, values, wanted)
}

/** Half as large. A place is open if all of its four are: what is known stays so. */
function halved({ width, height, open }: Grid): Grid {
  const half = { width: Math.ceil(width / 2), height: Math.ceil(height / 2) }
  const smaller = new Uint8Array(half.width * half.height).fill(1)
  for (let at = 0; at < open.length; at++) {
    if (!open[at]) smaller[(Math.floor(at / width) >> 1) * half.width + ((at % width) >> 1)] = 0
  }
  return { ...half, open: smaller }
}

/** Twice as large, with what lies between the places of the small grid. */
function doubled(half: Grid, found: Float32Array, { width, open }: Grid): Float32Array {
  const within = (place: number, length: number) => Math.min(length - 1, Math.max(0, place))
  return Float32Array.from(open, (isOpen, at) => {
    if (!isOpen) return 0
    const [x, y] = [at % width, Math.floor(at / width)]
    const [column, row] = [x >> 1, (y >> 1) * half.width]
    const nextColumn = within(column + (x % 2 ? 1 : -1), half.width)
    const nextRow = within((y >> 1) + (y % 2 ? 1 : -1), half.height) * half.width
    const near = 3 * (found[row + column] as number) + (found[row + nextColumn] as number)
    const far = 3 * (found[nextRow + column] as number) + (found[nextRow + nextColumn] as number)
    return (3 * near + far) / 16
  })
}

function relax(grid: Grid, values: Float32Array, wanted: Float32Array): void {
  for (let round = 0; round < 2; round++) {
    for (let at = 0; at < values.length; at++) {
      if (!grid.open[at]) continue
      const { sum, count } = around(grid, values, at)
      if (count > 0) values[at] = (sum - (wanted[at] as number)) / count
    }
  }
}

/** The sum of a place's differences to its neighbours. */
function bend(grid: Grid, values: Float32Array, at: number): number {
  const { sum, count } = around(grid, values, at)
  return sum - count * (values[at] as number)
}

function around({ width }: Grid, values: Float32Array, at: number) {
  let sum = 0
  let count = 0
  const x = at % width
  if (x > 0) {
    sum += values[at - 1] as number
    count++
  }
  if (x < width - 1) {
    sum += values[at + 1] as number
    count++
  }
  if (at >= width) {
    sum += values[at - width] as number
    count++
  }
  if (at + width < values.length) {
    sum += values[at + width] as number
    count++
  }
  return { sum, count }
}

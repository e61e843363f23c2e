import type { Raster } from '@/core/pictures/raster'

const cell = 8
const paper = 245

/** Means or gains of the picture's cells, for one colour. */
interface Cells {
  readonly columns: number
  readonly rows: number
  readonly values: Float32Array
}

/** Takes shadows and uneven light away: the brightness around each place is pulled towards that of white paper. */
export function flattenIllumination(page: Raster): void {
  const gains = [0, 1, 2].map((channel) => gainsOf(blurred(meansOf(page, channel))))
  const { width, height, data } = page
  const columns = Math.ceil(width / cell)
  const across = placesOf(width, columns)
  const down = placesOf(height, Math.ceil(height / cell))
  const row = new Float32Array(columns)

  for (const [channel, { values }] of gains.entries()) {
    for (let y = 0; y < height; y++) {
      const upper = (down.cells[y] as number) * columns
      const lower = (down.next[y] as number) * columns
      const share = down.shares[y] as number
      for (let x = 0; x < columns; x++) {
        row[x] = (values[upper + x] as number) * (1 - share) + (values[lower + x] as number) * share
      }
      for (let x = 0, at = 4 * y * width + channel; x < width; x++, at += 4) {
        const part = across.shares[x] as number
        const gain =
          (row[across.cells[x] as number] as number) * (1 - part) + (row[across.next[x] as number] as number) * part
        data[at] = (data[at] as number) * gain
      }
    }
  }
}

/** Between which two cells' middles each pixel lies, and how near to the second. */
function placesOf(length: number, count: number) {
  const cells = new Int32Array(length)
  const next = new Int32Array(length)
  const shares = new Float32Array(length)
  for (let at = 0; at < length; at++) {
    const place = at / cell - 0.5
    const first = Math.max(0, Math.floor(place))
    cells[at] = first
    next[at] = Math.min(count - 1, first + 1)
    shares[at] = Math.min(1, Math.max(0, place - first))
  }
  return { cells, next, shares }
}

function meansOf({ width, height, data }: Raster, channel: number): Cells {
  const columns = Math.ceil(width / cell)
  const rows = Math.ceil(height / cell)
  const values = new Float32Array(columns * rows)
  const sums = new Float64Array(columns)
  for (let row = 0; row < rows; row++) {
    const last = Math.min(height, (row + 1) * cell)
    sums.fill(0)
    for (let y = row * cell; y < last; y++) {
      for (let x = 0, at = 4 * y * width + channel; x < width; x++, at += 4) {
        sums[x >> 3] = (sums[x >> 3] as number) + (data[at] as number)
      }
    }
    for (let column = 0; column < columns; column++) {
      const pixels = (Math.min(width, (column + 1) * cell) - column * cell) * (last - row * cell)
      values[row * columns + column] = (sums[column] as number) / pixels
    }
  }
  return { columns, rows, values }
}

function blurred({ columns, rows, values }: Cells): Cells {
  const reach = Math.max(1, Math.floor(Math.min(columns, rows) / 6))
  const result = new Float32Array(values)
  for (let row = 0; row < rows; row++) blurLine(result, row * columns, 1, columns, reach)
  for (let column = 0; column < columns; column++) blurLine(result, column, columns, rows, reach)
  return { columns, rows, values: result }
}

/** Each value becomes the mean of those within reach on its line. */
function blurLine(values: Float32Array, start: number, step: number, length: number, reach: number): void {
  const sums = new Float64Array(length + 1)
  for (let at = 0; at < length; at++) sums[at + 1] = (sums[at] as number) + (values[start + at * step] as number)
  for (let at = 0; at < length; at++) {
    const from = Math.max(0, at - reach)
    const to = Math.min(length, at + reach + 1)
    values[start + at * step] = ((sums[to] as number) - (sums[from] as number)) / (to - from)
  }
}

/** Dark places are brightened at most three times: below that there is only noise. */
function gainsOf(means: Cells): Cells {
  return { ...means, values: means.values.map((mean) => Math.min(3, Math.max(0.6, paper / Math.max(mean, 26)))) }
}

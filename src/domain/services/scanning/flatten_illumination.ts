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
  const [reds, greens, blues] = meansOf(page).map((means) => gainsOf(blurred(means)).values) as Colours
  const { width, height, data } = page
  const columns = Math.ceil(width / cell)
  const rows = Math.ceil(height / cell)
  const [red, green, blue] = [0, 1, 2].map(() => new Float32Array(columns)) as Colours

  for (let y = 0, at = 0; y < height; y++) {
    const place = Math.max(0, y / cell - 0.5)
    const upper = Math.floor(place)
    const lower = Math.min(rows - 1, upper + 1)
    for (let x = 0; x < columns; x++) {
      red[x] = between(reds, upper * columns + x, lower * columns + x, place - upper)
      green[x] = between(greens, upper * columns + x, lower * columns + x, place - upper)
      blue[x] = between(blues, upper * columns + x, lower * columns + x, place - upper)
    }
    // From the middle of one cell to that of the next the gains grow evenly.
    for (let column = -1, x = 0; column < columns; column++) {
      const here = Math.max(0, column)
      const next = Math.min(columns - 1, column + 1)
      let redGain = red[here] as number
      let greenGain = green[here] as number
      let blueGain = blue[here] as number
      const redStep = ((red[next] as number) - redGain) / cell
      const greenStep = ((green[next] as number) - greenGain) / cell
      const blueStep = ((blue[next] as number) - blueGain) / cell
      for (const end = Math.min(width, (column + 1.5) * cell); x < end; x++, at += 4) {
        data[at] = (data[at] as number) * redGain
        data[at + 1] = (data[at + 1] as number) * greenGain
        data[at + 2] = (data[at + 2] as number) * blueGain
        redGain += redStep
        greenGain += greenStep
        blueGain += blueStep
      }
    }
  }
}

type Colours = [red: Float32Array, green: Float32Array, blue: Float32Array]

function between(values: Float32Array, one: number, other: number, share: number): number {
  return (values[one] as number) * (1 - share) + (values[other] as number) * share
}

/** Of red, green and blue. */
function meansOf({ width, height, data }: Raster): Cells[] {
  const columns = Math.ceil(width / cell)
  const rows = Math.ceil(height / cell)
  const [reds, greens, blues] = [0, 1, 2].map(() => new Float32Array(columns * rows)) as Colours
  for (let row = 0, place = 0; row < rows; row++) {
    const last = Math.min(height, (row + 1) * cell)
    for (let column = 0; column < columns; column++, place++) {
      const end = Math.min(width, (column + 1) * cell)
      let red = 0
      let green = 0
      let blue = 0
      for (let y = row * cell; y < last; y++) {
        for (let at = 4 * (y * width + column * cell), stop = 4 * (y * width + end); at < stop; at += 4) {
          red += data[at] as number
          green += data[at + 1] as number
          blue += data[at + 2] as number
        }
      }
      const pixels = (end - column * cell) * (last - row * cell)
      reds[place] = red / pixels
      greens[place] = green / pixels
      blues[place] = blue / pixels
    }
  }
  return [reds, greens, blues].map((values) => ({ columns, rows, values }))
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

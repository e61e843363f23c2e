import { expect, test } from 'vitest'
import { type Box, crop, newRaster } from '@/core/pictures/raster'
import type { Point, Quad } from './projection'
import { renderScan } from './render_scan'
import { shapeOfSheet } from './sheet_shape'

const photo = { width: 800, height: 600 }

interface View {
  /** Leaning back and aside, and turned on the table. */
  readonly back: number
  readonly aside: number
  readonly turned: number
  /** In long sides of the photo. */
  readonly focalLength: number
}

/** Where a camera sees the places of a sheet, from 0 to 1 across and down. */
function seen(height: number, { back, aside, turned, focalLength }: View) {
  const focus = focalLength * photo.width
  const away = (focus * Math.max(1, height)) / 300
  return (across: number, down: number): Point => {
    const [right, low] = [across - 0.5, (down - 0.5) * height]
    const x = right * Math.cos(turned) - low * Math.sin(turned)
    const y = right * Math.sin(turned) + low * Math.cos(turned)
    const depth = away + y * Math.sin(back) * Math.cos(aside) - x * Math.sin(aside)
    return {
      x: photo.width / 2 + (focus * (x * Math.cos(aside) + y * Math.sin(back) * Math.sin(aside))) / depth,
      y: photo.height / 2 + (focus * y * Math.cos(back)) / depth,
    }
  }
}

const cornersBy = (place: ReturnType<typeof seen>): Quad => [place(0, 0), place(1, 0), place(1, 1), place(0, 1)]

const degree = Math.PI / 180
const tilts = [-40, -22, 0, 10, 32].map((tilt) => tilt * degree)
const views = tilts.flatMap((back) =>
  tilts.flatMap((aside) =>
    [0, 12 * degree].flatMap((turned) => [0.6, 0.75, 1.5].map((focalLength) => ({ back, aside, turned, focalLength }))),
  ),
)

test.each([
  ['A4', Math.SQRT2],
  ['A4 lying', Math.SQRT1_2],
  ['Letter', 11 / 8.5, 'noted'],
  ['a receipt', 2.5, 'noted'],
  ['a card', 0.63, 'noted'],
])('%s keeps its shape, however it leans', (_, height, isNoted?) => {
  for (const view of views) {
    const found = shapeOfSheet(cornersBy(seen(height, view)), photo, isNoted ? view.focalLength : undefined)
    expect(Math.abs(found / height - 1), JSON.stringify(view)).toBeLessThan(0.02)
  }
})

test('lines that are evenly spaced on the sheet are so on the page', () => {
  const place = seen(Math.SQRT2, { back: 32 * degree, aside: 10 * degree, turned: 0, focalLength: 0.75 })
  const picture = newRaster(photo.width, photo.height)
  const lines = [0.1, 0.3, 0.5, 0.7, 0.9]
  for (const line of lines) {
    const { x, y } = place(0.5, line)
    const at = 4 * (Math.round(y) * photo.width + Math.round(x))
    picture.data.fill(255, at - 20, at + 20)
  }
  const quad = cornersBy(place).map(({ x, y }) => ({ x: x / 799, y: y / 599 })) as unknown as Quad
  const readable = { ...photo, read: (part: Box) => crop(picture, part) }
  const { data, width, height } = renderScan(readable, { quad, filter: 'original', maxSide: 2200 })
  const column = Array.from({ length: height }, (_, row) => data[4 * (row * width + (width >> 1))] ?? 0)
  for (const line of lines) {
    const near = column.slice(Math.round((line - 0.05) * height), Math.round((line + 0.05) * height))
    expect(Math.abs(near.indexOf(Math.max(...near)) / height - 0.05)).toBeLessThan(0.01)
  }
})

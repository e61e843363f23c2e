import { expect, test } from 'vitest'
import { type Box, crop, newRaster, type Raster } from '@/core/pictures/raster'
import { detectPaper } from './detect_paper'
import { renderScan } from './render_scan'
import { binarize, stretchToGray } from './scan_filters'
import { areaOf, distance, fullFrame, isValid, replacePoint, type ScanQuad, sideOf } from './scan_quad'

type Paint = (x: number, y: number) => number | readonly [number, number, number]

function painted(width: number, height: number, paint: Paint): Raster {
  const picture = newRaster(width, height)
  for (let pixel = 0; pixel < width * height; pixel++) {
    const colour = paint(pixel % width, Math.floor(pixel / width))
    picture.data.set([...(typeof colour === 'number' ? [colour, colour, colour] : colour), 255], 4 * pixel)
  }
  return picture
}

const sheet: ScanQuad = [
  { x: 0.31, y: 0.09 },
  { x: 0.74, y: 0.14 },
  { x: 0.76, y: 0.93 },
  { x: 0.2, y: 0.87 },
]

/** A lit sheet askew on a grained table, with lines of text. */
const photoIn = (lightAt: (x: number) => number, headingTo = 0) =>
  painted(1000, 750, (x, y) => {
    const point = { x: x / 999, y: y / 749 }
    const edges = sheet.map((corner, at) => [corner, sheet[(at + 1) % 4] ?? corner] as const)
    const light = lightAt(point.x)
    if (edges.some((edge) => sideOf(edge, point) < 0)) return (70 + ((x * 7 + y * 13) % 30)) * light
    if (point.y < headingTo) return 30 * light
    return (y % 24 < 4 && x % 9 < 5 && point.x > 0.35 && point.x < 0.68 ? 40 : 235) * light
  })
const photo = photoIn((x) => 1 - 0.3 * x)

const readable = (picture: Raster) => ({ ...picture, read: (part: Box) => crop(picture, part) })

const greysOf = ({ data }: Raster) => data.filter((_, at) => at % 4 === 0)

test.each([
  ['lies askew', photo],
  ['is half in the shade', photoIn((x) => (x < 0.5 ? 1 : 0.45))],
  ['has a dark heading', photoIn(() => 0.8, 0.2)],
])('the corners sit on a sheet that %s', (_, picture) => {
  const { quad } = detectPaper(picture)
  for (const [at, corner] of quad.entries()) expect(distance(corner, sheet[at] ?? corner)).toBeLessThan(0.01)
})

test('no rim of the table is left beside a page', () => {
  for (const slope of [0, 0.02, 0.05, 0.08]) {
    const picture = painted(1500, 2000, (x, y) => {
      const [right, down] = [x - 200 - slope * y, y - 250 + slope * x]
      return right > 0 && right < 1000 && down > 0 && down < 1450 ? 235 : 80 + ((x * 7 + y * 13) % 30)
    })
    const { quad } = detectPaper(picture)
    const page = renderScan(readable(picture), { quad, filter: 'original', maxSide: 2200 })
    const dark = greysOf(page).filter((grey) => grey < 150).length
    expect(dark / (page.width + page.height), `slope ${slope}`).toBeLessThan(0.02)
  }
})

test('a sheet that the photo cuts off ends where the photo does', () => {
  const cut = painted(600, 450, (x, y) => {
    const [right, down] = [x - 150 + (y - 80) / 10, y - 80 - (x - 150) / 10]
    return right > 0 && right < 280 && down > 0 ? 230 : 80 + 25 * Math.sin(x / 3 + y / 7) * Math.sin(x / 5 - y / 3)
  })
  const corners = detectPaper(cut).quad.map(({ x, y }) => [Math.round(60 * x), Math.round(45 * y)])
  expect(corners).toEqual([
    [15, 8],
    [43, 11],
    [39, 45],
    [11, 45],
  ])
})

test('a sheet that is clearly seen is called found', () => {
  expect(detectPaper(photo).message).toBe('已自动识别纸张边界，四角可拖动微调')
})

test('bright planks are taken for no sheet', () => {
  const planks = painted(600, 450, (x, y) => (y % 90 < 4 ? 90 : 205 + ((x * 7 + y * 13) % 20)))
  expect(detectPaper(planks).message).not.toContain('已自动识别')
})

test.each([
  ['one colour', painted(300, 300, () => 200), '照片里的纸张边界不明显'],
  ['a tiny photo', painted(63, 300, (x) => 5 * x), '没有找到明显的纸张边界'],
  ['specks', painted(400, 400, (x, y) => ((x * 7 + y * 13) % 5 === 0 ? 255 : 0)), '没有找到明显的纸张边界'],
])('without a sheet the whole photo is proposed: %s', (_, picture, message) => {
  expect(detectPaper(picture)).toEqual({
    isWhole: true,
    quad: fullFrame(0.02),
    message: expect.stringContaining(message),
  })
})

test('crossed, folded and tiny corners are refused, either way round is fine', () => {
  const [topLeft, topRight, bottomRight, bottomLeft] = fullFrame()
  expect(isValid([topLeft, topRight, bottomRight, bottomLeft])).toBe(true)
  expect(isValid([topLeft, bottomLeft, bottomRight, topRight])).toBe(true)
  expect(isValid([topLeft, bottomRight, topRight, bottomLeft])).toBe(false)
  expect(isValid(replacePoint(fullFrame(), 0, { x: 0.9, y: 0.9 }))).toBe(false)
  expect(isValid(fullFrame(0.45))).toBe(false)
  expect(areaOf(fullFrame(-1))).toBe(1)
  expect(replacePoint(fullFrame(), 7, { x: 1.2, y: -0.1 })[3]).toEqual({ x: 1, y: 0 })
})

test.each([
  [1000, 800, 959, 767],
  [4000, 3000, 2200, 1650],
])('a photo of %i × %i gives a page of %i × %i', (width, height, ...size) => {
  const page = renderScan(readable(newRaster(width, height)), { quad: fullFrame(), filter: 'original', maxSide: 2200 })
  expect([page.width, page.height]).toEqual(size)
})

test('corners that enclose too little get their sentence', () => {
  const options = { filter: 'original', maxSide: 2200 } as const
  const point = { x: 0.5, y: 0.5 }
  expect(() => renderScan(readable(photo), { ...options, quad: [point, point, point, point] })).toThrow('纸张四角无效')
  for (const small of [newRaster(100, 20), newRaster(1, 1)]) {
    expect(() => renderScan(readable(small), { ...options, quad: fullFrame() })).toThrow('纸张区域太小了')
  }
})

test('every filter gives white paper and dark ink, also in the shade', () => {
  for (const filter of ['enhancedColor', 'grayscale', 'blackWhite'] as const) {
    const page = renderScan(readable(photo), { quad: sheet, filter, maxSide: 2200 })
    const { width, height } = page
    const greys = greysOf(page)
    const margin = [0.08, 0.92].map((x) => greys[Math.round(height * 0.5) * width + Math.round(width * x)])
    for (const grey of margin) expect(grey).toBeGreaterThan(225)
    const dark = greys.filter((grey) => grey < 100).length / greys.length
    expect(dark).toBeGreaterThan(0.02)
    expect(dark).toBeLessThan(0.12)
    if (filter === 'blackWhite') expect(new Set(greys)).toEqual(new Set([0, 255]))
  }
})

test('a nearly empty sheet stays white', () => {
  const empty = painted(200, 200, (x, y) => 236 + ((x * 31 + y * 17) % 9))
  const page = renderScan(readable(empty), { quad: fullFrame(0), filter: 'blackWhite', maxSide: 2200 })
  expect(new Set(greysOf(page))).toEqual(new Set([255]))
})

test('grey is stretched over its whole range, and what is as dark as the threshold is ink', () => {
  const page = painted(510, 10, (x) => 100 + (x % 51))
  stretchToGray(page)
  expect([0, 10, 25, 50].map((x) => greysOf(page)[x])).toEqual([0, 51, 128, 255])
  const halves = painted(10, 10, (x) => (x < 5 ? 60 : 200))
  binarize(halves)
  expect([...greysOf(halves).slice(0, 10)]).toEqual([0, 0, 0, 0, 0, 255, 255, 255, 255, 255])
})

import { expect, test } from 'vitest'
import { newRaster } from '@/core/pictures/raster'
import { gradient, noise, solid } from './drawn_images'
import { extractPalette } from './palette'
import * as SvgPreviewTools from './svg_preview_tools'

test('a gradient runs as in CSS', () => {
  const at = (angle: number, x: number, y: number) => gradient('#000', '#fff', angle).data[3 * (1920 * y + x)]
  expect([at(0, 5, 0), at(0, 5, 540), at(0, 5, 541), at(0, 5, 1079)]).toEqual([255, 128, 127, 0])
  expect([at(90, 0, 9), at(90, 960, 9), at(90, 1919, 9)]).toEqual([0, 128, 255])
  expect([at(135, 0, 0), at(135, 960, 540), at(135, 1919, 1079)]).toEqual([0, 128, 255])
})

test('noise repeats with its seed, and sizes have their limits', () => {
  const grain = { color: '#243447', width: 64, height: 32, seed: 16, intensity: 0.25 }
  expect(noise(grain).data).toEqual(noise(grain).data)
  expect(noise(grain).data).not.toEqual(noise({ ...grain, seed: 17 }).data)
  expect(new Set(noise({ ...grain, intensity: 0 }).data)).toEqual(new Set([0x24, 0x34, 0x47]))
  expect(() => noise({ ...grain, color: '#2434' })).toThrow('颜色应为 6 位 HEX')
  expect(() => noise({ ...grain, width: 7 })).toThrow('纹理尺寸或强度无效')
  expect([...solid(5, 3, 'abc').data.slice(-3)]).toEqual([0xaa, 0xbb, 0xcc])
  expect(() => solid(4096, 4000, '#fff')).toThrow('图片最大支持 4096 × 4096，且总像素不超过 1600 万')
  expect(() => solid(0, 1, '#fff')).toThrow('图片宽高必须大于 0')
})

test('a palette holds colours that differ, the largest first, and nothing transparent', () => {
  const picture = newRaster(10, 10)
  for (let at = 0; at < 100; at++) {
    const colour =
      at < 50 ? [200, 30, 30, 255] : at < 80 ? [30, 30, 200, 255] : at < 90 ? [205, 36, 36, 255] : [0, 255, 0, 31]
    picture.data.set(colour, 4 * at)
  }
  expect(extractPalette(picture, 6)).toEqual([
    { rgb: [200, 30, 30], population: 60 },
    { rgb: [30, 30, 200], population: 30 },
  ])
  expect(() => extractPalette(newRaster(3, 3), 6)).toThrow('图片中没有可提取的不透明颜色')
})

test('a plain ground keeps its very colour beside the soft edges of what stands on it', () => {
  const page = newRaster(10, 10)
  for (let at = 0; at < 100; at++) page.data.set(at % 4 ? [255, 255, 255, 255] : [243, 243, 243, 255], 4 * at)
  expect(extractPalette(page, 2)).toEqual([{ rgb: [255, 255, 255], population: 100 }])
})

test('a colour of many shades comes before a rarer one of a single shade', () => {
  const sky = newRaster(100, 10)
  for (let at = 0; at < 1000; at++) {
    const shade = at % 100
    sky.data.set(shade < 90 ? [90 + shade / 3, 140 + shade / 3, 200 + shade / 3, 255] : [40, 30, 20, 255], 4 * at)
  }
  const [first, second] = extractPalette(sky, 2)
  expect(first?.rgb[2]).toBeGreaterThan(200)
  expect([first?.population, second]).toEqual([900, { rgb: [40, 30, 20], population: 100 }])
})

/** Each pattern draws ten times the one before it. */
function tenfold(reference: (id: string) => string): string {
  const ids = ['a', 'b', 'c', 'd', 'e', 'f', 'g']
  const patterns = ids.map((id, at) => `<pattern id="${id}">${reference(ids[at - 1] ?? '').repeat(10)}</pattern>`)
  return `<svg><style>${ids.map((id) => `.${id} { fill: url(#${id}) }`)}</style>${patterns.join('')}</svg>`
}

test.each([
  ['', '请输入 SVG 源代码'],
  ['<html/>', '根节点必须是 <svg>'],
  ['<svg><g><SCRIPT/></g></svg>', '不支持 <script> 节点'],
  ['<svg><g onLoad="x"/></svg>', '不支持 SVG 事件属性'],
  ['<svg xmlns:xlink="x"><image xlink:href=" HTTPS://a/b"/></svg>', '不支持引用外部网络资源'],
  ['<svg><g></svg>', 'SVG XML 格式错误：'],
  ['<svg width="wide"/>', '不是有效的数字'],
  [tenfold((id) => `<use href="#${id}"/>`), '重复引用的图形过多'],
  [tenfold((id) => `<rect style="fill: url('#${id}')"/>`), '重复引用的图形过多'],
  [tenfold((id) => `<rect class="${id}"/>`), '重复引用的图形过多'],
])('%s: %s', (source, message) => {
  expect(() => SvgPreviewTools.validate(source)).toThrow(message)
})

test('an SVG is drawn at its own size', () => {
  const info = SvgPreviewTools.validate('<?xml version="1.0"?><svg viewBox="0 0 640 360"><use href="#a"/></svg>')
  expect(SvgPreviewTools.withOwnSize(info)).toBe(
    '<?xml version="1.0"?><svg width="640" height="360" xmlns="http://www.w3.org/2000/svg" viewBox="0 0 640 360"><use href="#a"/></svg>',
  )
  expect(SvgPreviewTools.validate('<svg width="200px" height="3in"/>')).toMatchObject({ width: 200, height: 288 })
  const wide = SvgPreviewTools.validate('<svg xmlns="x" width="100%" stroke-width="2" height="1em" viewBox="0 0 4 3"/>')
  expect(SvgPreviewTools.withOwnSize(wide)).toBe(
    '<svg width="4" height="3" xmlns="x" stroke-width="2" viewBox="0 0 4 3"/>',
  )
  const oneSide = SvgPreviewTools.validate('<svg xmlns="x" height="60" viewBox="0 0 4 3"/>')
  expect(SvgPreviewTools.withOwnSize(oneSide)).toBe('<svg width="80" xmlns="x" height="60" viewBox="0 0 4 3"/>')
})

test('an SVG copied from a page is a picture of its own, whatever else is typed stays', () => {
  const copied = '<svg width="4" height="3"><use xlink:href="#a"/></svg>'
  const names = 'xmlns="http://www.w3.org/2000/svg" xmlns:xlink="http://www.w3.org/1999/xlink"'
  const file = `<?xml version="1.0"?>${copied.replace('<svg', `<svg ${names}`)}`
  expect(SvgPreviewTools.withOwnSize(SvgPreviewTools.validate(`\n<?xml version="1.0"?>${copied}`))).toBe(file)
  for (const typed of [file, '\n<p/>', '<svg><g>']) expect(SvgPreviewTools.asFile(typed)).toBe(typed)
})

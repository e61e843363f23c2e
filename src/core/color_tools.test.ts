import { expect, test } from 'vitest'
import * as ColorTools from './color_tools'

test.each([
  [' #abc ', '#AABBCC', 'hsl(210, 25%, 73%)'],
  ['12#3456', '#123456', 'hsl(210, 65%, 20%)'],
  ['FF6B35', '#FF6B35', 'hsl(16, 100%, 60%)'],
  ['rgb(255, 107, 53)', '#FF6B35', 'hsl(16, 100%, 60%)'],
  ['HSL(16°, 100%, 60%)', '#FF6933', 'hsl(16, 100%, 60%)'],
  ['＃ＦＦ６Ｂ３５', '#FF6B35', 'hsl(16, 100%, 60%)'],
  ['RGB（255，107，53）', '#FF6B35', 'hsl(16, 100%, 60%)'],
  ['255，107, 53', '#FF6B35', 'hsl(16, 100%, 60%)'],
  ['rgba(255, 107, 53, 1)', '#FF6B35', 'hsl(16, 100%, 60%)'],
  ['hsl(16.04deg 100% 60.4%)', '#FF6B35', 'hsl(16, 100%, 60%)'],
  ['#808080', '#808080', 'hsl(0, 0%, 50%)'],
])('%s is %s and %s', (text, hex, hsl) => {
  const color = ColorTools.parseHex(text)
  expect([ColorTools.hex(color), ColorTools.hsl(color)]).toEqual([hex, hsl])
  expect(ColorTools.fromHsl(ColorTools.toHsl(color))).toEqual(color)
})

test.each([
  ['#8A2BE2', 271.1, 0.81, 0.886],
  ['#FFB6C1', 351, 0.286, 1],
  ['#00C853', 144.9, 1, 0.784],
  ['#FFFFFF', 0, 0, 1],
  ['#000000', 0, 0, 0],
])('%s has the hue %d, the saturation %d and the value %d', (text, hue, saturation, value) => {
  const color = ColorTools.parseHex(text)
  const hsv = ColorTools.toHsv(color)
  expect([hsv.hue, hsv.saturation, hsv.value]).toEqual([
    expect.closeTo(hue, 1),
    expect.closeTo(saturation, 2),
    expect.closeTo(value, 2),
  ])
  expect(ColorTools.fromHsv(hsv)).toEqual(color)
})

test.each(['', '#', '#12345', '#FF6B35AA', '##ABC', 'FF 6B 35', '#GGG', 'rgba(0, 0, 0, 0.5)'])(
  '"%s" is no colour',
  (text) => {
    expect(() => ColorTools.parseHex(text)).toThrow('请输入 3 位或 6 位 HEX 颜色值')
  },
)

test.each([
  ['analogous', '#2FED9C #2FDFED #2F80ED #3D2FED #9C2FED'],
  ['complementary', '#0F54B1 #2F80ED #96B6E2 #ED9C2F #E7BE87'],
  ['triadic', '#80ED2F #2FED9C #2F80ED #9C2FED #ED2F80'],
  ['monochromatic', '#082D5E #0E4EA4 #1470EB #5B9BF1 #A1C6F7'],
] as const)('%s', (harmony, colours) => {
  expect(ColorTools.palette([47, 128, 237], harmony).map(ColorTools.hex).join(' ')).toBe(colours)
})

test('the lightness that eyes see', () => {
  expect([ColorTools.relativeLuminance([0, 0, 0]), ColorTools.relativeLuminance([255, 255, 255])]).toEqual([0, 1])
  expect(ColorTools.relativeLuminance([255, 107, 53])).toBeCloseTo(0.3203, 4)
})

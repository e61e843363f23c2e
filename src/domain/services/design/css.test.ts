import { expect, test } from 'vitest'
import { contrast, contrastJson, contrastText } from './contrast'
import * as Css from './css'

const neutral = { brightness: 100, contrast: 100, saturation: 100, grayscale: 0, sepia: 0, hue: 0, blur: 0 }
const shadow = { x: 0, y: 8, blur: 24, spread: 0, color: '#1677FF', inset: false, opacity: 0.18 }

test.each([
  [
    Css.cssFilter(neutral),
    'filter: brightness(100%) contrast(100%) saturate(100%) grayscale(0%) sepia(0%) hue-rotate(0deg) blur(0.0px);',
  ],
  [Css.borderRadiusCss([24, 8, 24, 0]), 'border-radius: 24px 8px 24px 0px;'],
  [Css.boxShadowCss(shadow), 'box-shadow: 0px 8px 24px 0px rgba(22, 119, 255, 0.18);'],
  [
    Css.boxShadowCss({ ...shadow, x: -12, inset: true, opacity: 1.5 }),
    'box-shadow: inset -12px 8px 24px 0px rgba(22, 119, 255, 1.00);',
  ],
  [Css.linearGradientCss('#1677ff', '#fff', 359.6), 'linear-gradient(360deg, #1677FF 0%, #FFFFFF 100%)'],
  [Css.textShadow({ color: 'red', layers: 2, blur: 4, x: 2, y: 3 }), '2.0px 3.0px 4.0px red,\n  4.0px 6.0px 6.0px red'],
  [
    Css.transform({ rotation: 16, scale: 1.25, x: 8, y: 8 }),
    'translate(8.0px, 8.0px) rotate(16.0deg) scale(1.25, 1.25) skew(0.0deg, 0.0deg)',
  ],
  [
    Css.clipPath([
      [50, 8],
      [92, 50],
      [50, 84],
      [1.25, 50],
    ]),
    'polygon(50.0% 8.0%, 92.0% 50.0%, 50.0% 84.0%, 1.3% 50.0%)',
  ],
  [
    Css.animationCss(...Css.animationSteps(37.5, 8, 1.25), 1.6),
    '@keyframes tessel-motion {\n  from { transform: translateY(37.5px) scale(1.25); }\n' +
      '  to { transform: translateY(8.0px) scale(1); }\n}\n\nanimation: tessel-motion 1.60s ease-in-out 1;',
  ],
  [Css.typeScaleCss(Css.typeScale(8, 1.25)).split('\n')[5], '--font-size-5: 15.63px;'],
  [Css.spacingCss(Css.spacingScale(8, 8, 1.25)).split('\n')[3], '--space-3: 15.6px;'],
])('%s', (css, expected) => {
  expect(css).toBe(expected)
})

test.each([
  ['--space-0: 8px;\n--space-1: 10px;', ':root {\n  --space-0: 8px;\n  --space-1: 10px;\n}\n'],
  ['@keyframes a {\n}\n\nanimation: a 1s;', '@keyframes a {\n}\n\n.element {\n  animation: a 1s;\n}\n'],
])('%j is saved with a rule around it', (css, file) => expect(Css.styleSheet(css)).toBe(file))

test('what gives no CSS says why', () => {
  expect(() => Css.borderRadiusCss([1, 2, 3])).toThrow('四个圆角值必须在 0 到 9999 之间')
  expect(() =>
    Css.clipPath([
      [0, 0],
      [1, 1],
    ]),
  ).toThrow('多边形至少需要 3 个节点')
  expect(() => Css.animationCss('', '', 0)).toThrow('动画参数无效')
  expect(() => Css.typeScale(0, 2)).toThrow('基准字号需大于 0，比例需大于 1')
  expect(() => Css.spacingScale(8, 21, 2)).toThrow('间距参数无效')
})

test('contrast by the guidelines', () => {
  expect(contrast('#000', '#fff').ratio).toBeCloseTo(21, 10)
  const levelsOf = (color: string) => Object.values(contrast(color, '#fff')).filter((passes) => passes === true).length
  const justBesideLimits = ['#595959', '#5a5a5a', '#767676', '#777777', '#949494', '#959595']
  expect(justBesideLimits.map(levelsOf)).toEqual([4, 3, 3, 1, 1, 0])
  expect(contrastText('#1677FF', '#fff')).toBe(
    '#1677FF / #FFF\n对比度 4.10:1\n普通文本 AA 未通过，AAA 未通过\n大号文本 AA 通过，AAA 未通过',
  )
  expect(contrastText('#0080AA', '#fff')).toContain('4.49:1\n普通文本 AA 未通过')
  expect(contrastJson('#000', '#fff')).toContain('"ratio": 21.0,\n  "normalText": {\n    "AA": true,')
})

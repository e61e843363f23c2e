import { expect, test } from 'vitest'
import { adjusted, cssOf, firstLight, lightOf } from './fill_light'

test('a light that was dark or grey gets its colour back', () => {
  const pink = lightOf('#FFB6C1')
  const { saturation } = pink
  const dark = adjusted(pink, { value: 0 })
  expect(cssOf(dark)).toBe('#000000')
  expect(cssOf(adjusted(dark, { value: 1 }))).toBe('#FFB6C1')
  const grey = adjusted(pink, { saturation: 0 })
  expect(cssOf(grey)).toBe('#FFFFFF')
  expect(cssOf(adjusted(grey, { saturation }))).toBe('#FFB6C1')
})

test('white becomes reddish, and the first move of a new page softens its violet', () => {
  expect(cssOf(adjusted(lightOf('#FFFFFF'), { saturation: 0.2 }))).toBe('#FFCCCC')
  const first = firstLight('#8A2BE2')
  expect(cssOf(first)).toBe('#8A2BE2')
  expect(cssOf(adjusted(first, { value: 0.99 }))).toBe('#C07EFC')
})

import { expect, test } from 'vitest'
import { withNumbersOnBalls } from './numbers_on_balls'

test('the small number on a ball before a text is that of a list', () => {
  const at = (text: string, x: number, size: number) => ({ text, x, y: 100, width: 4, size, font: '' })
  const ball = (left: number) => ({ left, top: 93, right: left + 9, bottom: 102 })
  const words = [at('2', 12, 6), at('通过实验', 25, 11), at('3', 52, 6), at('m', 95, 11)]
  expect(withNumbersOnBalls(words, [ball(10), ball(50)]).map(({ text }) => text)).toEqual(['②', '通过实验', '3', 'm'])
})

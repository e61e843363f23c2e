import { expect, test } from 'vitest'
import { hasChart } from './charts'

test('bars and slanted lines are a chart, a round frame with a text is none', () => {
  const box = (left: number, colour = '0000ff') => ({ left, top: 10, right: left + 45, bottom: 60, colour })
  const word = (text: string) => ({ text, x: 5, y: 40, width: 10 * text.length, size: 10, font: '' })
  const bars = [box(0), box(50), box(100)]
  expect(hasChart({ rules: [], grounds: bars, others: [], rounded: [] }, [], [])).toBe(true)
  expect(hasChart({ rules: [], grounds: bars, others: [], rounded: [] }, [box(0), box(50)], [])).toBe(false)
  expect(hasChart({ rules: [], grounds: [], others: [box(0)], rounded: [] }, [], [word('A')])).toBe(true)
  expect(hasChart({ rules: [], grounds: [], others: [box(0)], rounded: [] }, [], [word('下一步')])).toBe(false)
})

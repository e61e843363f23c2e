import { expect, test } from 'vitest'
import { withSpreadLabels } from './spread_labels'

test.each([
  ['账', '号：3301', 20, ['账　　号：3301']],
  ['【成', '份】金银花', 20, ['【成　　份】金银花']],
  ['地', '址\u3000南坪东路', 20, ['地　　址　南坪东路']],
  ['甲', '乙', 20, ['甲', '乙']],
  ['张三', '号：3301', 20, ['张三', '号：3301']],
  ['账', '号：3301', 80, ['账', '号：3301']],
])('"%s" before "%s"', (label, rest, gap, texts) => {
  const place = { y: 100, size: 10, font: '' }
  const words = [
    { text: label, x: 50, width: 10 * label.length, ...place },
    { text: ' ', x: 50 + 10 * label.length, width: gap, ...place },
    { text: rest, x: 50 + 10 * label.length + gap, width: 60, ...place },
  ]
  expect(withSpreadLabels(words).flatMap(({ text }) => text.trim() || [])).toEqual(texts)
})

test.each([
  ['重庆市南岸区', 100, '地　　址'],
  ['重庆市南岸区', 90, '地'],
  ['19', 100, '地'],
])('a bold label before "%s" at %d', (rest, x, label) => {
  const place = { y: 100, size: 10, width: 10, font: 'Bold' }
  const texts = [
    { text: '地', x: 50, ...place },
    { text: '址', x: 80, ...place },
  ]
  expect(withSpreadLabels([...texts, { ...place, text: rest, x, font: '' }])[0]?.text).toBe(label)
})

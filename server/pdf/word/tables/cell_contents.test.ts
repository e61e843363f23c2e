import { expect, it } from 'vitest'
import type { Words } from '../words'
import { contentOf, flushColumnsOf, withParagraphs } from './cell_contents'

const cell = { column: 0, row: 0, columns: 1, rows: 1, isOpen: false, left: 0, right: 120, top: 0, bottom: 200 }
const line = (text: string, y: number, font = 'Times'): Words => ({ text, x: 2, y, width: 110, size: 10, font })

it.each([
  ['a text that was wrapped is one', [line('notes with several', 20), line('paragraphs', 32)], 1],
  ['its first line may begin further in', [{ ...line('遵守制', 20), x: 22, width: 90 }, line('度，按时到岗', 32)], 1],
  ['what stands further below is another', [line('for notes', 20), line('all', 32), line('contents', 80)], 2],
  ['what stands at the bottom of a high cell is another', [line('物品', 20), line('签收人', 180)], 2],
  [
    'a label that is spread to the width above it is another',
    [line('志愿服务', 20), { ...line('经', 32), width: 10 }, { ...line('历', 32), x: 102, width: 10 }],
    2,
  ],
  ['each line of a program is its own', [line('begin{poem}', 20, 'CMTT10'), line('end{poem}', 32, 'CMTT10')], 2],
  ['a day of the week is', [line('7 月 20 日', 20), { ...line('周六', 32), width: 20 }], 2],
  [
    'a label is, however wide',
    [line('志愿服务', 20), { ...line('经', 32), width: 10 }, { ...line('历', 32), x: 32, width: 10 }],
    2,
  ],
  ['texts in the middle are', [line('南广场集合', 20), { ...line('带身份证', 32), x: 17, width: 80 }], 2],
  ['who signs is, below a sentence', [line('以上所填真实有效。', 20), line('签名：', 32)], 2],
  ['a sentence there is one', [line('入场须带，身份', 20), { ...line('证原件', 32), x: 32, width: 50 }], 1],
])('tells paragraphs in a cell: %s', (_, words, count) => {
  expect(withParagraphs(contentOf(cell, words), 2).paragraphs).toHaveLength(count)
})

const textsOf = (...places: readonly (readonly [text: string, x: number, width: number])[]) =>
  places.map(([text, x, width]) => withParagraphs(contentOf(cell, [{ ...line(text, 20), x, width }]), 2))

it.each([
  [
    'two texts with one middle, the wider one as wide as it',
    textsOf(['时间', 35, 50], ['时间', 5, 110]),
    { middle: 60 },
  ],
  ['a short text that alone fills it', textsOf(['一', 4, 112]), { middle: 60 }],
  [
    'prices end together below a title',
    textsOf(['单价', 50, 20], ['38.00', 90, 25], ['12.00', 90, 25], ['9.00', 95, 20]),
    { right: 115 },
  ],
])('tells where the texts of a column stand: %s', (_, contents, place) => {
  expect(flushColumnsOf(contents).get(0)).toMatchObject(place)
})

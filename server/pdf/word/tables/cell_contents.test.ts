import { expect, it } from 'vitest'
import type { Words } from '../words'
import { contentOf, flushColumnsOf, withParagraphs } from './cell_contents'

const cell = { column: 0, row: 0, columns: 1, rows: 1, isOpen: false, left: 0, right: 120, top: 0, bottom: 200 }
const line = (text: string, y: number, font = 'Times'): Words => ({ text, x: 2, y, width: 110, size: 10, font })

it.each([
  ['a text that was wrapped is one', [line('notes with several', 20), line('paragraphs', 32)], 1],
  ['its first line may begin further in', [{ ...line('遵守制', 20), x: 22, width: 90 }, line('度，按时到岗', 32)], 1],
  ['what stands further below is another', [line('for notes', 20), line('all', 32), line('contents', 80)], 2],
  ['each line of a program is its own', [line('begin{poem}', 20, 'CMTT10'), line('end{poem}', 32, 'CMTT10')], 2],
])('tells paragraphs in a cell: %s', (_, words, count) => {
  expect(withParagraphs(contentOf(cell, words), 2).paragraphs).toHaveLength(count)
})

it('two texts with one middle are in the middle of their column, also where the wider one fills it', () => {
  const contents = [50, 110].map((width) =>
    withParagraphs(contentOf(cell, [{ ...line('时间', 20), x: 60 - width / 2, width }]), 2),
  )
  expect(flushColumnsOf(contents).get(0)?.middle).toBe(60)
})

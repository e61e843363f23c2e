import { expect, test } from 'vitest'
import { linesOf } from '../paragraphs/lines_of_words'
import type { Words } from '../words'
import { runsOf } from './text_options'

const word = (text: string, x: number, size: number, more?: Partial<Words>): Words => {
  return { text, x, y: 100, width: size * text.length, size, font: '', ...more }
}
const written = (...words: Words[]) => JSON.stringify(runsOf(linesOf(words)))

test('small texts beside a title are no superscript, those behind a word are', () => {
  expect(written(word('电子发票', 50, 20), word('号码', 160, 9, { y: 97 }))).not.toContain('superscript')
  expect(written(word('面积', 50, 20), word('2', 90, 9, { y: 92 }))).toContain('superscript')
})

test('the line under a name ends with it', () => {
  const name = word('黄秀兰', 50, 10, { isUnderlined: true })
  const runs = runsOf(linesOf([name, word('乙方', 150, 10)])).map((run) => JSON.stringify(run))
  expect(runs.map((run) => [run.includes('w:u"'), run.includes('w:tab"')])).toEqual([
    [true, false],
    [false, true],
  ])
})

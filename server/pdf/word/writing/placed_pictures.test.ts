import { expect, test } from 'vitest'
import type { Line } from '../paragraphs/lines'
import { linesOf } from '../paragraphs/lines_of_words'
import type { Paragraph } from '../paragraphs/paragraphs'
import { placeOfPicture } from './placed_pictures'

const text = (y: number, width: number): Paragraph => {
  const words = { text: '林可欣', x: 0, y, width, size: 10, font: '' }
  return { lines: linesOf([words]) as [Line], lineHeight: 15 }
}
const portrait = { type: 'png' as const, data: Buffer.alloc(0), x: 60, y: 50, width: 60, height: 60 }

test.each([
  ['above short texts', [text(130, 40), text(150, 50)], 0],
  ['above a short name and a longer text', [text(130, 40), text(150, 90)], 0],
  ['between a short title and a short name', [text(40, 40), text(130, 40)], 1],
  ['below all', [text(20, 90), text(40, 40)], 2],
])('a portrait in the middle stands %s', (_, flow, place) => {
  expect(placeOfPicture(portrait, flow)).toBe(place)
})

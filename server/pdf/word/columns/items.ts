import { type Box, boxAround, isIn } from '../boxes'
import { boxOfPicture } from '../drawings/document_picture'
import { leader } from '../paragraphs/lines'
import { withInner } from '../tables/table'
import { boxOfWords } from '../words'
import { bandsOf, type Item } from './bands'
import type { Content } from './content'

/** What is wider, in parts of the page's texts, holds the columns and isn't one. */
const widest = 0.85

const hangingMark = /[、，。；：！？）》」』”’]/

export function itemsOf(content: Content): Item[] {
  const { words, pictures, tables = [], dividers = [], cards = [] } = content
  const texts = words.flatMap((part, at): Item[] => {
    const text = part.text.trim()
    if (part.cell || part.angle || !text) return []
    const box = boxOfWords(part)
    // Chinese marks may hang over the end of their column, unless dots follow.
    const mayHang = hangingMark.test(text.slice(-1)) && !leader.test(words[at + 1]?.text ?? '')
    const right = mayHang ? box.right - part.size / 2 : box.right
    return [{ ...box, right, first: at, last: at, text, size: part.size }]
  })
  const order = new Map(words.map(({ cell }, at) => [cell, at] as const))
  const whole = tables.map((table): Item => {
    const { left, top, right, bottom } = table
    const places = withInner([table]).flatMap(({ cells }) => cells.flatMap((cell) => order.get(cell) ?? []))
    const [first, last] = [Math.min(...places), Math.max(...places)]
    return { left, top, right, bottom, first, last, size: 0, isHigh: true }
  })
  // Others lie under the texts.
  const seen = pictures.map(boxOfPicture).filter((box) => !texts.some((text) => isIn(text, box)))
  const others = [...texts, ...whole, ...seen.map(boxItem)]
  if (others.length === 0) return []
  const { left, right } = boxAround(others)
  // Columns end at a line across all of them.
  const lines = dividers.flatMap(({ from, to, at }) => {
    return to - from > widest * (right - left) ? [boxItem({ left: from, right: to, top: at, bottom: at + 0.1 })] : []
  })
  const items = [...others, ...lines]
  let rest = items
  const boxes = cards
    .filter((card) => card.right - card.left < widest * (right - left))
    .sort((a, b) => b.right - b.left - a.right + a.left)
    .flatMap(({ left, top, right, bottom }): Item[] => {
      const box = { left, top, right, bottom }
      const own = rest.filter((item) => isIn(item, box))
      if (own.length === 0) return []
      const inside = new Set(own)
      rest = rest.filter((item) => !inside.has(item))
      const [first, last] = [Math.min(...own.map((item) => item.first)), Math.max(...own.map((item) => item.last))]
      return [{ ...box, first, last, size: 0, isHigh: bandsOf(own).length > 1 }]
    })
  return [...rest, ...boxes]
}

/** Pictures and lines don't tell when they were written. */
const boxItem = (box: Box): Item => ({ ...box, first: Infinity, last: -Infinity, size: 0 })

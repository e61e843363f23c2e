import type { Area } from '../measures'
import type { Box } from '../tables/drawn_lines'
import type { Words } from '../words'

export function isText({ text, angle, down, up }: Words): boolean {
  return !(angle || down || up) && text.trim() !== ''
}

/** The middle of the letters. */
export const heightOf = ({ y, size }: Words) => y - 0.35 * size

export function isOn(words: Words, { left, top, right, bottom }: Box): boolean {
  const [middle, height] = [words.x + words.width / 2, heightOf(words)]
  return middle > left && middle < right && height > top && height < bottom
}

export function isIn(inner: Box, outer: Box): boolean {
  return (
    inner.left > outer.left - 1 &&
    inner.right < outer.right + 1 &&
    inner.top > outer.top - 1 &&
    inner.bottom < outer.bottom + 1
  )
}

/** From the first to the last line on which words stand. */
export function areaOf(words: readonly Words[]): Area {
  return {
    left: Math.min(...words.map(({ x }) => x)),
    top: Math.min(...words.map(({ y }) => y)),
    right: Math.max(...words.map(({ x, width }) => x + width)),
    bottom: Math.max(...words.map(({ y }) => y)),
  }
}

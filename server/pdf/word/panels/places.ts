import type { Box } from '../boxes'
import type { Words } from '../words'

/** The middle of the letters. */
export const middleOf = ({ y, size }: Words) => y - 0.35 * size

export function isOn(words: Words, { left, top, right, bottom }: Box): boolean {
  const [middle, height] = [words.x + words.width / 2, middleOf(words)]
  return middle > left && middle < right && height > top && height < bottom
}

/** From the first to the last line on which words stand. */
export function placeOf(words: readonly Words[]): Box {
  return {
    left: Math.min(...words.map(({ x }) => x)),
    top: Math.min(...words.map(({ y }) => y)),
    right: Math.max(...words.map(({ x, width }) => x + width)),
    bottom: Math.max(...words.map(({ y }) => y)),
  }
}

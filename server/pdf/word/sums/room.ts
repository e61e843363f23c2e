import type { Line } from '../paragraphs/lines'

/** How much more room a line needs above and below than one without pictures. */
export function roomOfPictures({ words, size }: Line): readonly [above: number, below: number] {
  const parts = words.flatMap(({ picture, formula, y }) =>
    picture ? [{ up: y - picture.y, down: picture.y + picture.height - y }] : (formula ?? []),
  )
  return [Math.max(0, ...parts.map(({ up }) => up - size)), Math.max(0, ...parts.map(({ down }) => down - 0.4 * size))]
}

/** From one line to the next, as if both had no pictures. */
export function stepBetween(line: Line, next: Line): number {
  return next.y - line.y - roomOfPictures(line)[1] - roomOfPictures(next)[0]
}

/** Whether a formula has a line of its own, with its number and marks. */
export function isFormula({ words }: Line): boolean {
  const isMark = (text: string) => /^[\s\p{P}\d]*$/u.test(text)
  return words.some(({ picture }) => picture) && words.every(({ text, picture }) => picture ?? isMark(text))
}

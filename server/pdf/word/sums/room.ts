import type { Line } from '../lines'

/** How much more room a line needs above and below than one without pictures. */
export function roomOfPictures({ words, size }: Line): readonly [above: number, below: number] {
  const pictures = words.flatMap(({ picture, y }) => (picture ? [{ ...picture, above: y - picture.y }] : []))
  return [
    Math.max(0, ...pictures.map(({ above }) => above - size)),
    Math.max(0, ...pictures.map(({ above, height }) => height - above - 0.4 * size)),
  ]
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

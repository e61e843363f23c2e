import { type Box, heightOf, isIn, widthOf } from '../boxes'
import { boxOfWords, type Words } from '../words'

/** The first of the signs that show a number in a ring, of which there are twenty. */
const one = 0x2460
const most = 20

/** Slides have the numbers of lists small and white on balls, which Word has as signs. */
export function withNumbersOnBalls(all: readonly Words[], grounds: readonly Box[]): readonly Words[] {
  return all.map((part) => {
    const number = /^\d\d?$/.test(part.text) ? Number(part.text) : 0
    if (number < 1 || number > most) return part
    const ball = grounds.find(
      (ground) => isIn(boxOfWords(part), ground) && widthOf(ground) < 2 * part.size && isRound(ground),
    )
    const text = ball && all.find((other) => isBehind(other, part, ball))
    if (!ball || !text) return part
    const { y, size, font, colour } = text
    return {
      ...part,
      text: String.fromCharCode(one + number - 1),
      x: ball.left,
      width: widthOf(ball),
      y,
      size,
      font,
      colour,
    }
  })
}

function isRound(ground: Box): boolean {
  return Math.abs(heightOf(ground) - widthOf(ground)) < 0.1 * widthOf(ground)
}

function isBehind({ text, x, y, size }: Words, number: Words, { right }: Box): boolean {
  const room = x - right
  return text.trim() !== '' && size > 1.2 * number.size && room > 0 && room < size && Math.abs(y - number.y) < size / 2
}

import type { Drawn } from '../tables/drawn_lines'
import { cutAtEnds } from '../texts/level_lines'
import { isPaleOn } from '../texts/readable_colours'
import type { Words } from '../words'
import type { Panel } from './panel'
import { isOn, isText, middleOf, placeOf } from './places'

/** Marks the words of a line behind which a ground ends where they do, as a highlighter draws it. */
export function withMark(all: readonly Words[], ground: Drawn['grounds'][number]): readonly Words[] {
  const { left: from, right: to, top, bottom, colour } = ground
  const isBeside = (part: Words) => {
    // The numbers of a list may stand on dots.
    const isLine = bottom - top < 2.2 * part.size && to - from > 1.6 * part.size
    return isLine && isText(part) && middleOf(part) > top && middleOf(part) < bottom
  }
  if (colour === 'ffffff' || !all.some((part) => isBeside(part) && part.x < to && part.x + part.width > from))
    return all
  const words = cutAtEnds(all, { at: bottom, from, to }, isBeside)
  const on = words.filter((part) => isBeside(part) && isOn(part, ground))
  const [first] = on
  const { left, right } = placeOf(on)
  if (!first || Math.max(Math.abs(left - from), Math.abs(right - to)) > first.size) return all
  // Bars reach from text to text, and those of titles are higher than their letters.
  const filled = on.reduce((sum, { width }) => sum + width, 0)
  if (filled < 0.7 * (right - left) || (isPaleOn(first, colour) && bottom - top > 1.4 * first.size)) return words
  return words.map((part) => (on.includes(part) ? { ...part, ground: colour, isMarked: true } : part))
}

/** Bars with others beside them in the same text are too wide for a paragraph: pale words keep the ground behind them. */
export function withBarsApart(all: readonly Words[]): readonly Words[] {
  const isAlone = (panel: Panel) =>
    all.every(
      (part) => part.panel === panel || !isText(part) || middleOf(part) < panel.top || middleOf(part) > panel.bottom,
    )
  return all.map((part) => {
    const { panel } = part
    if (!panel?.isBeside || isAlone(panel)) return part
    return {
      ...part,
      panel: undefined,
      ...(panel.ground && isPaleOn(part, panel.ground) && { isMarked: true as const }),
    }
  })
}

import type { Box } from '../boxes'
import type { Drawn, Stroke } from '../tables/drawn_lines'
import { cutAtEnds } from '../texts/level_lines'
import { isPaleOn } from '../texts/readable_colours'
import { isText, type Words } from '../words'
import type { Panel } from './panel'
import { isOn, middleOf, placeOf } from './places'

/** Marks the words of a line behind which a ground ends where they do, as a highlighter draws it. */
export function withMark(all: readonly Words[], ground: Drawn['grounds'][number]): readonly Words[] {
  const { colour } = ground
  if (colour === 'ffffff') return all
  const { words, on } = wordsIn(all, ground)
  const [first] = on
  // Bars of titles are higher than their letters.
  if (!first || (isPaleOn(first, colour) && ground.bottom - ground.top > 1.4 * first.size)) return words
  return words.map((part) => (on.includes(part) ? { ...part, ground: colour, isMarked: true } : part))
}

/** Gives the words of a line that stand in a frame, with others right before or behind it, this as their border. */
export function withBorder(all: readonly Words[], frame: Box, border: Stroke): readonly Words[] {
  const { words, on } = wordsIn(all, frame)
  const [first] = on
  const isNext = ({ text, x, y, width, size }: Words) =>
    text.trim() !== '' && Math.abs(y - (first?.y ?? 0)) < 1 && x < frame.right + size && x + width > frame.left - size
  if (on.some(({ cell }) => cell) || !words.some((part) => !on.includes(part) && isNext(part))) return all
  return words.map((part) => (on.includes(part) ? { ...part, border } : part))
}

/** The words of a line that fill a box, which they are cut at. */
function wordsIn(all: readonly Words[], box: Box): { words: readonly Words[]; on: readonly Words[] } {
  const { left: from, right: to, top, bottom } = box
  const isBeside = (part: Words) => {
    // The numbers of a list may stand on dots.
    const isLine = bottom - top < 2.2 * part.size && to - from > 1.6 * part.size
    return isLine && isText(part) && middleOf(part) > top && middleOf(part) < bottom
  }
  if (!all.some((part) => isBeside(part) && part.x < to && part.x + part.width > from)) return { words: all, on: [] }
  const words = cutAtEnds(all, { at: bottom, from, to }, isBeside)
  const on = words.filter((part) => isBeside(part) && isOn(part, box))
  const [first] = on
  const { left, right } = placeOf(on)
  if (!first || Math.max(Math.abs(left - from), Math.abs(right - to)) > first.size) return { words: all, on: [] }
  // Bars reach from text to text.
  const filled = on.reduce((sum, { width }) => sum + width, 0)
  return { words, on: filled < 0.7 * (right - left) ? [] : on }
}

/**
 * Bars with others beside them in the same text are too wide for a paragraph: they are drawn behind it. The ground of a
 * cell would hide them, and a text may leave a high box: there pale words keep what is behind them.
 */
export function withBarsApart(all: readonly Words[], around?: string): readonly Words[] {
  const isAlone = (panel: Panel) =>
    all.every(
      (part) => part.panel === panel || !isText(part) || middleOf(part) < panel.top || middleOf(part) > panel.bottom,
    )
  return all.map((part) => {
    const { panel } = part
    if (!panel?.isBeside || isAlone(panel)) return part
    const isPale = panel.ground && isPaleOn(part, panel.ground)
    const isMarked = around ?? panel.bottom - panel.top > 2.5 * part.size
    return {
      ...part,
      panel: undefined,
      ...(isPale && (isMarked ? { isMarked: true as const } : { ground: undefined })),
    }
  })
}

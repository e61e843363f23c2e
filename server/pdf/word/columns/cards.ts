import type { Backdrop } from '../backdrops/backdrop'
import { areSame, type Box, isWithin } from '../boxes'
import { framesOf, sidesOf } from '../panels/boxes'
import type { Sides } from '../tables/borders'
import type { Drawn } from '../tables/drawn_lines'

/** A ground or a frame with texts of its own beside others, such as a product's or the dark side of a résumé. */
export interface Card extends Box {
  /** As "rrggbb". */
  readonly ground?: string
  readonly frame?: Sides
  /** The backdrop shows more than its ground there, such as a portrait, which the ground of a cell would cover. */
  readonly isPainted?: boolean
}

/** What is smaller is a button or a bar. */
const leastSide = 30
/** Drawings have more lines and grounds. */
const most = 400

export function cardsOf(drawn: Drawn, tables: readonly Box[], pageWidth: number, pageHeight: number): Card[] {
  const { grounds, rounded, rules } = drawn
  const long = rules.filter(({ from, to }) => to - from > leastSide)
  if (grounds.length + rounded.length > most || long.length > most) return []
  const level = long.filter(({ isLevel }) => isLevel)
  const upright = long.filter(({ isLevel }) => !isLevel)
  const around: (Box & { readonly colour?: string; readonly frame?: Sides })[] = [
    ...grounds,
    ...rounded.map(({ stroke, ...box }) => ({
      ...box,
      frame: stroke && { top: stroke, bottom: stroke, left: stroke, right: stroke },
    })),
    ...framesOf(level, upright).map((box) => ({ ...box, frame: Object.fromEntries(sidesOf(box, level, upright)) })),
  ]
  const isFree = (box: Box) =>
    Math.min(box.right - box.left, box.bottom - box.top) > leastSide &&
    !(box.right - box.left > 0.9 * pageWidth && box.bottom - box.top > 0.9 * pageHeight) &&
    !tables.some((table) => isWithin(box, table, 3))
  const cards: Card[] = []
  for (const next of around.filter(isFree)) {
    const { left, top, right, bottom, colour } = next
    const same = cards.findIndex((card) => areSame(card, next, 3))
    const { ground = colour, frame = next.frame } = cards[same] ?? {}
    cards.splice(same < 0 ? cards.length : same, 1, { left, top, right, bottom, ground: colour ?? ground, frame })
  }
  return cards
    .map((card) => (card.ground === 'ffffff' ? { ...card, ground: undefined } : card))
    .filter(({ ground, frame }) => ground ?? frame)
}

/** What the backdrop shows within cards of one colour is looked for in steps of so many points. */
const step = 8

export function withPainted(cards: readonly Card[], { grounds, colourAt }: Backdrop): Card[] {
  return cards.map((card) => {
    const { left, top, right, bottom } = card
    if (!grounds.some((ground) => areSame(ground, card, 3))) return card
    for (let x = left + step; x < right - step; x += step)
      for (let y = top + step; y < bottom - step; y += step)
        if (colourAt(x, y) !== colourAt(left + step, top + step)) return { ...card, isPainted: true }
    return card
  })
}

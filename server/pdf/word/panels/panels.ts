import { areaOf, type Box, isWithin } from '../boxes'
import type { Drawn, DrawnRule, Stroke } from '../tables/drawn_lines'
import { isText, largestOf, type Words } from '../words'
import { barsBeside, framesOf, merged, type PanelBox, sidesOf } from './boxes'
import { withBorder, withMark } from './marked_words'
import type { Panel, Side } from './panel'
import { isOn, middleOf, placeOf } from './places'

interface OnGrounds {
  readonly words: readonly Words[]
  /** Lines that belong to no panel. */
  readonly rules: readonly DrawnRule[]
}

/** Drawings have more. */
const most = 400
/** Wider ones are grounds, narrower ones bars beside texts. */
const widestBar = 8

/** Tells words on which ground they stand: what lies behind some words of a line marks these, others belong to paragraphs. */
export function withGrounds(
  all: readonly Words[],
  { grounds, rules, rounded }: Drawn,
  colourAt: (x: number, y: number) => string | undefined = () => undefined,
): OnGrounds {
  const onPage = all.map((part) => ({ ...part, ground: colourAt(part.x + part.width / 2, middleOf(part)) }))
  if (grounds.length + rounded.length > most) return { words: onPage, rules }
  const lines = rules.length > most ? [] : rules
  const isBar = ({ left, right, top, bottom }: Box) => right - left < widestBar && bottom - top > 2 * (right - left)
  const level = lines.filter(({ isLevel }) => isLevel)
  const upright = [...grounds.filter(isBar).map(barOf), ...lines.filter(({ isLevel }) => !isLevel)]
  const filled = grounds.filter((ground) => !isBar(ground))
  const frames: readonly PanelBox[] = [...framesOf(level, upright), ...rounded]
  const used = new Set<Stroke>()
  let words = filled.reduce(withMark, onPage)
  for (const frame of frames) {
    const { lines: own = [], stroke = own[0] } = frame
    if (stroke) words = withBorder(words, frame, stroke)
    if (own.length > 0 && words.some(({ border }) => border === stroke)) for (const line of own) used.add(line)
  }
  const boxes = [
    ...barsBeside(words, upright, level),
    ...merged([...frames, ...filled].sort((a, b) => areaOf(b) - areaOf(a))),
  ]
  const panels = new Map<Words, Panel>()
  for (const [at, box] of boxes.entries()) {
    // Those of a table's row touch each other.
    const isCell = boxes.some(
      (other) =>
        other.colour === box.colour &&
        Math.abs(other.top - box.top) < 2 &&
        Math.min(Math.abs(other.left - box.right), Math.abs(other.right - box.left)) < 2,
    )
    const [panel, own] =
      panelOf(box, boxes.slice(at + 1), words, isCell, (bounds) => sidesOf(bounds, level, upright)) ?? []
    for (const part of own ?? []) if (panel) panels.set(part, panel)
    for (const side of panel?.sides.values() ?? []) used.add(side)
  }
  // The smallest come last.
  const behind = (part: Words) => boxes.findLast((box) => box.colour && isOn(part, box))?.colour
  const placed = words.map((part) => {
    const panel = panels.get(part)
    if (!panel) return part
    return { ...part, panel, ground: part.isMarked ? part.ground : (panel.ground ?? behind(part) ?? part.ground) }
  })
  return { words: placed, rules: rules.filter((rule) => !used.has(rule)) }
}

function barOf({ left, top, right, bottom, colour }: Drawn['grounds'][number]): DrawnRule {
  return { isLevel: false, at: (left + right) / 2, from: top, to: bottom, thickness: right - left, colour }
}

/** In heights of the text: higher ones are cards. */
const highestBar = 3.5

/** What a box is for the texts that stand in it, and not in one of those within it. */
function panelOf(
  box: PanelBox,
  later: readonly PanelBox[],
  words: readonly Words[],
  isCell: boolean,
  sidesIn: (bounds: Box) => ReadonlyMap<Side, DrawnRule>,
): readonly [panel: Panel, own: readonly Words[]] | undefined {
  const inner = later.filter((other) => isWithin(other, box, 1))
  const own = words.filter((part) => isText(part) && isOn(part, box) && !inner.some((other) => isOn(part, other)))
  const [first] = own
  // What stands beside it is a column, or another box.
  const isAlone = words.every(
    (part) => !isText(part) || isOn(part, box) || middleOf(part) < box.top || middleOf(part) > box.bottom,
  )
  const isTaken = own.some(
    ({ cell, border, isMarked, ground }) => cell ?? border ?? (isMarked && ground === box.colour),
  )
  const isBar =
    !isCell && box.colour && box.colour !== 'ffffff' && first && box.bottom - box.top < highestBar * first.size
  if (!first || !(isAlone || isBar || box.isBeside) || isTaken) return undefined
  // The title of a box ends where its text begins.
  const bottom = Math.min(box.bottom, ...inner.filter(({ top }) => top > first.y).map(({ top }) => top))
  const { stroke } = box
  const inside = { left: box.left, top: box.top, right: box.right, bottom }
  const lines = sidesIn(inside)
  const sides = stroke ? new Map((['top', 'bottom', 'left', 'right'] as const).map((side) => [side, stroke])) : lines
  const bar = lines.get('left')
  // Word shows no part of a line that lies outside of a cell.
  const bounds = { ...inside, left: Math.min(box.left, bar ? bar.at - bar.thickness / 2 : box.left) }
  const ground = box.colour === 'ffffff' ? undefined : box.colour
  // Lines above and below texts alone part these from others.
  if (!ground && !sides.has('left') && !sides.has('right')) return undefined
  const texts = placeOf(own)
  const lastSize = largestOf(own.filter(({ y }) => y > texts.bottom - 1)).size
  return [{ ...bounds, ground, sides, isBeside: !isAlone, texts, size: first.size, lastSize }, own]
}

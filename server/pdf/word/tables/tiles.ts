import { middleOf } from '@/core/middle_of'
import { gapsBetween, isIn } from '../boxes'
import { boxOfWords, type Words } from '../words'
import type { Drawn, DrawnRule } from './drawn_lines'

type Tile = Drawn['rounded'][number]

/** In points: boxes that stand further apart are cards with texts of their own. */
const widestGap = 8
/** Fewer below or beside each other are cards too. Drawings have more boxes. */
const [leastLines, most] = [3, 400]

/** Timetables are often drawn as coloured boxes with a little room between them. This becomes lines in the page's colour. */
export function withTiles(drawn: Drawn, words: readonly Words[]): Drawn {
  const boxes: readonly Tile[] = [...drawn.grounds, ...drawn.rounded]
  if (boxes.length > most) return drawn
  const texts = words.filter(({ text }) => text.trim()).map(boxOfWords)
  const tiles = groupsOf(boxes.filter((box) => texts.some((text) => isIn(text, box)))).filter(isTable)
  if (tiles.length === 0) return drawn
  const own = new Set(tiles.flat())
  return {
    ...drawn,
    rules: [...drawn.rules, ...tiles.flatMap(rulesBetween)],
    grounds: [
      ...drawn.grounds,
      ...drawn.rounded.flatMap((box) => (own.has(box) && box.colour ? [{ ...box, colour: box.colour }] : [])),
    ],
    rounded: drawn.rounded.filter((box) => !own.has(box)),
  }
}

/** Those that follow each other, across or down. */
function groupsOf(tiles: readonly Tile[]): Tile[][] {
  const left = new Set(tiles)
  return tiles.flatMap((start) => {
    if (!left.delete(start)) return []
    const group = [start]
    for (const tile of group) {
      for (const other of left) if (gapTo(other, tile) !== undefined && left.delete(other)) group.push(other)
    }
    return [group]
  })
}

/** The room between two boxes of which one stands beside or below the other. */
function gapTo(a: Tile, b: Tile): number | undefined {
  const [least, gap = 0] = [...gapsBetween(a, b)].sort((one, other) => one - other)
  return least !== undefined && least < -widestGap && gap > 0.4 && gap < widestGap ? gap : undefined
}

function isTable(tiles: readonly Tile[]): boolean {
  const lines = [tiles.map(({ left }) => left), tiles.map(({ top }) => top)]
  return lines.every((places) => new Set(places.map(Math.round)).size >= leastLines)
}

function rulesBetween(tiles: readonly Tile[]): DrawnRule[] {
  const gap = middleOf(tiles.flatMap((tile) => tiles.flatMap((other) => gapTo(tile, other) ?? [])))
  return tiles.flatMap(({ left, top, right, bottom, stroke }) => {
    const [x1, y1, x2, y2] = [left - gap / 2, top - gap / 2, right + gap / 2, bottom + gap / 2]
    const line = stroke ?? { thickness: gap, colour: 'ffffff' }
    return [
      ...[y1, y2].map((at) => ({ ...line, isLevel: true, at, from: x1, to: x2 })),
      ...[x1, x2].map((at) => ({ ...line, isLevel: false, at, from: y1, to: y2 })),
    ]
  })
}

import { areaOf, type Box, isNear, isWithin, longerSide, shorterSide, union, widthOf } from '../boxes'
import type { Run, RunsIn } from './text_runs'

/** A part of a page that is drawn. */
export interface Part extends Box {
  /** How much speaks for a drawing: slanted lines and curves do so, and many bars. */
  readonly weight: number
  /** The room that its bars and lines take. */
  readonly ink: number
  readonly count: number
  /** How many of them hold a text, and their room. */
  readonly boxes: number
  readonly room: number
  /** How long its shortest and longest bars are. */
  readonly shortest: number
  readonly longest: number
}

export const leastWeight = 3

/** In points: what is so near to each other touches, and what is further apart is another drawing. */
export const [touching, farthest] = [5, 25]

/** Codes consist of many bars or squares, which fill much of their room. */
export const isCode = (part: Part) => part.count > 20 && part.ink > areaOf(part) / 4

export function isFigure(part: Part): boolean {
  const { weight, count, boxes, room, shortest, longest } = part
  // Lines lead from box to box. Those of a table stand side by side.
  const isDiagram = boxes > 2 && count > boxes + 1 && room < 0.9 * areaOf(part)
  // Squares of one size are samples of colours beside their names.
  const isChart = weight >= leastWeight && shortest !== longest
  // Lines may be waves, or consist of dashes.
  return shorterSide(part) > 5 && (isChart || isCode(part) || isDiagram)
}

/** In points: larger ones are grounds of texts. */
const largestLogo = 80

/** Two bars or more that touch each other, such as those of a cross. */
export function isLogo(part: Part): boolean {
  const [short, long] = [shorterSide(part), longerSide(part)]
  return part.weight > 1 && part.boxes === 0 && short > 5 && long < Math.min(largestLogo, 2 * short)
}

/** Puts together what touches each other. */
export function joined(all: readonly Part[]): Part[] {
  let parts: Part[] = []
  for (const next of all.toSorted((a, b) => longerSide(b) - longerSide(a))) {
    const around = parts.findIndex((part) => isWithin(next, part, 0))
    const outer = parts[around]
    if (outer) {
      parts[around] = both(outer, next)
      continue
    }
    let whole = next
    for (;;) {
      const others = parts.filter((part) => isNear(part, whole, touching))
      if (others.length === 0) break
      whole = others.reduce(both, whole)
      parts = parts.filter((part) => !others.includes(part))
    }
    parts.push(whole)
  }
  return parts
}

/** More are those of a pattern or a map. */
const mostParts = 400

/** Puts together what no other text parts. */
export function united(all: readonly Part[], runsIn: RunsIn): Part[] {
  const parts = [...all]
  if (parts.length > mostParts) return parts
  for (let at = 0; at < parts.length; at++) {
    for (let next = at + 1; next < parts.length; next++) {
      const [a, b] = [parts[at], parts[next]]
      if (
        !a ||
        !b ||
        !isNear(a, b, areRow(a, b) && !hasCaption(a, runsIn) ? longerSide(a) : Math.min(farthest, longest(a, b)))
      )
        continue
      const whole = both(a, b)
      const isBetween = (run: Run) => !isNear(run, a, 0) && !isNear(run, b, 0)
      const between = runsIn(whole, -2).filter(isBetween)
      const room = between.reduce((sum, run) => sum + areaOf(run), 0)
      if (between.some(({ isProse }) => isProse) || 4 * room > areaOf(whole)) continue
      parts.splice(next, 1)
      parts[at] = whole
      next = at
    }
  }
  return parts
}

const longest = (a: Box, b: Box) => Math.max(longerSide(a), longerSide(b))

/** Equal shapes side by side, such as the arrows of a plan. */
function areRow(a: Box, b: Box): boolean {
  return Math.max(Math.abs(a.top - b.top), Math.abs(a.bottom - b.bottom), Math.abs(widthOf(a) - widthOf(b))) < 2
}

/** Each one of a row may have its name below it. */
function hasCaption(part: Box, runsIn: RunsIn): boolean {
  return runsIn(part, farthest).some((run) => {
    const isInMiddle = Math.abs(run.left + run.right - part.left - part.right) < run.size / 2
    return run.top > part.bottom && isInMiddle && /\p{L}{2}/u.test(run.text)
  })
}

function both(a: Part, b: Part): Part {
  return {
    ...union(a, b),
    weight: a.weight + b.weight,
    ink: a.ink + b.ink,
    count: a.count + b.count,
    boxes: a.boxes + b.boxes,
    room: a.room + b.room,
    shortest: Math.min(a.shortest, b.shortest),
    longest: Math.max(a.longest, b.longest),
  }
}

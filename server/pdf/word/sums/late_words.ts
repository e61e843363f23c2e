/*
 * Finds the point where the drawing order jumps furthest up the page, and takes the texts from
 * there on as drawn late. These are joined into groups by their distance, and if at least one
 * group fits a gap in the earlier texts, all groups are sorted in among them. Otherwise the list
 * is returned as it came.
 */
import { type Box, common, union } from '../boxes'
import { isText, type Words } from '../words'

/** In heights of the text: what stands closer belongs together. */
const closest = 0.6

interface Group extends Box {
  readonly words: readonly Words[]
  readonly size: number
}

/** Browsers draw the formulas of many sites behind all other texts, which have room for them: they are put there. */
export function withLateWords(all: readonly Words[]): readonly Words[] {
  const texts = all.filter(isText)
  // A larger y is lower on the page, so a step is positive where the next text stands higher: 700
  // and then 300 gives 400. The first step is 0.
  const steps = texts.map(({ y }, at) => (texts[at - 1]?.y ?? y) - y)
  const highest = steps.reduce((most, step) => Math.max(most, step), 0)
  const start = steps.indexOf(highest)
  const first = texts[start]
  // At size 10 a jump of less than 30 changes nothing. An empty list ends here too, as it has no
  // first text.
  if (!first || highest < 3 * first.size) return all
  const place = all.indexOf(first)
  const late = groupsOf(texts.slice(start))
  const early = texts.slice(0, start)
  if (!late.some((group) => isBetween(group, early))) return all
  const words = all.slice(0, place)
  for (const group of late) {
    const isBeside = (part: Words) => part.text.trim() !== '' && isLevel(part, group)
    const before = words.filter((part) => isBeside(part) && part.x + part.width < group.left + 2)
    const behind = words.filter((part) => isBeside(part) && part.x > group.right - 2)
    const last = before.reduce<Words | undefined>((most, part) => (most && most.x > part.x ? most : part), undefined)
    const next = behind[0] ?? words.find((part) => part.text.trim() && part.y > group.bottom)
    // After the nearest text on the left, else before one on the right or the first below, else at
    // the end. Groups placed earlier count as neighbours for later ones.
    const at = last ? words.indexOf(last) + 1 : next ? words.indexOf(next) : words.length
    words.splice(at, 0, ...group.words.toSorted((a, b) => a.x - b.x))
  }
  return words
}

function groupsOf(texts: readonly Words[]): Group[] {
  const groups: Group[] = []
  for (const part of texts) {
    const { x, y, width, size } = part
    const box = { left: x, right: x + width, top: y - 0.78 * size, bottom: y + 0.22 * size }
    const last = groups.at(-1)
    const { left, right, top, bottom } = common(box, last)
    // The columns of a matrix are further from each other.
    const gap = last && last.bottom - last.top > 1.8 * last.size ? 1.5 : closest
    // Only the last group is compared, so the drawing order matters. At size 10 a blank below 6
    // joins, or below 15 once the group is taller than 18.
    if (last && top < bottom && left - right < gap * last.size)
      groups[groups.length - 1] = {
        ...union(last, box),
        words: [...last.words, part],
        size: Math.max(last.size, size),
      }
    else groups.push({ ...box, words: [part], size })
  }
  return groups
}

function isLevel({ y, size }: Words, { top, bottom }: Box): boolean {
  return Math.abs(y - 0.35 * size - (top + bottom) / 2) < 0.7 * size
}

/** Whether a line of the earlier texts has just the room for it. */
function isBetween(group: Group, texts: readonly Words[]): boolean {
  const level = texts.filter((part) => isLevel(part, group))
  // At size 10 the gap may be from -2 to 6, and different texts may close the two sides.
  const isClose = (gap: number) => gap > -2 && gap < closest * group.size
  return (
    level.some(({ x, width }) => isClose(group.left - x - width)) && level.some(({ x }) => isClose(x - group.right))
  )
}

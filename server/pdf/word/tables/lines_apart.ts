import type { DrawnRule } from './drawn_lines'
import { near } from './rule_groups'

/** Pages with more pairs of lines are drawings. */
const mostPairs = 1_000_000

/** Level lines beside a table and so near that they would meet it, as under the heading above: its sides end at lines of its own. */
export function linesApart(rules: readonly DrawnRule[]): ReadonlySet<DrawnRule> {
  const [levels, uprights] = [true, false].map((isLevel) => rules.filter((rule) => rule.isLevel === isLevel))
  if (!levels || !uprights || levels.length * uprights.length > mostPairs) return new Set()
  const meets = (side: DrawnRule, { at, from, to, thickness }: DrawnRule, gap = thickness / 2 + 1) =>
    side.at > from - near && side.at < to + near && side.from < at + gap && side.to > at - gap
  const apart = levels.filter((line) => {
    const sides = uprights.filter((side) => meets(side, line, near))
    const hasOwn = (side: DrawnRule) =>
      !meets(side, line) && levels.some((other) => Math.abs(other.at - line.at) < near && meets(side, other))
    return sides.length > 1 && sides.every(hasOwn)
  })
  return new Set(apart)
}

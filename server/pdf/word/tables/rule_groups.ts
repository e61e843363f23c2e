import type { Rule } from './drawn_lines'

/** Lines that are so near to each other meet: cells may have frames of their own. */
export const near = 4.5
/** Pages with more pairs of lines are drawings. */
const mostPairs = 4_000_000

/** Lines that meet each other, each group with the sides that it lacks. */
export function ruleGroups(rules: readonly Rule[]): (readonly Rule[])[] {
  const [level, upright] = [true, false].map((isLevel) => joined(rules.filter((rule) => rule.isLevel === isLevel)))
  if (!level || !upright || level.length * upright.length > mostPairs) return []
  return connected(level, upright).map(withOpenSides)
}

/** Lines are drawn in pieces, a cell's side or a dash each. */
function joined(rules: readonly Rule[]): Rule[] {
  const lines: Rule[][] = []
  for (const rule of rules.toSorted((a, b) => a.at - b.at)) {
    const line = lines.at(-1)
    if (line?.[0] && rule.at - line[0].at < 1) line.push(rule)
    else lines.push([rule])
  }
  return lines.flatMap((line) => {
    const whole: Rule[] = []
    for (const rule of line.toSorted((a, b) => a.from - b.from)) {
      const last = whole.at(-1)
      if (last && rule.from < last.to + near) whole.splice(-1, 1, { ...last, to: Math.max(last.to, rule.to) })
      else whole.push(rule)
    }
    return whole
  })
}

/** Groups of lines that meet each other. */
function connected(level: readonly Rule[], upright: readonly Rule[]): Rule[][] {
  const groups: Rule[][] = []
  const left = new Set(upright)
  const rest = new Set(level)
  for (const start of level) {
    if (!rest.delete(start)) continue
    const group = [start]
    for (const rule of group) {
      for (const other of rule.isLevel ? left : rest) {
        if (!meet(rule, other)) continue
        group.push(other)
        ;(other.isLevel ? rest : left).delete(other)
      }
    }
    if (group.length > 2) groups.push(group)
  }
  return groups
}

function meet(a: Rule, b: Rule): boolean {
  return a.at > b.from - near && a.at < b.to + near && b.at > a.from - near && b.at < a.to + near
}

/** Some tables have no lines at their sides: all others end there. Pages may end within a row. */
function withOpenSides(rules: readonly Rule[]): readonly Rule[] {
  const [level, upright] = [true, false].map((isLevel) => {
    const lines = rules.filter((rule) => rule.isLevel === isLevel)
    const [from, to] = [Math.min(...lines.map((line) => line.from)), Math.max(...lines.map((line) => line.to))]
    return { from, to, full: lines.filter((line) => line.from < from + near && line.to > to - near) }
  })
  if (!level || !upright) return rules
  const sides = (isLevel: boolean, { from, to, full }: typeof level) => {
    const ends = full.map(({ at }) => at)
    return [from, to].map((at): Rule => ({ isLevel, at, from: Math.min(...ends), to: Math.max(...ends) }))
  }
  return [
    ...rules,
    ...(level.full.length > 1 ? sides(false, level) : []),
    // The frame alone goes on to the end of a page where its next row begins on the next one.
    ...(upright.full.length > 2 && level.full.length > 0 ? sides(true, upright) : []),
  ]
}

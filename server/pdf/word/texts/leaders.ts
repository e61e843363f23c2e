import { hasLeader } from '../paragraphs/lines'
import type { Drawn, DrawnRule } from '../tables/drawn_lines'
import type { Words } from '../words'

/** In heights of the text, between the dots and what stands beside them. */
const nearest = 1.2

/** The dots that lead from a dish to its price, or from a title to its page, are often drawn: they become text as others are. */
export function withLeaders<Page extends { readonly words: readonly Words[]; readonly drawn: Drawn }>(
  page: Page,
): Page {
  const leaders = new Map(
    page.drawn.rules.flatMap((rule) => {
      const found = rule.isDashed && rule.isLevel ? leaderAlong(rule, page.words) : undefined
      return found ? [[rule, found] as const] : []
    }),
  )
  if (![...leaders.values()].some(({ isEntry }) => isEntry)) return page
  const words = page.words.flatMap((part) => {
    // Word has none before other texts, such as two prices.
    const own = [...leaders.values()].filter(({ before, isEntry }) => isEntry && before === part)
    return [part, ...own.map(({ dots }) => dots)]
  })
  return { ...page, words, drawn: { ...page.drawn, rules: page.drawn.rules.filter((rule) => !leaders.has(rule)) } }
}

function leaderAlong({ at, from, to, colour }: DrawnRule, words: readonly Words[]) {
  const beside = words.filter(({ text, y, size }) => text.trim() && at > y - 0.6 * size && at < y + 0.2 * size)
  const before = beside.find(({ x, width, size }) => Math.abs(x + width - from) < nearest * size)
  const behind = beside.find(({ x, size }) => Math.abs(x - to) < nearest * size)
  if (!before || !behind) return undefined
  const { y, size, font } = before
  const text = '.'.repeat(Math.max(5, Math.round((to - from) / (0.3 * size))))
  const dots: Words = { text, x: from, width: to - from, y, size, font, colour }
  const line = { words: [dots, behind] as const, left: from, right: behind.x + behind.width, y, size }
  return { before, dots, isEntry: hasLeader(line) }
}

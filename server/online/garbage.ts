import { Hono } from 'hono'
import { garbageTable } from './garbage_table'

const items = garbageTable.flatMap(([type, explain, tip, names]) =>
  names.split(/\s+/).map((thing) => ({ names: thing.split('/'), type, explain, tip })),
)
const longestList = 30

/** Where household things belong, by any of their names. */
export function garbage(): Hono {
  return new Hono().get('/api/v1/vantor/garbage-classification', (c) => {
    const list = find((c.req.query('word') ?? '').trim().toLowerCase())
    return c.json({ code: 200, list })
  })
}

function find(word: string) {
  if (!word) return []
  const found = items.flatMap(({ names, ...item }) => {
    const [best] = names
      .map((name) => ({ name, rank: rankOf(name.toLowerCase(), word) }))
      .sort((a, b) => a.rank - b.rank)
    return best && best.rank < none ? [{ ...item, ...best }] : []
  })
  const isKnown = found.some(({ rank }) => rank === 0)
  return (
    found
      // A known thing needs no guesses from parts of its name.
      .filter(({ rank }) => !isKnown || rank < 3)
      .sort((a, b) => a.rank - b.rank)
      .slice(0, longestList)
      .map(({ rank, ...item }) => item)
  )
}

const none = 4

/** 0 for the very word, more for what only has to do with it. */
function rankOf(name: string, word: string): number {
  if (name === word) return 0
  if (name.endsWith(word)) return 1
  if (name.includes(word)) return 2
  return name.length > 1 && word.includes(name) ? 3 : none
}

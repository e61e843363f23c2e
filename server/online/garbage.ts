import { Hono } from 'hono'
import { askedWord } from './asked_word'
import { garbageTable } from './garbage_table'

const items = garbageTable.flatMap(([type, explain, tip, names]) =>
  names.split(/\s+/).map((thing) => ({ names: thing.split('/'), type, explain, tip })),
)
const longestList = 30

/** Where household things belong, by any of their names. */
export function garbage(): Hono {
  return new Hono().get('/api/v1/vantor/garbage-classification', async (c) => {
    const list = find((await askedWord(c.req.query('word'))).toLowerCase())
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
  const best = Math.min(...found.map(({ rank }) => rank))
  return (
    found
      // A known thing needs no guesses from parts of its name, and a 手机壳 is no 手机.
      .filter(({ rank }) => rank < (best === 0 ? 3 : best === 3 ? 4 : none))
      .sort((a, b) => a.rank - b.rank || (a.rank < 3 ? 0 : b.name.length - a.name.length))
      .slice(0, longestList)
      .map(({ rank, ...item }) => item)
  )
}

const none = 5

/** 0 for the very word, more for what only has to do with it. */
function rankOf(name: string, word: string): number {
  if (name === word) return 0
  if (name.endsWith(word)) return 1
  if (name.includes(word)) return 2
  if (name.length === 1 || !word.includes(name)) return none
  if (word.endsWith(name)) return 3
  // A bag for bread is no bread.
  return /([盒袋瓶罐桶杯箱管机膜纸盘棒绳托]|包装|屏幕)$/.test(word) ? none : 4
}

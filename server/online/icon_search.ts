import { Hono } from 'hono'
import { send } from './ask'
import { askedWord } from './asked_word'

const pageSize = 30
const longestQuestion = 100

interface DrawnIcon {
  readonly id: number
  readonly name: string
  /** What it can be found by, in lower case. */
  readonly names: readonly string[]
  readonly words: string
  readonly svg: string
}

let icons: Promise<readonly DrawnIcon[]> | undefined

/** Searches an icon library that the server has itself, by Chinese and English words. */
export function iconSearch(): Hono {
  return new Hono().get('/api/v1/vantor/icon-search', async (c) => {
    const question = await askedWord(c.req.query('q')?.slice(0, longestQuestion))
    const words = question.toLowerCase().split(/\s+/).filter(Boolean)
    const page = Math.max(1, Math.trunc(Number(c.req.query('page'))) || 1)
    icons ??= readIcons()
    const found =
      words.length > 0 ? (await icons).filter((icon) => words.every((word) => icon.words.includes(word))) : []
    const wanted = words.join(' ')
    const rankOf = ({ names }: DrawnIcon) =>
      names.includes(wanted) ? 0 : names.some((name) => name.includes(wanted)) ? 1 : 2
    const shown = found.sort((a, b) => rankOf(a) - rankOf(b)).slice((page - 1) * pageSize, page * pageSize)
    const data = {
      count: found.length,
      icons: shown.map(({ id, name, svg }) => ({ id, name, show_svg: svg })),
    }
    return send(c, { answer: { code: 200, data }, source: { name: 'IconPark', at: Date.now(), kept: false } })
  })
}

/** The table is large: it is loaded with the first search. */
async function readIcons(): Promise<readonly DrawnIcon[]> {
  const { line, rows, start } = await import('./icon_table')
  return rows
    .trim()
    .split('\n')
    .map((row, id) => {
      const [name = '', english = '', words = '', drawing = ''] = row.split('\t')
      const names = [name.toLowerCase(), english.replaceAll('-', ' ')]
      return {
        id,
        name,
        names,
        words: [...names, words.toLowerCase()].join(' '),
        svg: start + drawing.replaceAll('~', line),
      }
    })
}

import { randomInt } from 'node:crypto'
import { Hono } from 'hono'
import { plainObjectsIn } from '@/core/plain_object'
import { type Ask, send } from './ask'

/** The source gives 20 at a time to those without a key. */
const pages = 10
const search = { q: 'flower', license: 'cc0,pdm', source: 'stocksnap,rawpixel', mature: 'false', page_size: '20' }

/** Addresses of flower pictures that are free for everybody. The answers are kept: most draws ask nobody. */
export function randomFlower(ask: Ask): Hono {
  let draws = 0
  const flowersOf = (page: number) =>
    ask('PICTURES', { path: `/v1/images/?${new URLSearchParams({ ...search, page: `${page}` })}`, read: addressesIn })

  return new Hono().get('/api/v1/tools/random-flower', async (c) => {
    // Each draw goes on to the next page, so that no picture comes twice in a row. The first is the one that is kept first.
    const page = (draws++ % pages) + 1
    const { answer, source } = await flowersOf(page).catch(() => flowersOf(1))
    return send(c, { answer: { code: 200, echo: answer[randomInt(answer.length)] }, source })
  })
}

function addressesIn(text: string): readonly string[] {
  const pictures = plainObjectsIn(JSON.parse(text).results)
  const addresses = pictures.map(({ url }) => String(url)).filter((url) => url.startsWith('https://'))
  if (addresses.length === 0) throw new Error('no pictures')
  return addresses
}

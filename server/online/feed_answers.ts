import { Hono } from 'hono'
import { escapeMarkup } from '@/core/markup'
import { type PlainObject, plainObjectsIn } from '@/core/plain_object'
import { type Ask, send } from './ask'

interface FeedAnswer {
  readonly path: string
  /** Makes what the page reads of the feed's text. */
  readonly read: (text: string) => object | string
  /** Another one each time. */
  readonly random?: boolean
}

/** The feed's lists and short texts, by the paths under which pages ask for them. */
const answers: Readonly<Record<string, FeedAnswer>> = {
  '/api/v1/vantor/random-song': { path: '/v2/changya', read: song, random: true },
  '/ext/free/api/goldprice/': { path: '/v2/gold-price', read: goldPrices },
  '/ext/free/api/jdyl/qpdh.php': { path: '/v2/dad-joke?encoding=text', read: answeredText, random: true },
  '/ext/free/api/maoyan/': { path: '/v2/maoyan/realtime/movie', read: boxOffice },
  '/ext/free/api/random/duanzi': {
    path: '/v2/duanzi',
    read: (text) => answeredText(dataIn(text).duanzi),
    random: true,
  },
  '/ext/history/histoday/': { path: '/v2/today-in-history', read: history },
  '/ext/text/kfc': {
    path: '/v2/kfc',
    read: (text) => ({ data: { text: answeredText(dataIn(text).kfc) } }),
    random: true,
  },
}

export function feedAnswers(ask: Ask): Hono {
  const routes = new Hono()
  for (const [path, { random, ...question }] of Object.entries(answers)) {
    routes.get(path, async (c) => send(c, await ask('FEEDS', random ? { ...question, stored: false } : question)))
  }
  return routes
}

const dataIn = (text: string): PlainObject => JSON.parse(text).data

function answeredText(text: unknown): string {
  if (typeof text !== 'string' || !text.trim() || /^\s*[<{]/.test(text)) throw new Error('no text')
  return text
}

/** An empty list would take the place of a good one that is kept. */
function listOf(value: unknown, member: string): readonly PlainObject[] {
  const list = plainObjectsIn(value).filter((object) => object[member])
  if (list.length === 0) throw new Error('no list')
  return list
}

function boxOffice(text: string) {
  const films = listOf(dataIn(text).list, 'movie_name').map((film, index) => ({
    top: index + 1,
    movieName: film.movie_name,
    releaseInfo: film.release_info,
    sumBoxDesc: film.sum_box_desc,
    boxRate: film.box_office_rate,
    showCount: film.show_count,
  }))
  return { code: 200, data: films }
}

/** By the gram, gold first; then what shops ask for, and what they pay. */
function goldPrices(text: string) {
  const { date, metals, stores, recycle } = dataIn(text)
  const isGold = ({ name }: PlainObject) => /金/.test(String(name)) && !/铂|钯|白金/.test(String(name))
  // 黄金价格 is 今日金价 once more.
  const byGram = listOf(metals, 'sell_price').filter(
    ({ name, unit }) => name !== '黄金价格' && String(unit ?? '元/克').includes('元/克'),
  )
  const sorted = [...byGram.filter(isGold), ...byGram.filter((metal) => !isGold(metal))]
  return {
    code: 200,
    // Whatever the day of the prices is, the source gives the one on which it is asked.
    time: date && `${date} 查询`,
    data: [
      ...sorted.map(({ name, sell_price, high_price, low_price }) => ({
        title: name,
        buyprice: sell_price,
        maxprice: high_price,
        minprice: low_price,
      })),
      ...plainObjectsIn(stores).map(({ brand, product, price }) => ({
        title: [brand, product].filter(Boolean).join(' '),
        buyprice: price,
      })),
      ...plainObjectsIn(recycle).map(({ type, price }) => ({ title: type, recycleprice: price })),
    ],
  }
}

/** As a list in HTML. Years before our era have no place in it. */
function history(text: string): string {
  const events = listOf(dataIn(text).items, 'title').filter(({ year }) => Number(year) > 0)
  if (events.length === 0) throw new Error('no events')
  const lines = events.map(({ year, title, description }) => {
    const [event, details] = [title, description ?? ''].map((part) => escapeMarkup(String(part)))
    return `<dl class="tih-item"><dt><em>${Number(year)}</em>. ${event}</dt><dd><div class="desc">${details}</div></dd></dl>`
  })
  return lines.join('\n')
}

function song(text: string) {
  const { user, song, audio } = dataIn(text) as Readonly<Record<string, PlainObject | undefined>>
  if (!audio?.url) throw new Error('no song')
  const lines = song?.lyrics
  return {
    data: {
      avatar_url: user?.avatar_url,
      audiosrc: audio.url,
      nickname: user?.nickname,
      lyrics: Array.isArray(lines) ? lines.join('\n') : lines,
    },
  }
}

import { Hono } from 'hono'
import { HTTPException } from 'hono/http-exception'
import { isPlainObject, plainObjectsIn } from '@/core/plain_object'
import { mappedCities } from '@/domain/services/feeds/city_temperatures'
import { type Ask, send } from './ask'
import { type Place, places } from './weather_places'

/** Now's temperature and the day's highest and lowest: where the source has them for each place. */
const rankings = {
  hourly: { part: 'current', member: 'temperature_2m', coldestFirst: false },
  max: { part: 'daily', member: 'temperature_2m_max', coldestFirst: false },
  min: { part: 'daily', member: 'temperature_2m_min', coldestFirst: true },
}

type Ranking = keyof typeof rankings

const mapped = places.filter(([, city]) => mappedCities.includes(city))

/** The temperatures of China's cities, as a weather model has them for their centres. */
export function weather(ask: Ask): Hono {
  const routes = new Hono()
  const temperaturesOf = (asked: readonly Place[], ranking: Ranking, patience?: number) =>
    ask('WEATHER', { path: pathOf(asked), read: (text) => readTemperatures(text, asked, ranking), patience })

  // The first city asks for all that the page wants.
  routes.get('/ext/board/api/v1/misc/weather', async (c) => {
    const city = c.req.query('city')
    if (!mapped.some(([, name]) => name === city)) throw new HTTPException(404, { message: '没有这个城市的气温' })
    const { answer, source } = await temperaturesOf(mapped, 'hourly')
    const found = answer.find(({ place }) => place[1] === city)
    return send(c, { answer: { temperature: found?.temperature ?? null }, source })
  })

  routes.get('/api/v1/tools/weather-ranking', async (c) => {
    const type = c.req.query('type') ?? ''
    if (!isRanking(type)) throw new HTTPException(404, { message: '没有这个榜单' })
    const { answer, source } = await temperaturesOf(places, type, 6000)
    const sign = rankings[type].coldestFirst ? 1 : -1
    const stations = answer
      .toSorted((one, other) => sign * (one.temperature - other.temperature))
      .map(({ place: [province, city, latitude, longitude], temperature }) => {
        const position = `${latitude.toFixed(2)}°N ${longitude.toFixed(2)}°E`
        return [province, city, position, 0, 0, temperature]
      })
    return send(c, { answer: { data: { data: { formatTime: answer[0]?.time, stations } } }, source })
  })

  return routes
}

function isRanking(type: string): type is Ranking {
  return Object.hasOwn(rankings, type)
}

/** All rankings ask the same, and share the answer: the source counts each place of each question. */
function pathOf(asked: readonly Place[]): string {
  const latitudes = asked.map(([, , latitude]) => latitude)
  const longitudes = asked.map(([, , , longitude]) => longitude)
  const wanted = 'current=temperature_2m&daily=temperature_2m_max,temperature_2m_min'
  return `/v1/forecast?latitude=${latitudes}&longitude=${longitudes}&${wanted}&forecast_days=1&timezone=Asia/Shanghai`
}

/** Leaves out the places that the model doesn't know. */
function readTemperatures(text: string, asked: readonly Place[], ranking: Ranking) {
  const replies = plainObjectsIn(JSON.parse(text))
  if (replies.length !== asked.length) throw new Error('not the places that were asked for')
  const { part, member } = rankings[ranking]
  const found = asked.flatMap((place, index) => {
    const values = replies[index]?.[part]
    if (!isPlainObject(values)) return []
    // Of a day there is a list, with one value for the one day.
    const [temperature, time] = [values[member], values.time].map((value) => [value].flat()[0])
    return typeof temperature === 'number' ? [{ place, temperature, time: String(time ?? '').replace('T', ' ') }] : []
  })
  if (found.length === 0) throw new Error('no temperatures')
  return found
}

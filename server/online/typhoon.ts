import { Hono } from 'hono'
import { type Ask, send } from './ask'

const folder = '/weatherservice/typhoon/jsons'

/** The track of the storm that is on its way, or else of the last one. */
export function typhoon(ask: Ask): Hono {
  return new Hono().get('/api/v1/vantor/typhoon', async (c) => {
    const list = await ask('TYPHOON', { path: `${folder}/list_default`, read: latestStorm })
    const storm = list.answer
    if (!storm) return send(c, { ...list, answer: { status: 'none', path: [] } })
    const track = await ask('TYPHOON', { path: `${folder}/view_${storm.id}`, read: trackIn })
    // A kept list may miss a newer storm.
    const source = list.source.kept ? list.source : track.source
    const { name, name_en, status } = storm
    return send(c, { source, answer: { status, name, name_en, ...track.answer } })
  })
}

/** Storms count up within a year: the highest number is the last one. One without a number has no name yet. */
function latestStorm(text: string) {
  const storms = listOf(objectIn(text).typhoonList).map(([id, english, chinese, number, , , , state]) => ({
    id: Number(id),
    name: chinese || english,
    name_en: english,
    number: Number(number) || 0,
    status: state === 'start' ? 'active' : 'past',
  }))
  const rank = (storm: (typeof storms)[number]) => (storm.status === 'active' ? 1e6 : 0) + storm.number
  return storms.filter(({ id }) => id > 0).sort((a, b) => rank(b) - rank(a))[0]
}

function trackIn(text: string) {
  const points = listOf(listOf([objectIn(text).typhoon])[0]?.[8])
  const last = points.at(-1)
  if (!last) throw new Error('no track')
  return {
    update_time: timeInChina(Number(last[2])),
    path: points.map(([, , , , lng, lat, pressure, speed]) => ({ lng, lat, power: windForce(speed), speed, pressure })),
  }
}

/** The replies are calls of a function, some with double brackets. */
function objectIn(text: string) {
  return JSON.parse(text.slice(text.indexOf('{'), text.lastIndexOf('}') + 1))
}

function listOf(value: unknown): unknown[][] {
  if (!Array.isArray(value)) throw new Error('no list')
  return value.filter(Array.isArray)
}

/** The wind, in metres per second, with which each force from 1 to 17 begins. */
const forces = [0.3, 1.6, 3.4, 5.5, 8, 10.8, 13.9, 17.2, 20.8, 24.5, 28.5, 32.7, 37, 41.5, 46.2, 51, 56.1]

function windForce(speed: unknown): number | undefined {
  return typeof speed === 'number' ? forces.filter((force) => force <= speed).length : undefined
}

function timeInChina(time: number): string {
  return new Date(time + 8 * 3_600_000).toISOString().slice(0, 16).replace('T', ' ')
}

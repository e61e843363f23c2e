import { Hono } from 'hono'
import { type Ask, SourceFailure, send } from './ask'
import { calledObject } from './called_object'

const folder = '/weatherservice/typhoon/jsons'

/** Places along the coast: the storm that is nearest to one of them matters most. */
const coast = [
  [109.5, 18.2],
  [114.2, 22.3],
  [118.1, 24.5],
  [121.5, 25],
  [121.5, 31.2],
  [120.4, 36.1],
  [121.6, 38.9],
] as const

/**
 * The tracks of the storms that are on their way, the nearest to China first, or else of the last one. One whose track
 * can't be had hides none of the others.
 */
export function typhoon(ask: Ask): Hono {
  return new Hono().get('/api/v1/vantor/typhoon', async (c) => {
    const list = await ask('TYPHOON', { path: `${folder}/list_default`, read: stormsToShow })
    const found = await Promise.all(
      list.answer.map(({ id, ...storm }) =>
        ask('TYPHOON', { path: `${folder}/view_${id}`, read: trackIn }).then(
          ({ answer, source }) => ({ source, storm: { ...storm, ...answer } }),
          () => ({ source: list.source, storm: { ...storm, path: [] } }),
        ),
      ),
    )
    if (found.length > 0 && found.every(({ storm }) => storm.path.length === 0)) throw new SourceFailure('TYPHOON')
    found.sort((one, other) => distanceOf(one.storm.path) - distanceOf(other.storm.path))
    const [nearest, ...others] = found
    if (!nearest) return send(c, { ...list, answer: { status: 'none', path: [] } })
    // A kept list may miss a newer storm.
    const source = list.source.kept ? list.source : nearest.source
    return send(c, { source, answer: { ...nearest.storm, others: others.map(({ storm }) => storm) } })
  })
}

/**
 * Storms count up within a year: the highest number, such as 2613, is the last one. What has none, or one like 20260015, has
 * no name yet, and may never get one.
 */
function stormsToShow(text: string) {
  const storms = listOf(calledObject(text).typhoonList)
    .map(([id, english, chinese, number, , , , state]) => ({
      id: Number(id),
      name: chinese || english,
      name_en: english,
      number: /^\d{4}$/.test(String(number)) ? Number(number) : 0,
      status: state === 'start' ? 'active' : 'past',
    }))
    .filter(({ id }) => id > 0)
    .sort((one, other) => other.number - one.number)
  const active = storms.filter(({ status }) => status === 'active')
  const last = storms.filter(({ number }) => number > 0).slice(0, 1)
  return (active.length > 0 ? active : last).map(({ number: _, ...storm }) => storm)
}

function distanceOf(path: ReturnType<typeof trackIn>['path']): number {
  const last = path.at(-1)
  if (!last) return Number.MAX_VALUE
  const { lng, lat } = last
  return Math.min(...coast.map(([east, north]) => Math.hypot(Number(lng) - east, Number(lat) - north)))
}

function trackIn(text: string) {
  const points = listOf(listOf([calledObject(text).typhoon])[0]?.[8])
  const last = points.at(-1)
  if (!last) throw new Error('no track')
  return {
    update_time: timeInChina(Number(last[2])),
    path: points.map(([, , , , lng, lat, pressure, speed]) => ({ lng, lat, power: windForce(speed), speed, pressure })),
  }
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

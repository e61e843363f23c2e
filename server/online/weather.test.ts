import type { ServerResponse } from 'node:http'
import { afterEach, expect, test, vi } from 'vitest'
import { testServer } from '../test_server'
import { standIn } from './stand_in'

afterEach(() => vi.useRealTimers())

/** The further south, the warmer; nothing is known of Beijing. */
function forecast(response: ServerResponse) {
  const latitudes = new URL(response.req.url ?? '', 'http://source').searchParams.get('latitude')?.split(',') ?? []
  const replies = latitudes.map((latitude) => ({
    latitude: Number(latitude),
    timezone: 'Asia/Shanghai',
    current: { time: '2026-12-30T10:15', interval: 900, temperature_2m: latitude === '39.92' ? null : 40 - +latitude },
    daily: { time: ['2026-12-30'], temperature_2m_max: [50 - +latitude], temperature_2m_min: [30 - +latitude] },
  }))
  response.end(JSON.stringify(replies))
}

test('the cities of the map share one question, and the rankings another', async () => {
  const { asked, address } = await standIn({ '/v1/forecast': forecast })
  const { call } = testServer(undefined, { WEATHER: address })
  const temperature = async (city: string) =>
    (await call('GET', `/ext/board/api/v1/misc/weather?city=${encodeURIComponent(city)}`)).temperature
  expect(await temperature('广州')).toBeCloseTo(40 - 23.13)
  expect(await temperature('北京')).toBeNull()
  expect(await temperature('桃花源')).toBeUndefined()

  const ranking = async (type: string) => {
    const { data } = await call('GET', `/api/v1/tools/weather-ranking?type=${type}`)
    const { formatTime, stations } = data.data
    return [formatTime, stations.length, ...stations[0].slice(0, 5), Math.round(stations[0][5])]
  }
  const south = ['海南', '三沙', '16.83°N 112.35°E', 0, 0]
  expect(await ranking('hourly')).toEqual(['2026-12-30 10:15', 367, ...south, 23])
  expect(await ranking('max')).toEqual(['2026-12-30', 368, ...south, 33])
  expect(await ranking('min')).toEqual(['2026-12-30', 368, '黑龙江', '大兴安岭地区', '52.34°N 124.71°E', 0, 0, -22])
  expect(asked).toHaveLength(2)
})

test('whoever refreshes all day long stays below the 10,000 places for which the source answers', async () => {
  const { asked, address } = await standIn({ '/v1/forecast': forecast })
  const { call } = testServer(undefined, { WEATHER: address })
  vi.useFakeTimers({ toFake: ['Date'], now: Date.UTC(2026, 11, 30) })
  for (let minutes = 0; minutes < 24 * 60; minutes += 10) {
    expect(await call('GET', '/api/v1/tools/weather-ranking?type=hourly')).toMatchObject({ status: 200 })
    expect(await call('GET', `/ext/board/api/v1/misc/weather?city=${encodeURIComponent('广州')}`)).toMatchObject({
      status: 200,
    })
    vi.setSystemTime(Date.now() + 10 * 60_000)
  }
  const places = asked.flatMap((path) => /latitude=([^&]+)/.exec(path)?.[1]?.split(',') ?? [])
  expect(places.length).toBeLessThan(10_000)
})

import { afterEach, expect, test, vi } from 'vitest'
import { testServer } from '../test_server'
import { standIn } from './stand_in'

afterEach(() => vi.useRealTimers())

const folder = '/weatherservice/typhoon/jsons'
const list = (...storms: unknown[]) => `typhoon_jsons_list_default((${JSON.stringify({ typhoonList: storms })}))`
const time = Date.UTC(2026, 10, 7, 6)
const point = ['9', '202611070600', time, 'TS', 128.4, 17.9, 985, 25, 'NW', 18, [], { BABJ: [] }]
const view = `typhoon_jsons_view_3100002(${JSON.stringify({ typhoon: [3100002, 'BETA', '乙', 2626, 2626, null, '', null, [point]] })})`
const past = [3100002, 'BETA', '乙', 2626, '2626', null, '一种花', 'stop']
const depression = [3100003, 'nameless', '热带低压', '20260028', '20260028', 20260028, null, 'stop']
const older = [3100001, 'ALPHA', '甲', 2625, '2625', null, '一座山', 'stop']
const track = {
  update_time: '2026-11-07 14:00',
  path: [{ lng: 128.4, lat: 17.9, power: 10, speed: 25, pressure: 985 }],
}

test.each([
  [
    'the last storm, when none is on its way',
    list(depression, older, past),
    { name: '乙', name_en: 'BETA', status: 'past', ...track, others: [] },
  ],
  [
    'the one on its way, though it has no name or number yet',
    list(older, [3100002, 'nameless', null, null, null, null, null, 'start']),
    { name: 'nameless', name_en: 'nameless', status: 'active', ...track, others: [] },
  ],
  ['none before the first of the year that got a name', list(depression), { status: 'none', path: [] }],
])('the storm is %s', async (_what, storms, answer) => {
  const source = await standIn({ [`${folder}/list_default`]: storms, [`${folder}/view_3100002`]: view })
  const reply = await testServer(undefined, { TYPHOON: source.address }).call('GET', '/api/v1/vantor/typhoon')
  expect(reply).toEqual(answer)
})

test('of several storms the nearest to China comes first, and one without a track last', async () => {
  const far = view.replace('128.4,17.9', '160,15')
  const active = (id: number, name: string) => [id, name, name, id, String(id), null, '', 'start']
  const source = await standIn({
    [`${folder}/list_default`]: list(active(3, '新'), active(2, '远'), active(1, '近'), past),
    [`${folder}/view_1`]: view,
    [`${folder}/view_2`]: far,
  })
  const reply = await testServer(undefined, { TYPHOON: source.address }).call('GET', '/api/v1/vantor/typhoon')
  expect(reply).toMatchObject({
    name: '近',
    others: [
      { name: '远', path: [{ lng: 160 }] },
      { name: '新', path: [] },
    ],
  })
})

test('a storm outlives its source for six hours', async () => {
  vi.useFakeTimers({ toFake: ['Date'], now: time })
  const source = await standIn({ [`${folder}/list_default`]: list(past), [`${folder}/view_3100002`]: view })
  const server = testServer(undefined, { TYPHOON: source.address })
  const ask = async () => (await server.app.request('/api/v1/vantor/typhoon')).status
  expect(await ask()).toBe(200)
  source.stop()
  vi.setSystemTime(time + 5.9 * 3_600_000)
  expect(await ask()).toBe(200)
  vi.setSystemTime(time + 6.1 * 3_600_000)
  expect(await ask()).toBe(502)
})

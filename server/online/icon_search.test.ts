import sharp from 'sharp'
import { expect, test } from 'vitest'
import { testServer } from '../test_server'

const { call } = testServer()
const find = async (q: string, page = 1) =>
  (await call('GET', `/api/v1/vantor/icon-search?q=${encodeURIComponent(q)}&page=${page}`)).data

test('finds icons by Chinese and English words, those that are called so first', async () => {
  const { count, icons } = await find('首页')
  expect([count, icons.map(({ name }: { name: string }) => name)]).toEqual([2, ['首页', '首页']])
  expect((await find('設置')).icons[0].name).toBe('设置')
  expect((await find('Home')).count).toBeGreaterThan(2)
  expect([await find('没有这个'), await find(' ')]).toEqual(Array(2).fill({ count: 0, icons: [] }))
})

test('gives them page by page, each a picture that can be drawn', async () => {
  const [first, second] = [await find('文件'), await find('文件', 2)]
  expect(first.icons).toHaveLength(30)
  const ids = [...first.icons, ...second.icons].map(({ id }) => id)
  expect(new Set(ids).size).toBe(Math.min(first.count, 60))
  for (const { show_svg } of second.icons) {
    const { channels } = await sharp(Buffer.from(show_svg)).stats()
    expect(channels[3]?.max).toBeGreaterThan(0)
  }
})

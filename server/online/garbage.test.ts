import { expect, test } from 'vitest'
import { parseGarbage } from '@/domain/services/feeds/query_replies'
import { testServer } from '../test_server'

test.each([
  ['剩饭', '剩饭 2'],
  ['碎玻璃', '碎玻璃 0'],
  ['电池', '干电池 3, 充电电池 1, 纽扣电池 1, 蓄电池 1, 锂电池 1, 氧化汞电池 1'],
  ['一个旧手机壳', '手机壳 3'],
  ['面包袋', ''],
  ['CD', 'CD 0'],
  ['舊報紙？', '旧报纸 0'],
  ['宇宙飞船', ''],
  [`剩饭${'！'.repeat(100)}吗`, '剩饭 2'],
])('%s has its class', async (word, expected) => {
  const reply = await testServer().app.request(`/api/v1/vantor/garbage-classification?word=${encodeURIComponent(word)}`)
  expect(
    parseGarbage(await reply.text())
      .map(({ name, type }) => `${name} ${type}`)
      .join(', '),
  ).toBe(expected)
})

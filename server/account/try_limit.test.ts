import { expect, test } from 'vitest'
import { testContext } from '../database/test_database'
import { visitorLimit } from './try_limit'

test('whoever holds a large IPv6 network gets four times the tries of one visitor, not thousands of times', async () => {
  const { database, ready } = testContext()
  await ready
  const limit = visitorLimit(database, 'guesses', 2, 60_000)
  const allowed = async (visitors: readonly string[]) => {
    const answers = await Promise.all(visitors.map((visitor) => limit.take(visitor, 'a')))
    return answers.filter(Boolean).length
  }
  const networks = Array.from({ length: 9 }, (_, at) => `2001:db8:1:${at}::`)
  expect(await allowed(['1.1.1.1', '1.1.1.1', '1.1.1.1', '1.1.1.2'])).toBe(3)
  expect(await allowed([...networks, ...networks])).toBe(8)
  expect(await allowed(['2001:db8:2::'])).toBe(1)
})

import { expect, test } from 'vitest'
import { frontOf, visitorOf } from './front'
import { testServer } from './test_server'

const { proxies } = frontOf({ PROXIES: '127.0.0.1, 10.0.0.0/8 fd00::/8' })

test.each([
  ['the sender, who makes up a list', '9.9.9.9', '1.1.1.1', '9.9.9.9'],
  ['whom the proxy heard', '127.0.0.1', '1.1.1.1, 9.9.9.9', '9.9.9.9'],
  ['whom the outer of two proxies heard', '::ffff:127.0.0.1', '1.1.1.1, 9.9.9.9, 10.1.2.3', '9.9.9.9'],
  ['a proxy that asks by itself', '10.1.2.3', '', '10.1.2.3'],
  ['the network of an IPv6 address', 'fd00::1', '2001:db8:1:2:aa::5', '2001:db8:1:2::'],
])('the visitor is %s', (_who, sender, forwarded, visitor) => {
  expect(visitorOf(sender, forwarded, proxies)).toBe(visitor)
})

test('a proxy that is no address is refused', () => {
  expect(() => frontOf({ PROXIES: 'nginx' })).toThrow('PROXIES 里的「nginx」')
})

test('the server answers to its own names alone', async () => {
  const { app } = testServer(undefined, {}, undefined, frontOf({ NAMES: 'App.example' }))
  const statusOf = async (host: string) => (await app.request(`http://${host}/api/v1/config`)).status
  expect(await Promise.all(['app.example', 'localhost', 'evil.example'].map(statusOf))).toEqual([200, 200, 421])
})

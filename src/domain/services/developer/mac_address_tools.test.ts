import { expect, test } from 'vitest'
import { formatMac, generate, type MacAddressFormat } from './mac_address_tools'

test.each<[MacAddressFormat, boolean, string]>([
  ['colon', true, '02:1A:2B:3C:4D:5E'],
  ['hyphen', true, '02-1A-2B-3C-4D-5E'],
  ['ciscoDot', false, '021a.2b3c.4d5e'],
  ['plain', true, '021A2B3C4D5E'],
])('writes %s, in capitals: %s', (format, uppercase, expected) => {
  expect(formatMac(Uint8Array.of(2, 0x1a, 0x2b, 0x3c, 0x4d, 0x5e), format, uppercase)).toBe(expected)
})

test.each([
  ['unicast', 'locallyAdministered', /^.[26AE]/],
  ['unicast', 'universallyAdministered', /^.[048C]/],
  ['multicast', 'locallyAdministered', /^.[37BF]/],
  ['multicast', 'universallyAdministered', /^.[159D]/],
] as const)('%s, %s shows in the first byte', (kind, administration, first) => {
  const options = { kind, administration, format: 'colon', uppercase: true } as const
  const addresses = generate({ ...options, count: 100 })
  expect(new Set(addresses).size).toBe(100)
  for (const address of addresses) expect(address).toMatch(first)
  expect(() => generate({ ...options, count: 101 })).toThrow('生成数量必须在 1 到 100 之间')
})

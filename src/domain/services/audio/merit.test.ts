import { expect, test } from 'vitest'
import { decode } from './merit'

test.each([
  ['{"merit":12.9}', 12],
  ['{"merit":null}', 0],
  ['{}', 0],
])('%s is read as %d', (text, merit) => expect(decode(text)).toBe(merit))

test.each(['[]', '{"merit":"3"}', ''])('%j is refused', (text) => expect(() => decode(text)).toThrow())

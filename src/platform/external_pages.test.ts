import { expect, test } from 'vitest'
import { parseExternalUrl } from './external_url'
import { allowsFraming } from './framing'

test.each([
  ['https://example.com/a?b#c', true],
  ['otherapp://item/1', true],
  ['tel:10086', false],
  ['mailto:a@example.com', false],
  ['/relative', false],
  ['javascript://host/%0aalert(1)', false],
  ['JavaScript:alert(1)', false],
  ['data:text/html,x', false],
  ['file://host/etc/passwd', false],
  ['blob:https://example.com/1', false],
  ['about:blank', false],
])('%s may be opened: %s', (address, allowed) => {
  expect(parseExternalUrl(address) !== undefined).toBe(allowed)
})

const own = 'http://localhost:4000'
const site = 'https://example.com'
test.each([
  [{}, site, true],
  [{ 'x-frame-options': 'SAMEORIGIN' }, site, false],
  [{ 'x-frame-options': 'SAMEORIGIN' }, own, true],
  [{ 'x-frame-options': 'Deny' }, own, false],
  [{ 'content-security-policy': "default-src 'self'" }, site, true],
  [{ 'content-security-policy': "default-src 'self'; frame-ancestors 'self' https://a.example" }, site, false],
  [{ 'content-security-policy': "frame-ancestors 'self'" }, own, true],
  [{ 'content-security-policy': "frame-ancestors *, frame-ancestors 'none'" }, site, false],
  [{ 'content-security-policy': 'frame-ancestors *', 'x-frame-options': 'DENY' }, site, true],
])('headers %j of %s allow a frame: %s', (headers, origin, allowed) => {
  expect(allowsFraming(new Headers(headers as Record<string, string>), origin, own)).toBe(allowed)
})

import { expect, test } from 'vitest'
import { legalPages } from './legal_pages'

test.each([
  ['?scheme=dark', 'style="color-scheme: dark"', 'href="/app/privacy.html?scheme=dark"'],
  ['?scheme="><script>', '<html lang="zh-CN">', 'href="/app/privacy.html"'],
])('the terms asked for with "%s" carry %s and lead on to %s', async (query, start, link) => {
  const text = await (await legalPages().request(`/app/terms.html${query}`)).text()
  expect(text).toContain(start)
  expect(text).toContain(link)
})

import { afterEach, expect, test, vi } from 'vitest'
import { relayFetch } from './relay_fetch'

const page = (token: string) => `<meta name="relay-token" content="${token}">`

afterEach(() => {
  vi.unstubAllGlobals()
  document.querySelector('meta[name="relay-token"]')?.remove()
})

test('a page with an old token takes the new one from the server and asks again, with the same body', async () => {
  document.head.insertAdjacentHTML('beforeend', page('old'))
  const asked: unknown[] = []
  vi.stubGlobal('fetch', async (url: URL, { headers, body }: RequestInit) => {
    if (url.pathname === '/') return new Response(page('new'))
    const token = new Headers(headers).get('relay-token')
    asked.push([token, body])
    const head = encodeURIComponent(JSON.stringify({ status: 200, reason: '', headers: [] }))
    return token === 'new'
      ? new Response('ok', { headers: { 'relay-answer': head } })
      : new Response('', { status: 401 })
  })
  const ask = async () => (await relayFetch('https://example.com', { method: 'POST', body: 'x' })).text()
  expect([await ask(), await ask()]).toEqual(['ok', 'ok'])
  expect(asked).toEqual(['old', 'new', 'new'].map((token) => [token, 'x']))
})

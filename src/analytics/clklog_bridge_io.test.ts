import { afterEach, expect, test, vi } from 'vitest'
import { decodeUtf8, fromBase64 } from '@/core/bytes'
import { setClkLogEnabled, trackClkLog } from './clklog_bridge_io'

afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllEnvs()
  vi.unstubAllGlobals()
})

test('the receiver gets what is reported of each event, and nothing once it is switched off', async () => {
  vi.useFakeTimers()
  vi.stubEnv('VITE_RECEIVER_ORIGIN', 'https://receiver.example')
  const fetch = vi.fn(async (_url: URL, _request: RequestInit) => new Response('{}'))
  vi.stubGlobal('fetch', fetch)

  expect(trackClkLog('app_open', {})).toBe(false)
  setClkLogEnabled(true)
  trackClkLog('page_view', { page: 'home', note: '私人内容' })
  trackClkLog('tool_opened', { tool_id: 7 })
  await vi.advanceTimersByTimeAsync(15_000)
  const body = fetch.mock.lastCall?.[1].body as URLSearchParams
  expect(JSON.parse(decodeUtf8(fromBase64(body.get('data_list') ?? '')))).toMatchObject([
    { event: '$AppViewScreen', properties: { page: 'home', $screen_name: 'home' } },
    { event: 'tool_opened', properties: { tool_id: '7' } },
  ])
  expect(String(body)).not.toContain('note')

  trackClkLog('app_open', {})
  setClkLogEnabled(false)
  await vi.advanceTimersByTimeAsync(15_000)
  expect(fetch).toHaveBeenCalledTimes(1)
})

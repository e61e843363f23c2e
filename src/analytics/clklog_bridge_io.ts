import { encodeUtf8, toBase64 } from '@/core/bytes'
import { ServiceOrigins } from '@/core/env/build_settings'
import { relayFetch } from '@/platform/http/relay_fetch'

/** Nothing else of an event leaves for the receiver. */
const reported = [
  'tool_id',
  'result',
  'failure_category',
  'page',
  'route',
  'favorite_state',
  'announcement_id',
  'update_version',
]
const flushInterval = 15_000
const batchSize = 100

/** Tells the events of one run from those of others, and nothing about the user. */
const runId = Math.random().toString(36).slice(2)
let enabled = false
let events: object[] = []

export function setClkLogEnabled(on: boolean): boolean {
  enabled = on
  if (!on) events = []
  return true
}

/** Whether the receiver will hear of the event. */
export function trackClkLog(name: string, properties: Readonly<Record<string, unknown>>): boolean {
  if (!enabled) return false
  const texts = Object.fromEntries(
    reported.flatMap((key) => (properties[key] == null ? [] : [[key, String(properties[key])]])),
  )
  const event =
    name === 'page_view'
      ? { event: '$AppViewScreen', properties: { ...texts, $screen_name: texts.route ?? texts.page ?? '/' } }
      : { event: name, properties: texts }
  if (events.length === 0) setTimeout(flush, flushInterval)
  events = [...events, { type: 'track', distinct_id: runId, time: Date.now(), ...event }].slice(-batchSize)
  return true
}

async function flush(): Promise<void> {
  const batch = events
  events = []
  if (batch.length === 0) return
  const body = new URLSearchParams({ data_list: toBase64(encodeUtf8(JSON.stringify(batch))) })
  await relayFetch(`${ServiceOrigins.receiver}/receiver/api/gp?project=tessel`, { method: 'POST', body }).catch(
    () => {},
  )
}

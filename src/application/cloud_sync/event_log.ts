import { trackClkLog } from '@/analytics/clklog_bridge_io'
import { trackUmeng } from '@/analytics/umeng_bridge_io'
import { newTimeId } from '@/core/dates'
import { appVersion } from '@/core/env/app_version'
import { oneAtATime } from '@/core/one_at_a_time'
import { platform } from '@/data/remote/tessel_backend_api'
import { exclusive } from '@/platform/storage/exclusive'
import type { EventRecord, SyncStore } from './sync_state'

const mostEvents = 100

/** Counts which functions are used, as long as the user allows it. Nothing here fails or waits for an answer. */
export class EventLog {
  constructor(
    private readonly store: SyncStore,
    private readonly send: (events: readonly EventRecord[]) => Promise<unknown>,
  ) {}

  async track(name: string, properties: EventRecord['properties']): Promise<void> {
    await this.store.loaded
    if (!this.store.value.analyticsEnabled) return
    const newDeviceId = `device-${newTimeId()}`
    await this.store.update(({ deviceId, events, ...state }) => {
      const anonymous_id = deviceId ?? newDeviceId
      const event = { event_name: name, anonymous_id, platform, app_version: appVersion, properties }
      return { ...state, deviceId: anonymous_id, events: [...events, event].slice(-mostEvents) }
    })
    trackClkLog(name, properties)
    trackUmeng(name, properties)
  }

  /** Sends what is there. What could not be sent waits for the next time. */
  readonly flush = oneAtATime(() =>
    exclusive('tessel_cloud_events', async () => {
      await this.store.loaded
      const { events, analyticsEnabled } = this.store.value
      if (events.length === 0 || !analyticsEnabled) return
      try {
        await this.send(events)
      } catch {
        return
      }
      await this.store.update((state) => ({ ...state, events: without(state.events, events) }))
    }),
  )
}

/** Records have no names of their own, so each sent one takes one equal record with it. */
function without(events: readonly EventRecord[], sent: readonly EventRecord[]): EventRecord[] {
  const texts = sent.map((event) => JSON.stringify(event))
  return events.filter((event) => {
    const index = texts.indexOf(JSON.stringify(event))
    if (index >= 0) texts.splice(index, 1)
    return index < 0
  })
}

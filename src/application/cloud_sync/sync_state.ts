import { isPlainObject, plainObjectsIn } from '@/core/plain_object'
import { StoredValue } from '@/platform/storage/stored_value'
import { isPendingWrite, type PendingWrite } from './pending_writes'

export interface EventRecord {
  readonly event_name: string
  readonly anonymous_id: string
  readonly platform: string
  readonly app_version: string
  readonly properties: Readonly<Record<string, unknown>>
}

/** What this browser keeps about its cloud between runs, for all tabs and accounts. */
export interface SyncState {
  readonly deviceId: string | null
  readonly events: readonly EventRecord[]
  readonly pendingWrites: readonly PendingWrite[]
  /** Whose changes are those that are made signed out: the account that was signed in last. */
  readonly account?: string
  /** The account whose lists have plain names on this device: the first that signed in. */
  readonly firstAccount?: string
  /** The same for what people write. All accounts once shared that: then it is the one that was signed in last. */
  readonly firstWriter?: string
  /** Under which account's names the lists of another one lie here: of the same person, who once had to begin anew. */
  readonly heirs?: Readonly<Record<string, string>>
  /** The last known choice, which also holds before the cloud is connected. */
  readonly analyticsEnabled: boolean
}

export const emptySyncState: SyncState = { deviceId: null, events: [], pendingWrites: [], analyticsEnabled: true }

export interface SyncStore {
  readonly loaded: Promise<void>
  readonly value: SyncState
  /** Never fails. */
  update(change: (state: SyncState) => SyncState): Promise<void>
}

export function openSyncStore(): SyncStore {
  const stored = new StoredValue<SyncState>('tessel_cloud_state_v2', {
    empty: emptySyncState,
    decode: (text) => {
      const stored: unknown = JSON.parse(text)
      if (!isPlainObject(stored)) throw new Error('not a sync state')
      return {
        ...emptySyncState,
        ...stored,
        events: plainObjectsIn(stored.events) as unknown as EventRecord[],
        pendingWrites: plainObjectsIn(stored.pendingWrites).filter(isPendingWrite),
      }
    },
  })
  return {
    loaded: stored.loaded,
    get value() {
      return stored.value
    },
    update: (change) => stored.keep(change),
  }
}

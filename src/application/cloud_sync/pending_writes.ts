import type { PlainObject } from '@/core/plain_object'
import { applyChange, type CloudSnapshot } from './cloud_snapshot'

/** What the user changed. A set of favourites lists the tools that were decided, and those of them that are marked. */
export type Write =
  | { readonly domain: 'recent'; readonly toolId: string }
  | { readonly domain: 'recent-clear' }
  | {
      readonly domain: 'rating'
      readonly toolId: string
      readonly rating: number | null
      /** By this device's clock; older versions didn't keep it. */
      readonly ratedAt?: number
    }
  | { readonly domain: 'favorites'; readonly active: readonly string[]; readonly known: readonly string[] }
  | { readonly domain: 'preferences'; readonly values: PlainObject }

/** A change on its way to the cloud of one account; without an account to that of the first one that signs in. */
export type PendingWrite = Write & { readonly key: string; readonly account?: string }

const domains: readonly unknown[] = ['recent', 'recent-clear', 'rating', 'favorites', 'preferences']
/** Of the tools that were opened; whatever the user decided stays until it is sent. */
const mostOpened = 200

/** Whether a stored record is one that this version can send. */
export function isPendingWrite(record: PlainObject): record is PlainObject & PendingWrite {
  return typeof record.key === 'string' && domains.includes(record.domain)
}

/** Adds a write. Earlier ones of the same account that it makes needless leave the queue. */
export function queueWrite(writes: readonly PendingWrite[], write: PendingWrite): PendingWrite[] {
  const isReplaced = (earlier: PendingWrite) => earlier.account === write.account && replaces(write, earlier)
  const merged = writes.filter(isReplaced).reduce(merge, write)
  const queued = [...writes.filter((earlier) => !isReplaced(earlier)), merged]
  const tooOld = new Set(queued.filter(({ domain }) => domain === 'recent').slice(0, -mostOpened))
  return queued.filter((kept) => !tooOld.has(kept))
}

function replaces(write: PendingWrite, earlier: PendingWrite): boolean {
  if (write.domain === 'recent-clear') return earlier.domain === 'recent' || earlier.domain === 'recent-clear'
  return earlier.domain === write.domain && toolOf(earlier) === toolOf(write)
}

function toolOf(write: PendingWrite): string | undefined {
  return 'toolId' in write ? write.toolId : undefined
}

/** What an earlier write decided and this one doesn't goes along with it. */
function merge(write: PendingWrite, earlier: PendingWrite): PendingWrite {
  if (write.domain === 'preferences' && earlier.domain === 'preferences') {
    return { ...write, values: { ...earlier.values, ...write.values } }
  }
  if (write.domain === 'favorites' && earlier.domain === 'favorites') {
    const others = earlier.known.filter((id) => !write.known.includes(id))
    const active = others.filter((id) => earlier.active.includes(id))
    return { ...write, known: [...others, ...write.known], active: [...active, ...write.active] }
  }
  return write
}

/** The cloud's state as it will be once the write has arrived. */
export function layOver(snapshot: CloudSnapshot, write: Write): CloudSnapshot {
  switch (write.domain) {
    case 'recent':
      return applyChange(snapshot, { domain: 'recent_tools', tool_id: write.toolId, payload: { active: true } })
    case 'recent-clear':
      return applyChange(snapshot, { domain: 'recent_tools', payload: { cleared: true } })
    case 'rating': {
      const payload = { active: write.rating !== null, rating: write.rating }
      return applyChange(snapshot, { domain: 'ratings', tool_id: write.toolId, payload })
    }
    case 'favorites':
      return write.known.reduce((state, id) => {
        const payload = { active: write.active.includes(id) }
        return applyChange(state, { domain: 'favorites', tool_id: id, payload })
      }, snapshot)
    case 'preferences':
      return { ...snapshot, preferences: { ...snapshot.preferences, ...write.values } }
  }
}

/** Favourites kept out of the cloud wait here. Without them its older ones would undo them once it may have them again. */
export function isHeldBack({ domain }: Write, preferences: PlainObject): boolean {
  return domain === 'favorites' && preferences.syncFavorites === false
}

/** These say what is synchronised, and are so themselves whatever they say. */
const accountSwitches = new Set(['syncFavorites', 'syncRecentTools', 'syncSettings', 'analyticsEnabled'])

/** What the user lets the cloud have of a write: all of it, a part or nothing. */
export function allowed(write: PendingWrite, preferences: PlainObject): PendingWrite[] {
  if (write.domain === 'rating' || write.domain === 'favorites') return [write]
  if (write.domain !== 'preferences') return preferences.syncRecentTools === false ? [] : [write]
  if (preferences.syncSettings !== false) return [write]
  const values = Object.entries(write.values).filter(([key]) => accountSwitches.has(key))
  return values.length > 0 ? [{ ...write, values: Object.fromEntries(values) }] : []
}

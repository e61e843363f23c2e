import { isPlainObject, type PlainObject, plainObjectsIn } from '@/core/plain_object'

/** What the cloud keeps about one tool: `active`, and `rating` for a rated one. */
export interface CloudEntry extends PlainObject {
  readonly tool_id: string
}

/** The user's state in the cloud. The last used tool stands first. */
export interface CloudSnapshot {
  readonly preferences: PlainObject
  readonly favorites: readonly CloudEntry[]
  readonly recent_tools: readonly CloudEntry[]
  readonly ratings: readonly CloudEntry[]
}

const lists = ['favorites', 'recent_tools', 'ratings'] as const

export const emptySnapshot: CloudSnapshot = { preferences: {}, favorites: [], recent_tools: [], ratings: [] }

export function readSnapshot(reply: PlainObject): CloudSnapshot {
  const entries = Object.fromEntries(lists.map((list) => [list, entriesOf(reply[list])]))
  return { ...emptySnapshot, ...entries, preferences: objectOf(objectOf(reply.settings).values) }
}

/** Takes over one change of the gateway's feed. */
export function applyChange(snapshot: CloudSnapshot, { domain, tool_id, payload }: PlainObject): CloudSnapshot {
  const given = objectOf(payload)
  if (domain === 'settings') return { ...snapshot, preferences: objectOf(given.values) }
  const list = lists.find((name) => name === domain)
  if (!list) return snapshot
  if (given.cleared === true) return { ...snapshot, [list]: [] }
  if (tool_id == null || tool_id === '') return snapshot
  const entry = { tool_id: String(tool_id), ...given }
  const others = snapshot[list].filter((other) => other.tool_id !== entry.tool_id)
  return { ...snapshot, [list]: list === 'recent_tools' ? [entry, ...others] : [...others, entry] }
}

function entriesOf(value: unknown): CloudEntry[] {
  return plainObjectsIn(value).map((entry) => ({ ...entry, tool_id: String(entry.tool_id ?? '') }))
}

function objectOf(value: unknown): PlainObject {
  return isPlainObject(value) ? value : {}
}

export function activeIds(entries: readonly CloudEntry[]): ReadonlySet<string> {
  return new Set(entries.filter(({ active }) => active === true).map(({ tool_id }) => tool_id))
}

import { isPlainObject } from './plain_object'

/**
 * What `now` becomes by the changes that led from `before` to `after`, all of them as JSON gives them. Where both sides
 * changed the same thing, `now` has it: it is the newer one.
 */
export function mergeChanges(before: unknown, after: unknown, now: unknown): unknown {
  if (Array.isArray(before) && Array.isArray(after) && Array.isArray(now)) return mergeLists(before, after, now)
  if (isPlainObject(before) && isPlainObject(after) && isPlainObject(now)) {
    const names = Object.keys({ ...now, ...after })
    const merged = names.map((name) => [name, mergeChanges(before[name], after[name], now[name])] as const)
    return Object.fromEntries(merged.filter(([, value]) => value !== undefined))
  }
  return JSON.stringify(now) === JSON.stringify(before) ? after : now
}

function mergeLists(before: readonly unknown[], after: readonly unknown[], now: readonly unknown[]): unknown[] {
  const [old, own, others] = [byKey(before), byKey(after), byKey(now)]
  // What was added stands behind the same neighbour, or in front.
  const added = new Map<string, unknown[]>()
  let neighbour = ''
  for (const [key, each] of own) {
    if (others.has(key)) neighbour = key
    else if (!old.has(key)) added.set(neighbour, [...(added.get(neighbour) ?? []), each])
  }
  const merged = now.flatMap((each) => {
    const key = keyOf(each)
    const kept = old.has(key) ? mergeChanges(old.get(key), own.get(key), each) : each
    return [kept, ...(added.get(key) ?? [])]
  })
  return [...(added.get('') ?? []), ...merged].filter((each) => each !== undefined)
}

function byKey(list: readonly unknown[]): ReadonlyMap<string, unknown> {
  return new Map(list.map((each) => [keyOf(each), each]))
}

/** Entries are known by their id, and what has none by all that it is. */
function keyOf(value: unknown): string {
  return JSON.stringify(isPlainObject(value) ? (value.id ?? value) : value)
}

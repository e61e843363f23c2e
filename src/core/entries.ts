import { isPlainObject, type PlainObject } from './plain_object'

/** One thing in a list that the user keeps. */
export interface Entry {
  readonly id: number
}

export type Entries<E extends Entry> = readonly E[]

/** Reads a stored list. `read` throws when an entry is not of its form. */
export function decodeEntries<E extends Entry>(text: string, read: (stored: PlainObject) => E): Entries<E> {
  const stored: unknown = JSON.parse(text)
  if (!Array.isArray(stored) || !stored.every(isPlainObject)) throw new Error('not a list of entries')
  return stored.map(read)
}

export function isId(value: unknown): value is number {
  return Number.isInteger(value)
}

export function change<E extends Entry>(
  entries: Entries<E>,
  { id }: Entry,
  changed: Partial<Omit<E, 'id'>>,
): Entries<E> {
  return entries.map((entry) => (entry.id === id ? { ...entry, ...changed } : entry))
}

export function remove<E extends Entry>(entries: Entries<E>, { id }: Entry): Entries<E> {
  return entries.filter((entry) => entry.id !== id)
}

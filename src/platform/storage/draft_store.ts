import { createStore, promisifyRequest } from 'idb-keyval'

/** What is known of a draft. Its parts lie beside it, each under its own number. */
export interface DraftHead {
  readonly id: string
  readonly name: string
  readonly savedAt: number
  readonly order: readonly number[]
}

export type StoredPart = readonly [part: unknown, place: number]

interface DraftChange {
  readonly put: readonly StoredPart[]
  readonly remove?: readonly number[]
  /** Until it comes, the draft reads as before. */
  readonly head?: DraftHead
}

const store = createStore('tesselpack_drafts', 'parts')
const heads = 'heads'
const under = (key: string) => IDBKeyRange.bound([key], [key, []])

export const DraftStore = {
  /** The newest first. */
  async heads(): Promise<readonly DraftHead[]> {
    const all = await store('readonly', (parts) => promisifyRequest<DraftHead[]>(parts.getAll(under(heads))))
    return all.sort((one, other) => other.savedAt - one.savedAt)
  },

  async read({ id, order }: DraftHead): Promise<readonly StoredPart[]> {
    const read = (parts: IDBObjectStore) => order.map((place) => promisifyRequest<unknown>(parts.get([id, place])))
    const found = await store('readonly', (parts) => Promise.all(read(parts)))
    return found.map((part, at) => [part, order[at] ?? 0] as const).filter(([part]) => part !== undefined)
  },

  /** All of it or nothing. */
  change: (id: string, { put, remove = [], head }: DraftChange): Promise<void> =>
    store('readwrite', (parts) => {
      for (const [part, place] of put) parts.put(part, [id, place])
      for (const place of remove) parts.delete([id, place])
      if (head) parts.put(head, [heads, id])
      return committed(parts)
    }),

  remove: (id: string): Promise<void> =>
    store('readwrite', (parts) => {
      parts.delete([heads, id])
      parts.delete(under(id))
      return committed(parts)
    }),
}

/** Asked for at once, so that it is also done when the page goes away right after. */
function committed({ transaction }: IDBObjectStore): Promise<void> {
  transaction.commit()
  return promisifyRequest<void>(transaction as IDBTransaction)
}

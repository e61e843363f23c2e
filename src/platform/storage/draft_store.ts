import { promisifyRequest } from 'idb-keyval'
import { committed, openStore } from './open_store'

/** What is known of a draft. Its parts lie beside it, each under its own number. */
export interface DraftHead {
  readonly id: string
  readonly name: string
  /** Without it the first account's on this device. */
  readonly owner?: string
  readonly savedAt: number
  readonly order: readonly number[]
}

export function ownerOf({ owner = '' }: DraftHead): string {
  return owner
}

export type StoredPart = readonly [part: unknown, place: number]

interface DraftChange {
  readonly put: readonly StoredPart[]
  readonly remove?: readonly number[]
  /** Until it comes, the draft reads as before. */
  readonly head?: DraftHead
}

const store = openStore('tesselpack_drafts', 'parts')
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
    return found.map((part, at) => [packed(part), order[at] ?? 0] as const).filter(([part]) => part !== undefined)
  },

  /** All of it or nothing. */
  async change(id: string, change: DraftChange): Promise<void> {
    try {
      await write(id, change)
    } catch (error) {
      if (!change.put.some(([part]) => part instanceof Blob)) throw error
      await write(id, { ...change, put: await Promise.all(change.put.map(unpacked)) })
    }
  },

  async removeOf(owner: string): Promise<void> {
    const own = (await DraftStore.heads()).filter((head) => ownerOf(head) === owner)
    await Promise.all(own.map(({ id }) => DraftStore.remove(id)))
  },

  remove: (id: string): Promise<void> =>
    store('readwrite', (parts) => {
      parts.delete([heads, id])
      parts.delete(under(id))
      return committed(parts)
    }),
}

function write(id: string, { put, remove = [], head }: DraftChange): Promise<void> {
  return store('readwrite', (parts) => {
    for (const [part, place] of put) parts.put(part, [id, place])
    for (const place of remove) parts.delete([id, place])
    if (head) parts.put(head, [heads, id])
    return committed(parts)
  })
}

/** WebKit's private pages store no files, but what is in them. */
const fileBytes = 'fileBytes'

async function unpacked([part, place]: StoredPart): Promise<StoredPart> {
  return [part instanceof Blob ? { [fileBytes]: await part.arrayBuffer(), type: part.type } : part, place]
}

function packed(part: unknown): unknown {
  if (typeof part !== 'object' || part === null || !(fileBytes in part)) return part
  const { [fileBytes]: bytes, type } = part as { [fileBytes]: ArrayBuffer; type: string }
  return new Blob([bytes], { type })
}

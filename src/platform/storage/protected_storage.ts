import { del, get, set, update } from 'idb-keyval'
import { decodeUtf8, encodeUtf8 } from '@/core/bytes'
import { exclusive } from './exclusive'
import { openStore } from './open_store'

interface Sealed {
  readonly iv: Uint8Array<ArrayBuffer>
  readonly data: ArrayBuffer
}

const records = openStore('tesselpack_protected', 'records')
const keys = openStore('tesselpack_protection_key', 'keys')
const changes = new BroadcastChannel('tesselpack_protected')
/** Browsers encrypt only on https and localhost. Elsewhere the values live as long as the page. */
const memory = new Map<string, string>()

/** Secrets, one text for each key. They are stored encrypted, under a key that the browser never hands out. */
export const ProtectedStorage = {
  /** Undefined also when the record can't be decrypted, or when the browser refuses to give it. */
  async read(key: string): Promise<string | undefined> {
    if (!globalThis.isSecureContext) return memory.get(key)
    return readRecord(key).catch((error) => {
      console.debug(`[storage] ${key}: `, error)
      return undefined
    })
  },

  /** The empty text erases. */
  write: (key: string, text: string): Promise<void> => ProtectedStorage.update(key, () => text),

  /** Changes of all tabs run one after the other, in the order in which they were asked for. */
  async update(key: string, change: (text: string | undefined) => string): Promise<void> {
    if (!globalThis.isSecureContext) {
      memory.set(key, change(memory.get(key)))
      return
    }
    await exclusive('tesselpack_protected', async () => {
      const text = change(await readRecord(key))
      if (text === '') await del(key, records)
      else await set(key, await seal(text), records)
    })
    changes.postMessage(key)
  },

  /** Calls `changed` when another tab has changed the key. Returns the function that ends it. */
  listen(key: string, changed: () => void): () => void {
    const hear = ({ data }: MessageEvent<string>) => data === key && changed()
    changes.addEventListener('message', hear)
    return () => changes.removeEventListener('message', hear)
  },
}

async function readRecord(key: string): Promise<string | undefined> {
  const sealed = await get<Sealed>(key, records)
  return sealed && unseal(sealed)
}

async function seal(text: string): Promise<Sealed> {
  const iv = crypto.getRandomValues(new Uint8Array(12))
  return { iv, data: await crypto.subtle.encrypt({ name: 'AES-GCM', iv }, await protectionKey(), encodeUtf8(text)) }
}

async function unseal({ iv, data }: Sealed): Promise<string | undefined> {
  const key = await protectionKey()
  try {
    return decodeUtf8(new Uint8Array(await crypto.subtle.decrypt({ name: 'AES-GCM', iv }, key, data)))
  } catch {
    return undefined
  }
}

async function protectionKey(): Promise<CryptoKey> {
  const stored = await get<CryptoKey>('key', keys)
  if (stored) return stored
  let key = await crypto.subtle.generateKey({ name: 'AES-GCM', length: 256 }, false, ['encrypt', 'decrypt'])
  // Another tab may have been quicker; then its key is the one.
  await update<CryptoKey>('key', (other) => (key = other ?? key), keys)
  return key
}

import { beforeEach, expect, test, vi } from 'vitest'
import { ProtectedStorage } from './protected_storage'

/** The module once more, as another tab has it. */
const otherTab = async (): Promise<typeof ProtectedStorage> => {
  const path = new URL('./protected_storage.ts?tab', import.meta.url).href
  return (await import(/* @vite-ignore */ path)).ProtectedStorage
}

beforeEach(() => Promise.all(['session', 'login'].map((key) => ProtectedStorage.write(key, ''))))

test('another tab reads what was stored, hears of changes and sees it erased', async () => {
  const other = await otherTab()
  const changed = vi.fn()
  other.listen('session', changed)

  await ProtectedStorage.write('login', '另一条')
  await ProtectedStorage.write('session', '令牌 secret-token')
  expect(await other.read('session')).toBe('令牌 secret-token')
  await expect.poll(() => changed).toHaveBeenCalledOnce()

  await ProtectedStorage.write('session', '')
  expect(await other.read('session')).toBeUndefined()
  expect(await other.read('login')).toBe('另一条')
})

test('two tabs that store their first secrets at once share one key', async () => {
  await clear('tesselpack_protection_key', 'keys')
  const other = await otherTab()
  await Promise.all([ProtectedStorage.write('session', 'a'), other.read('login'), other.write('login', 'b')])
  expect([await other.read('session'), await ProtectedStorage.read('login')]).toEqual(['a', 'b'])
})

test('the database holds no plain text, and no key that can be taken out', async () => {
  await ProtectedStorage.write('session', 'secret-token')
  const [record] = await contents('tesselpack_protected', 'records')
  expect(new TextDecoder('latin1').decode(record.data)).not.toContain('secret')
  const [key] = await contents('tesselpack_protection_key', 'keys')
  await expect(crypto.subtle.exportKey('raw', key)).rejects.toThrow()
})

test('a record of another key counts as absent and can be replaced', async () => {
  await ProtectedStorage.write('session', 'old')
  await clear('tesselpack_protection_key', 'keys')
  expect(await ProtectedStorage.read('session')).toBeUndefined()
  await ProtectedStorage.write('session', 'new')
  expect(await ProtectedStorage.read('session')).toBe('new')
})

test('an erasure asked for after a long write wins', async () => {
  await Promise.all([ProtectedStorage.write('session', 'x'.repeat(500_000)), ProtectedStorage.write('session', '')])
  expect(await ProtectedStorage.read('session')).toBeUndefined()
})

const contents = (database: string, store: string) => inStore(database, (open) => open.objectStore(store).getAll())
const clear = (database: string, store: string) => inStore(database, (open) => open.objectStore(store).clear())

function inStore<T>(database: string, ask: (open: IDBTransaction) => IDBRequest<T>): Promise<T> {
  return new Promise((resolve, reject) => {
    const opening = indexedDB.open(database)
    opening.onerror = reject
    opening.onsuccess = () => {
      const { result } = opening
      const request = ask(result.transaction([...result.objectStoreNames], 'readwrite'))
      request.onsuccess = () => resolve(request.result)
      request.onerror = reject
    }
  })
}

import { createStore, promisifyRequest, type UseStore } from 'idb-keyval'

const running = new Set<IDBTransaction>()
/** Ends when the user is back on a page that was left. */
let returned: Promise<void> | undefined

/**
 * WebKit keeps a page that is left, frozen in the middle of its transactions, and all later pages of the app would wait
 * for them. So they are given up here, and done again when the user comes back.
 */
globalThis.window?.addEventListener('pagehide', ({ persisted }) => {
  if (!persisted || !navigator.vendor.startsWith('Apple')) return
  returned = new Promise((resolve) => addEventListener('pageshow', () => resolve(), { once: true }))
  for (const transaction of running) {
    try {
      transaction.abort()
    } catch {
      // It is being stored already, which needs no page.
    }
  }
})

/** A store of the browser's database that holds up no other page. */
export function openStore(database: string, name: string): UseStore {
  const store = createStore(database, name)
  const use: UseStore = async (mode, work) => {
    // WebKit tells a page that it is hidden only after it has been left.
    if (returned) await returned
    const before = returned
    try {
      return await store(mode, (objects) => Promise.race([work(objects), aborted(objects.transaction)]))
    } catch (error) {
      if (returned === before) throw error
      return use(mode, work)
    }
  }
  return use
}

/** Asked for at once, so that it is also done when the page goes away right after. */
export function committed({ transaction }: IDBObjectStore): Promise<void> {
  transaction.commit()
  return promisifyRequest<void>(transaction as IDBTransaction)
}

/** Fails when the transaction does, of which work that waits for an answer hears nothing. */
function aborted(transaction: IDBTransaction): Promise<never> {
  running.add(transaction)
  return new Promise((_, fail) => {
    transaction.addEventListener('complete', () => running.delete(transaction))
    transaction.addEventListener('abort', () => {
      running.delete(transaction)
      fail(transaction.error)
    })
  })
}

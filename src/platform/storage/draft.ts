import { ports } from '@/core/ports'
import { nextTask } from '@/platform/next_task'
import { DraftOwners } from './draft_owners'
import { type DraftHead, DraftStore, type StoredPart } from './draft_store'

export interface DraftForm<Stored, Part = Stored> {
  /** Parts of another form need another name. */
  readonly name: string
  /**
   * How long the draft is there again. Until it is `cleared`: also when the tool is opened anew. Until the page is
   * `left`: only after the phone has dropped it, or a reload, and in the same tab.
   */
  readonly until: 'cleared' | 'left'
  /** For parts that browsers can't store as they are. */
  readonly encode?: (part: Part) => Stored
}

const pause = 250
/** So many parts are written before the page gets its turn again. */
const atOnce = 4
/** Of what closed pages have left under one name, so many stay, and so long. */
const mostLeft = 3
const longestLeft = 90 * 24 * 3_600_000

/** Whoever goes back and opens the tool at once finds the draft, however long it takes to be written. */
let closing: Promise<void> = Promise.resolve()

/**
 * The work on an open page, as a list of parts, for the day that the phone drops the page. Only parts that are new are
 * written: a key in a long text, or one more picture, costs no more than the first.
 */
export class Draft<Stored, Part = Stored> {
  /** What was there when the page opened. */
  readonly found: readonly Stored[]
  /** Where each part is stored. */
  readonly #places: Map<unknown, number>
  #order: readonly number[]
  #nextPlace: number
  #read: () => readonly Part[] = () => []
  #isStored = true
  #waiting: ReturnType<typeof setTimeout> | undefined
  #turn = 0
  #hasFailed = false

  private constructor(
    private readonly form: DraftForm<Stored, Part>,
    private readonly id: string,
    private readonly release: () => void,
    stored: readonly StoredPart[] = [],
  ) {
    this.found = stored.map(([part]) => part as Stored)
    this.#places = new Map(stored)
    this.#order = stored.map(([, place]) => place)
    this.#nextPlace = Math.max(0, ...this.#order) + 1
    DraftOwners.remember(form.name, id)
    document.addEventListener('visibilitychange', this.#leave)
    // WebKit stores nothing more once a reloaded page is hidden.
    addEventListener('beforeunload', this.#leave)
    sweep().catch((error) => console.debug('[storage] old drafts stay: ', error))
  }

  static async open<Stored, Part = Stored>(form: DraftForm<Stored, Part>): Promise<Draft<Stored, Part>> {
    const id = `${Date.now()}_${Math.random()}`
    try {
      await closing
      for (const head of candidates(await DraftStore.heads(), form)) {
        const release = await DraftOwners.claim(head.id)
        if (release) return new Draft(form, head.id, release, await DraftStore.read(head))
      }
      return new Draft(form, id, (await DraftOwners.claim(id)) ?? (() => {}))
    } catch (error) {
      console.debug(`[storage] draft of ${form.name}: `, error)
      return new Draft(form, id, () => {})
    }
  }

  /** Stores what `read` gives: soon, and at once when the page is hidden. No parts are no draft. */
  keep(read: () => readonly Part[]): void {
    this.#read = read
    this.#isStored = false
    this.#waiting ??= setTimeout(() => this.#store(), pause)
  }

  clear(): void {
    this.keep(() => [])
  }

  /** For a page that closes. */
  close(): Promise<void> {
    document.removeEventListener('visibilitychange', this.#leave)
    removeEventListener('beforeunload', this.#leave)
    if (this.form.until === 'left') this.clear()
    const stored = this.#isStored ? undefined : this.#store(true)
    closing = Promise.all([closing, stored]).then(() => this.release())
    return closing
  }

  readonly #leave = () => {
    if (!this.#isStored) this.#store(true)
  }

  async #store(isLast = false): Promise<void> {
    clearTimeout(this.#waiting)
    this.#waiting = undefined
    const turn = ++this.#turn
    const parts = this.#read()
    const fresh = [...new Set(parts)].filter((part) => !this.#places.has(part))
    try {
      while (!isLast && fresh.length > atOnce) {
        await this.#write(fresh.splice(0, atOnce))
        await nextTask()
        if (turn !== this.#turn) return
      }
      this.#isStored = true
      await this.#write(fresh, parts)
    } catch (error) {
      this.#isStored = false
      this.#report(error)
    }
  }

  /** With `all` the draft is from now on these parts. */
  async #write(fresh: readonly Part[], all?: readonly Part[]): Promise<void> {
    const { name, encode } = this.form
    const put = fresh.map((part) => [part, this.#nextPlace++] as const)
    const staying = new Set<unknown>(all)
    const gone = all ? [...this.#places].filter(([part]) => !staying.has(part)) : []
    for (const [part, place] of put) this.#places.set(part, place)
    for (const [part] of gone) this.#places.delete(part)
    const before = this.#order
    const order = all?.map((part) => this.#places.get(part) ?? 0) ?? before
    if (put.length === 0 && order.join() === before.join()) return
    this.#order = order
    try {
      if (order.length === 0) await DraftStore.remove(this.id)
      else {
        await DraftStore.change(this.id, {
          put: encode ? put.map(([part, place]) => [encode(part), place]) : put,
          remove: gone.map(([, place]) => place),
          head: { id: this.id, name, savedAt: Date.now(), order },
        })
      }
    } catch (error) {
      this.#order = before
      for (const [part] of put) this.#places.delete(part)
      for (const [part, place] of gone) this.#places.set(part, place)
      throw error
    }
  }

  #report(error: unknown): void {
    console.debug(`[storage] draft of ${this.form.name}: `, error)
    const isFull = error instanceof DOMException && error.name === 'QuotaExceededError'
    if (isFull && !this.#hasFailed) ports.showNotice('设备的存储空间已满，离开前请先保存', { kind: 'error' })
    this.#hasFailed = true
  }
}

/** What a page may go on with, first what its own tab had. */
function candidates(
  all: readonly DraftHead[],
  { name, until }: Pick<DraftForm<unknown>, 'name' | 'until'>,
): readonly DraftHead[] {
  // One without an order is a long text whose first saving was cut off.
  const heads = all.filter((head) => head.name === name && head.order.length > 0)
  const own = DraftOwners.lastOf(name)
  const others = until === 'cleared' && DraftOwners.areKnown ? heads.filter(({ id }) => id !== own) : []
  return [...heads.filter(({ id }) => id === own), ...others]
}

/** Removes what closed pages have left too long ago, or too much of. */
async function sweep(): Promise<void> {
  if (!DraftOwners.areKnown) return
  const counts = new Map<string, number>()
  for (const { id, name, savedAt } of await DraftStore.heads()) {
    const newer = counts.get(name) ?? 0
    counts.set(name, newer + 1)
    if (newer < mostLeft && Date.now() - savedAt < longestLeft) continue
    const release = await DraftOwners.claim(id)
    if (!release) continue
    await DraftStore.remove(id)
    release()
  }
}

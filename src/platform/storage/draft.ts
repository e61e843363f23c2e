import { ports } from '@/core/ports'
import { within } from '@/core/within'
import { nextTask } from '@/platform/next_task'
import { DraftOwners } from './draft_owners'
import { type DraftHead, DraftStore, ownerOf, type StoredPart } from './draft_store'

export interface DraftForm<Stored, Part = Stored> {
  /** Parts of another form need another name. */
  readonly name: string
  /**
   * How long the draft is there again. Until it is `cleared`: also when the tool is opened anew. Until the page is
   * `left`: only after the phone has dropped it, or a reload, and in the same tab.
   */
  readonly until: 'cleared' | 'left'
  /** For pictures and drawings: of what closed pages have left, only the newest stay. */
  readonly isLarge?: boolean
  /** For parts that browsers can't store as they are. */
  readonly encode?: (part: Part) => Stored
}

/** Asked each time: users sign in and out while a page is open. */
export type DraftOwnership = () => readonly [own: string, nobodys: string]

interface Claimed {
  readonly id: string
  readonly release: () => void
  readonly stored?: readonly StoredPart[]
}

const pause = 250
/** A database that hasn't answered by then may never do so. */
const longestWait = 3000
/** So many parts are written before the page gets its turn again. */
const atOnce = 4
/** Of what closed pages have left that isn't simply a text, so many stay. */
const mostLeft = 3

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
  #owner: string

  private constructor(
    private readonly form: DraftForm<Stored, Part>,
    private readonly ownership: DraftOwnership,
    private readonly claimed: Claimed,
  ) {
    const { id, stored = [] } = claimed
    this.#owner = ownership()[0]
    this.found = stored.map(([part]) => part as Stored)
    this.#places = new Map(stored)
    this.#order = stored.map(([, place]) => place)
    this.#nextPlace = Math.max(0, ...this.#order) + 1
    DraftOwners.remember(form.name, id)
    document.addEventListener('visibilitychange', this.#leave)
    // WebKit stores nothing more once a reloaded page is hidden.
    addEventListener('beforeunload', this.#leave)
    sweep(form, this.#owner).catch((error) => console.debug('[storage] old drafts stay: ', error))
  }

  static async open<Stored, Part = Stored>(
    form: DraftForm<Stored, Part>,
    ownership: DraftOwnership,
    ownerKnown?: Promise<unknown>,
  ): Promise<Draft<Stored, Part>> {
    const finding = find(form, ownership, ownerKnown)
    const claimed = await within(longestWait, finding).catch((error): Claimed => {
      console.debug(`[storage] draft of ${form.name}: `, error)
      finding.then(({ release }) => release()).catch(() => {})
      return { id: newId(), release: () => {} }
    })
    return new Draft(form, ownership, claimed)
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
    closing = Promise.all([closing, stored]).then(() => this.claimed.release())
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
      if (all?.length === 0) await DraftStore.remove(this.claimed.id)
      else {
        await DraftStore.change(this.claimed.id, {
          put: encode ? put.map(([part, place]) => [encode(part), place]) : put,
          remove: gone.map(([, place]) => place),
          head: { id: this.claimed.id, name, owner: this.#ownerNow(), savedAt: Date.now(), order },
        })
      }
    } catch (error) {
      this.#order = before
      for (const [part] of put) this.#places.delete(part)
      for (const [part, place] of gone) this.#places.set(part, place)
      throw error
    }
  }

  /** What is somebody's stays so, whoever is signed in by now. */
  #ownerNow(): string {
    const [own, nobodys] = this.ownership()
    if (this.#owner === nobodys) this.#owner = own
    return this.#owner
  }

  #report(error: unknown): void {
    console.debug(`[storage] draft of ${this.form.name}: `, error)
    const isFull = error instanceof DOMException && error.name === 'QuotaExceededError'
    if (isFull && !this.#hasFailed) ports.showNotice('设备的存储空间已满，离开前请先保存', { kind: 'error' })
    this.#hasFailed = true
  }
}

async function find(
  form: DraftForm<unknown, never>,
  ownership: DraftOwnership,
  ownerKnown?: Promise<unknown>,
): Promise<Claimed> {
  await ownerKnown
  await closing
  const owners = ownership()
  const [own] = owners
  const heads = (await DraftStore.heads()).filter((head) => owners.includes(ownerOf(head)))
  for (const head of candidates(heads, form)) {
    const release = await DraftOwners.claim(head.id)
    if (!release) continue
    if (ownerOf(head) !== own) await DraftStore.change(head.id, { put: [], head: { ...head, owner: own } })
    return { id: head.id, release, stored: await DraftStore.read(head) }
  }
  const id = newId()
  return { id, release: (await DraftOwners.claim(id)) ?? (() => {}) }
}

function newId(): string {
  return `${Date.now()}_${Math.random()}`
}

/** What a page may go on with, first what its own tab had. */
function candidates(
  all: readonly DraftHead[],
  { name, until }: Pick<DraftForm<unknown>, 'name' | 'until'>,
): readonly DraftHead[] {
  const heads = all.filter((head) => head.name === name && isWhole(head))
  const own = DraftOwners.lastOf(name)
  const others = until === 'cleared' && DraftOwners.areKnown ? heads.filter(({ id }) => id !== own) : []
  return [...heads.filter(({ id }) => id === own), ...others]
}

/**
 * Removes the oldest of what is large, and of what no page finds once its tab is closed. A text costs nothing: it waits for
 * its writer, however long that takes. No clock decides, since clocks are set wrong.
 */
async function sweep({ name, until, isLarge }: DraftForm<unknown, never>, owner: string): Promise<void> {
  if (!DraftOwners.areKnown) return
  const isCounted = isLarge || until === 'left'
  let newer = 0
  for (const head of await DraftStore.heads()) {
    if (head.name !== name || ownerOf(head) !== owner) continue
    if (isWhole(head) && !(isCounted && ++newer > mostLeft)) continue
    const release = await DraftOwners.claim(head.id)
    if (!release) continue
    await DraftStore.remove(head.id)
    release()
  }
}

/** One without an order is a long text whose first saving was cut off. */
function isWhole({ order }: DraftHead): boolean {
  return order.length > 0
}

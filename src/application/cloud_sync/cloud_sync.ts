import { setClkLogEnabled } from '@/analytics/clklog_bridge_io'
import { setUmengEnabled } from '@/analytics/umeng_bridge_io'
import { ChangeNotifier } from '@/core/change_notifier'
import { newTimeId } from '@/core/dates'
import { oneAtATime } from '@/core/one_at_a_time'
import type { PlainObject } from '@/core/plain_object'
import * as TesselBackendApi from '@/data/remote/tessel_backend_api'
import { TesselBackendApiException } from '@/data/remote/tessel_backend_api'
import { exclusive } from '@/platform/storage/exclusive'
import type { CloudLink } from './cloud_link'
import { activeIds, type CloudSnapshot, emptySnapshot } from './cloud_snapshot'
import { EventLog } from './event_log'
import { allowed, isHeldBack, layOver, type PendingWrite, queueWrite, type Write } from './pending_writes'
import type { SyncStore } from './sync_state'

/** One sign-in. What still runs for an earlier one keeps to that one's session, and its results are dropped. */
interface SignIn {
  readonly accessToken: string
  readonly account: string
  link?: CloudLink
  opening?: Promise<void>
}

const syncInterval = 45_000
/** Changes made in a row go out together. */
const pause = 300
/** What is counted may arrive later: nobody waits for it, and the app's first seconds belong to the user. */
const longPause = 5000
/** What ends the names of lists that are no account's. */
const nobodys = '_nobody'
/** The lists whose failed writes are counted, by the names that events give them. */
const countedDomains: { readonly [domain in Write['domain']]?: string } = {
  recent: 'recent_tools',
  favorites: 'favorites',
  rating: 'ratings',
}

/**
 * Keeps the user's favourites, recent tools, ratings and preferences in step with the cloud. Every change is first
 * stored in a queue, and leaves it when the gateway has it. What the app shows is the cloud's state with the queue laid
 * over it, so a change holds from the moment in which it was made.
 */
export class CloudSync extends ChangeNotifier {
  status = '尚未连接'
  /** Ends when the device has told what it keeps, or refuses to. */
  readonly loaded: Promise<void>
  #isLoaded = false
  #signIn?: SignIn
  #interval?: ReturnType<typeof setInterval>
  #pausing?: ReturnType<typeof setTimeout>
  #counting?: ReturnType<typeof setTimeout>
  /** Refused preferences by the key of their write, for the caller that waits for them. */
  readonly #refusals = new Map<string, unknown>()
  /** The keys of writes that didn't arrive at once. */
  readonly #failed = new Set<string>()
  readonly #events: EventLog
  readonly #synchronise = oneAtATime(() => this.#pullAndSend())

  constructor(private readonly store: SyncStore) {
    super()
    this.#events = new EventLog(store, (events) => {
      const link = this.#signIn?.link
      return link
        ? link.run((token) => TesselBackendApi.sendEvents(events, token))
        : TesselBackendApi.sendEvents(events)
    })
    this.loaded = store.loaded.then(() => {
      this.#isLoaded = true
      this.notifyListeners()
    })
  }

  /** Whose marks the device shows and changes: those of the signed-in account, or of the one that was so last. */
  get account(): string | undefined {
    return this.#signIn?.account ?? this.store.value.account
  }

  /** The name under which the device keeps a list of this account. Undefined until the device has told whose is which. */
  ownName(list: string): string | undefined {
    return this.#nameFor(list, this.account, 'firstAccount')
  }

  /** The same for what people write. Signed out it is nobody's, so that no stranger reads what the last user wrote. */
  privateName(list: string, account = this.#signIn?.account): string | undefined {
    return this.#nameFor(list, account, 'firstWriter')
  }

  #nameFor(list: string, account: string | undefined, rank: 'firstAccount' | 'firstWriter'): string | undefined {
    if (!this.#isLoaded) return undefined
    const { account: last, heirs, [rank]: first = last ?? this.account } = this.store.value
    const owner = account && (heirs?.[account] ?? account)
    return owner === first ? list : `${list}${owner === undefined ? nobodys : `_${owner}`}`
  }

  /** Whose drafts pages may open: the user's own, and those that were written signed out, which go along with who signs in. */
  get draftOwners(): readonly [own: string, nobodys: string] {
    return [this.privateName('') ?? nobodys, nobodys]
  }

  get connected(): boolean {
    return this.#signIn?.link !== undefined
  }

  /** The user's preferences, also those that the cloud doesn't have yet. */
  get preferences(): PlainObject {
    return this.#signIn ? this.#view(this.#signIn).preferences : {}
  }

  /** The last known choice; it holds from the first moment of a run, signed in or not. */
  async analyticsEnabled(): Promise<boolean> {
    await this.store.loaded
    return this.store.value.analyticsEnabled
  }

  /** Never fails: it is tried again for as long as the user is signed in. */
  async connect(accessToken: string, account: string): Promise<void> {
    if (this.#signIn) this.disconnect()
    const signIn = { accessToken, account }
    this.#signIn = signIn
    this.#interval = setInterval(() => this.tick(), syncInterval)
    this.notifyListeners()
    await this.#open(signIn)
  }

  /** Ends at once; the gateway hears of it behind that. */
  async disconnect(): Promise<void> {
    this.#signIn?.link?.close()
    this.#signIn = undefined
    clearInterval(this.#interval)
    this.#show('尚未连接')
  }

  /** After the last account was deleted: nothing waits for it, and what comes next is of whoever signs in next. */
  async forgetAccount(): Promise<void> {
    await this.store.update(({ account, ...state }) => ({
      ...state,
      pendingWrites: state.pendingWrites.filter((write) => write.account !== account),
    }))
    this.notifyListeners()
  }

  /** What this device keeps of an account belongs to another one too: the same person's, who had to begin anew. */
  async inherit(heir: string, account: string): Promise<void> {
    await this.store.loaded
    await this.store.update(({ heirs, ...state }) => ({
      ...state,
      heirs: { ...heirs, [heir]: heirs?.[account] ?? account },
    }))
  }

  /** Tries everything again that waits for the network. */
  async tick(): Promise<void> {
    if (this.#signIn && !this.connected) await this.#open(this.#signIn)
    else await this.#synchronise()
    await this.flushEvents()
  }

  /** The user's state in the cloud as of now. Nothing when it can't be had. */
  async bootstrap(): Promise<CloudSnapshot | undefined> {
    const signIn = this.#signIn
    const pulled = await this.#synchronise()
    return pulled && signIn && signIn === this.#signIn ? this.#view(signIn) : undefined
  }

  /** Nothing also when the user keeps favourites out of the cloud. */
  async pullFavorites(): Promise<ReadonlySet<string> | undefined> {
    const snapshot = await this.bootstrap()
    return snapshot && snapshot.preferences.syncFavorites !== false ? activeIds(snapshot.favorites) : undefined
  }

  // The writes end when they are stored here, and are sent behind that.

  recordRecent(toolId: string): Promise<void> {
    this.trackEvent('tool_opened', { tool_id: toolId })
    return this.#write({ domain: 'recent', toolId })
  }

  clearRecent(): Promise<void> {
    return this.#write({ domain: 'recent-clear' })
  }

  /** Takes all favourites as they are now, and the tools that were just marked or unmarked. */
  pushFavorites(favorites: ReadonlySet<string>, ...toggled: readonly string[]): Promise<void> {
    this.trackEvent('favorite_changed', { count: favorites.size })
    const active = toggled.filter((id) => favorites.has(id))
    return this.#write({ domain: 'favorites', active, known: toggled })
  }

  /** Null takes the rating back. */
  syncRating(toolId: string, rating: number | null): Promise<void> {
    return this.#write({ domain: 'rating', toolId, rating, ratedAt: Date.now() })
  }

  /** True when the cloud has them, false when they are kept and sent later. Fails when the gateway refuses them. */
  async updatePreferences(values: PlainObject): Promise<boolean> {
    const key = this.#newKey('preferences')
    await this.#write({ domain: 'preferences', values }, key)
    await this.#followPreferences()
    this.notifyListeners()
    await this.#synchronise()
    const refusal = this.#refusals.get(key)
    if (refusal) {
      this.#refusals.delete(key)
      await this.#followPreferences()
      throw refusal
    }
    const { pendingWrites } = this.store.value
    const waits = pendingWrites.some(
      (write) => write.domain === 'preferences' && write.account === this.#signIn?.account,
    )
    return this.connected && !waits
  }

  devices(): Promise<PlainObject[]> {
    return this.authorized(TesselBackendApi.devices)
  }

  feedbackTickets(): Promise<PlainObject[]> {
    return this.authorized(TesselBackendApi.feedbackTickets)
  }

  feedbackTicket(id: string): Promise<PlainObject> {
    return this.authorized((token) => TesselBackendApi.feedbackTicket(token, id))
  }

  submitFeedback(category: string, contact: string, content: string): Promise<PlainObject> {
    return this.authorized((token) => TesselBackendApi.submitFeedback(token, category, contact, content))
  }

  replyFeedback(id: string, content: string): Promise<PlainObject> {
    return this.authorized((token) => TesselBackendApi.replyFeedback(token, id, content))
  }

  /** Never fails, and nothing should wait for it. */
  async trackEvent(name: string, properties: PlainObject = {}): Promise<void> {
    await this.#events.track(name, properties)
    this.#counting ??= setTimeout(() => {
      this.#counting = undefined
      this.flushEvents()
    }, longPause)
  }

  flushEvents(): Promise<void> {
    return this.#events.flush()
  }

  /** For all that only signed-in users may ask of the gateway. */
  async authorized<T>(call: (token: string) => Promise<T>): Promise<T> {
    // A page that a reload has opened asks before the connection is there.
    if (this.#signIn && !this.connected) await this.#open(this.#signIn)
    const link = this.#signIn?.link
    if (!link) throw new Error('请先登录后使用云服务')
    return link.run(call)
  }

  #open(signIn: SignIn): Promise<void> {
    signIn.opening ??= this.#openLink(signIn).finally(() => {
      signIn.opening = undefined
    })
    return signIn.opening
  }

  async #openLink(signIn: SignIn): Promise<void> {
    const { account, accessToken } = signIn
    try {
      const newDeviceId = `device-${newTimeId()}`
      await this.store.update((state) => ({
        ...state,
        deviceId: state.deviceId ?? newDeviceId,
        account,
        firstAccount: state.firstAccount ?? state.account ?? account,
        firstWriter: state.firstWriter ?? state.account ?? account,
        pendingWrites: state.pendingWrites.map((write) => ({ ...write, account: write.account ?? account })),
      }))
      const { CloudLink } = await import('./cloud_link')
      const link = await CloudLink.open(this.store.value.deviceId ?? newDeviceId, accessToken)
      if (signIn !== this.#signIn) return link.close()
      signIn.link = link
    } catch {
      signIn.link = undefined
      if (signIn !== this.#signIn || this.status === '云同步连接失败') return
      this.#show('云同步连接失败')
      this.trackEvent('session_exchange_failed')
      return
    }
    await this.#followPreferences()
    this.#show('云同步正常')
    this.trackEvent('session_exchange_succeeded')
    await this.#synchronise()
  }

  /** Whether the cloud's changes are here. */
  async #pullAndSend(): Promise<boolean> {
    const signIn = this.#signIn
    const link = signIn?.link
    if (!link) return false
    const before = JSON.stringify(this.#view(signIn))
    // One tab at a time: what another one has just sent is in the cloud's answer, and no longer in the queue.
    const [pulled, sent] = await exclusive('tessel_cloud_writes', async () => {
      const pulled = await link.pull().then(
        () => true,
        () => false,
      )
      return [pulled, await this.#sendWrites(signIn, link, pulled)]
    })
    if (signIn !== this.#signIn) return false
    if (link.isOver) {
      this.#open(signIn)
      return false
    }
    const status = pulled && sent ? '云同步正常' : '等待网络恢复'
    // Listeners ask for the cloud's state again, so they only hear of real changes.
    if (status !== this.status || JSON.stringify(this.#view(signIn)) !== before) {
      await this.#followPreferences()
      this.#show(status)
    }
    return pulled
  }

  /** Whether all has been sent that may go. */
  async #sendWrites(signIn: SignIn, link: CloudLink, justPulled: boolean): Promise<boolean> {
    for (;;) {
      const { preferences } = this.#view(signIn)
      const write = this.store.value.pendingWrites.find(
        (write) => write.account === signIn.account && !isHeldBack(write, preferences),
      )
      if (!write) return true
      try {
        for (const part of allowed(write, preferences)) await link.send(part, justPulled)
      } catch (error) {
        this.#countFailure(write)
        if (!isRefusal(error)) return false
        if (write.domain === 'preferences') this.#refusals.set(write.key, error)
      }
      await this.store.update((state) => ({
        ...state,
        pendingWrites: state.pendingWrites.filter(({ key }) => key !== write.key),
      }))
    }
  }

  /** Once for each write, however often it is tried again. */
  #countFailure({ domain, key }: PendingWrite): void {
    const name = countedDomains[domain]
    if (!name || this.#failed.has(key)) return
    this.#failed.add(key)
    this.trackEvent('sync_failed', { domain: name })
  }

  async #write(write: Write, key = this.#newKey(write.domain)): Promise<void> {
    const account = this.#signIn?.account
    await this.store.update((state) => ({
      ...state,
      pendingWrites: queueWrite(state.pendingWrites, { ...write, key, account: account ?? state.account }),
    }))
    this.#sendSoon()
  }

  /** Two tabs may make one in the same moment, so the time alone is not enough. */
  #newKey(domain: string): string {
    const device = this.store.value.deviceId ?? 'device'
    return `${domain}-${device}-${newTimeId()}-${Math.random().toString(36).slice(2)}`
  }

  #sendSoon(): void {
    this.#pausing ??= setTimeout(() => {
      this.#pausing = undefined
      this.#synchronise()
    }, pause)
  }

  #view({ account, link }: SignIn): CloudSnapshot {
    const own = this.store.value.pendingWrites.filter((write) => write.account === account)
    return own.reduce(layOver, link?.snapshot ?? emptySnapshot)
  }

  /** The only preference that is about the cloud itself and not about what is kept there. */
  async #followPreferences(): Promise<void> {
    const choice = this.preferences.analyticsEnabled
    const enabled = choice !== false
    // Before the cloud has answered, no word about it means nothing.
    if (choice === undefined && !this.connected) return
    if (this.store.value.analyticsEnabled === enabled) return
    await this.store.update((state) => ({
      ...state,
      analyticsEnabled: enabled,
      events: enabled ? state.events : [],
    }))
    setClkLogEnabled(enabled)
    setUmengEnabled(enabled)
  }

  #show(status: string): void {
    this.status = status
    this.notifyListeners()
  }
}

/** Whether trying again is of no use. */
function isRefusal(error: unknown): boolean {
  if (!(error instanceof TesselBackendApiException)) return false
  const { statusCode } = error
  return statusCode >= 400 && statusCode < 500 && ![401, 408, 429].includes(statusCode)
}

import { ChangeNotifier } from '@/core/change_notifier'
import { adaptLegacyAppName } from '@/core/env/build_settings'
import * as FeatureGate from '@/core/env/feature_gate'
import { type PlainObject, plainJsonIn } from '@/core/plain_object'
import { within } from '@/core/within'
import * as TesselBackendApi from '@/data/remote/tessel_backend_api'
import { isOnline } from '@/platform/online'
import { EarlyCopy } from '@/platform/storage/early_copy'
import { StoredValue } from '@/platform/storage/stored_value'
import { AuthSessionController } from './auth_session_controller'
import { CloudSyncController } from './cloud_sync_controller'

export interface Announcement {
  readonly id: string | undefined
  readonly title: string
  readonly content: string
  readonly kind: string | undefined
  /** By which a closed announcement is known again. Those without one can't be closed. */
  readonly key: string
}

const lastKey = 'last_announcement'

/** What the gateway has for the home page, which does without what can't be loaded. */
class News extends ChangeNotifier {
  /** How often tools are used and marked as favourites. Undefined until the gateway has answered or failed. */
  rankings: PlainObject | undefined
  /** Until it is known what there is to announce, the last announcement stands there. */
  #announcements = readLast()
  /** Whether one may come where none stands yet. */
  expectsAnnouncement = isOnline() && this.#announcements === undefined
  readonly #viewed = new Set<string>()
  readonly #dismissed = new StoredValue<readonly string[]>('dismissed_announcements_v1', {
    empty: [],
    decode: (text) => (JSON.parse(text) as unknown[]).map(String),
  })

  constructor() {
    super()
    this.#dismissed.addListener(() => {
      this.#rememberAnnouncement()
      this.notifyListeners()
    })
    AuthSessionController.addListener(() => this.#rememberAnnouncement())
  }

  /** What is shown stays until the new answers are here. Never fails. */
  async load(): Promise<void> {
    const loadAnnouncements = async () => {
      // Nobody looks at an empty place for long; what comes later still finds its way in.
      await within(4000, this.#askForAnnouncements()).catch(() => {})
      this.expectsAnnouncement = false
      this.notifyListeners()
    }
    await Promise.all([this.loadRankings(), loadAnnouncements()])
  }

  /** Never fails. */
  async loadRankings(): Promise<void> {
    this.rankings = await TesselBackendApi.toolRankings().catch(() => ({}))
    this.notifyListeners()
  }

  async #askForAnnouncements(): Promise<void> {
    const replies = this.#switchedOn ? await TesselBackendApi.announcements().catch(() => undefined) : []
    // Otherwise one that is closed, or for others, would show up for a moment.
    await Promise.all([this.#dismissed.loaded, AuthSessionController.load()])
    this.#announcements = replies?.map(announcementOf) ?? this.#announcements
    this.#rememberAnnouncement()
    this.notifyListeners()
  }

  /** The first announcement that concerns the user and wasn't closed. */
  get announcement(): Announcement | undefined {
    if (!this.#switchedOn) return undefined
    return this.#announcements?.find(
      ({ key, content }) =>
        !this.#dismissed.value.includes(key) &&
        !(AuthSessionController.loggedIn && content.includes('登录后可自动同步')),
    )
  }

  /** Counts each announcement once for each start of the app. */
  viewed({ id }: Announcement): void {
    if (!id || this.#viewed.has(id)) return
    this.#viewed.add(id)
    CloudSyncController.trackEvent('announcement_viewed', { announcement_id: id })
  }

  /** Closes an announcement for good. */
  async dismiss({ key }: Announcement): Promise<void> {
    if (key) await this.#dismissed.keep((keys) => [...keys, key])
  }

  #rememberAnnouncement(): void {
    if (this.#announcements) EarlyCopy.write(lastKey, JSON.stringify([this.announcement].filter(Boolean)))
  }

  get #switchedOn(): boolean {
    return FeatureGate.moduleEnabled('announcements')
  }
}

export const HomeNews = new News()

function readLast(): readonly Announcement[] | undefined {
  return plainJsonIn(EarlyCopy.read(lastKey) ?? '') as readonly Announcement[] | undefined
}

function announcementOf(reply: PlainObject): Announcement {
  const text = (name: string) => {
    const value = reply[name]
    if (value == null) return undefined
    return typeof value === 'string' ? value : JSON.stringify(value)
  }
  const id = text('id')
  const title = text('title')
  return {
    id,
    title: adaptLegacyAppName(title ?? '公告'),
    content: adaptLegacyAppName(text('content') ?? ''),
    kind: text('kind'),
    key: id ?? title ?? '',
  }
}

import { ChangeNotifier } from '@/core/change_notifier'
import { addDays, dateText } from '@/core/dates'
import { StoredValue } from '@/platform/storage/stored_value'

interface AppPreferences {
  readonly showHomeSearch: boolean
  /** One of the shell's four tabs, from 0. */
  readonly defaultTab: number
  readonly streakDays: number
  /** Null before the first launch was recorded. */
  readonly lastOpenDate: string | null
}

const initial: AppPreferences = { showHomeSearch: true, defaultTab: 0, streakDays: 1, lastOpenDate: null }

/** How the app opens, and for how many days in a row it has been opened. */
export class AppPreferencesHolder extends ChangeNotifier {
  readonly #stored = new StoredValue('app_preferences_v1', { empty: initial, decode })

  constructor() {
    super()
    this.#stored.addListener(() => this.notifyListeners())
  }

  get showHomeSearch(): boolean {
    return this.#stored.value.showHomeSearch
  }

  get defaultTab(): number {
    return this.#stored.value.defaultTab
  }

  get streakDays(): number {
    return this.#stored.value.streakDays
  }

  /** Ends when the stored preferences are here and today counts. */
  async loadAndRecordLaunch(): Promise<void> {
    await this.#stored.loaded
    const now = new Date()
    const today = dateText(now)
    const [yesterday, tomorrow] = [-1, 1].map((days) => dateText(addDays(now, days)))
    await this.#stored.keep((stored) => {
      // Whoever flies west opens it on "tomorrow" first.
      if (stored.lastOpenDate === today || stored.lastOpenDate === tomorrow) return stored
      const streakDays = stored.lastOpenDate === yesterday ? stored.streakDays + 1 : 1
      return { ...stored, streakDays, lastOpenDate: today }
    })
  }

  setShowHomeSearch(showHomeSearch: boolean): Promise<void> {
    return this.#set({ showHomeSearch })
  }

  setDefaultTab(tab: number): Promise<void> {
    return this.#set({ defaultTab: tabOf(tab) })
  }

  /** Takes over what the user chose on another device, unless settings are kept out of the cloud. */
  async applyRemote({ showHomeSearch, defaultTab, syncSettings }: Readonly<Record<string, unknown>>): Promise<void> {
    if (syncSettings === false) return
    await this.#set({
      ...(typeof showHomeSearch === 'boolean' && { showHomeSearch }),
      ...(typeof defaultTab === 'number' && { defaultTab: tabOf(defaultTab) }),
    })
  }

  async #set(values: Partial<AppPreferences>): Promise<void> {
    await this.#stored.loaded
    const next = { ...this.#stored.value, ...values }
    if (next.showHomeSearch === this.showHomeSearch && next.defaultTab === this.defaultTab) return
    await this.#stored.keep((stored) => ({ ...stored, ...values }))
  }
}

export const AppPreferencesController = new AppPreferencesHolder()

/** A member of the wrong kind ends the reading; those before it count. */
function decode(text: string): AppPreferences {
  const stored = JSON.parse(text) as Partial<Record<keyof AppPreferences, unknown>>
  const preferences = { ...initial, showHomeSearch: stored.showHomeSearch !== false }
  const { defaultTab = 0, streakDays = 1, lastOpenDate } = stored
  if (typeof defaultTab !== 'number') return preferences
  preferences.defaultTab = tabOf(defaultTab)
  if (typeof streakDays !== 'number') return preferences
  preferences.streakDays = clamp(streakDays, 1, 9999)
  preferences.lastOpenDate = lastOpenDate == null ? null : String(lastOpenDate)
  return preferences
}

function tabOf(value: number): number {
  return clamp(value, 0, 3)
}

function clamp(value: number, least: number, most: number): number {
  return Math.min(Math.max(Math.trunc(value), least), most)
}

import { ChangeNotifier } from '@/core/change_notifier'
import { dateTimeText, parseDateTime } from '@/core/dates'
import * as ToolRegistry from '@/data/catalog/tool_registry'
import { AccountValue } from './account_value'
import { CloudSyncController } from './cloud_sync_controller'

/** The user's favourite tools and when each was marked. */
class FavoriteTools extends ChangeNotifier {
  readonly #ids = new AccountValue<ReadonlySet<string>>('favorite_tool_ids_v2', {
    empty: new Set(),
    decode: (text) => new Set((JSON.parse(text) as unknown[]).map(String)),
    encode: (ids) => JSON.stringify([...ids].sort()),
  })

  readonly #times = new AccountValue<ReadonlyMap<string, Date>>('favorite_tool_times_v1', {
    empty: new Map(),
    decode: (text) =>
      new Map(
        Object.entries(JSON.parse(text)).flatMap(([id, value]) => {
          const time = parseDateTime(String(value))
          return time ? [[id, time]] : []
        }),
      ),
    encode: (times) => JSON.stringify(Object.fromEntries([...times].map(([id, time]) => [id, dateTimeText(time)]))),
  })

  constructor() {
    super()
    this.#ids.addListener(() => this.notifyListeners())
    this.#times.addListener(() => this.notifyListeners())
    CloudSyncController.addListener(() => CloudSyncController.connected && this.refreshFromCloud())
  }

  /** Ends when the stored favourites are here, each with a time, and those of the cloud if it answers. */
  async load(): Promise<void> {
    await Promise.all([this.#ids.loaded, this.#times.loaded])
    await this.#fillTimes()
    await this.refreshFromCloud()
  }

  /** The cloud's favourites take the place of those here, if there are any to be had. */
  async refreshFromCloud(): Promise<void> {
    const favorites = await CloudSyncController.pullFavorites()
    if (!favorites) return
    await this.#ids.keep(() => favorites)
    await this.#fillTimes()
  }

  async #fillTimes(): Promise<void> {
    const now = Date.now()
    // One millisecond apart, so that lists sorted by time keep the order of the ids.
    const missing = [...this.#ids.value].map((id, index) => [id, new Date(now - index)] as const)
    await this.#times.keep((times) => new Map([...missing, ...times].filter(([id]) => this.contains(id))))
  }

  contains(id: string): boolean {
    return this.#ids.value.has(id)
  }

  /** Those that the catalog offers now; the others come back with their tool. */
  get favoriteIds(): ReadonlySet<string> {
    return new Set([...this.#ids.value].filter((id) => ToolRegistry.findById(id)))
  }

  favoritedAt(id: string): Date | undefined {
    return this.contains(id) ? (this.#times.value.get(id) ?? new Date()) : undefined
  }

  /** Returns whether the tool is a favourite now. */
  async toggle(id: string): Promise<boolean> {
    const marked = !this.contains(id)
    await this.#mark(marked, [id])
    return marked
  }

  /** Several go in one change. */
  remove(...ids: readonly string[]): Promise<void> {
    return this.#mark(false, ids)
  }

  async #mark(marked: boolean, changed: readonly string[]): Promise<void> {
    const now = new Date()
    const isOther = (id: string) => !changed.includes(id)
    const added = marked ? changed : []
    const mark = (ids: ReadonlySet<string>) => new Set([...[...ids].filter(isOther), ...added])
    // All at once: favourites that the cloud gives in between have the change already.
    await Promise.all([
      CloudSyncController.pushFavorites(mark(this.#ids.value), ...changed),
      this.#ids.keep(mark),
      this.#times.keep((times) => {
        const others = [...times].filter(([id]) => isOther(id))
        return new Map([...others, ...added.map((id) => [id, now] as const)])
      }),
    ])
  }
}

export const FavoriteToolsController = new FavoriteTools()

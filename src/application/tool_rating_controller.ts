import { ChangeNotifier } from '@/core/change_notifier'
import * as ToolRegistry from '@/data/catalog/tool_registry'
import { AccountValue } from './account_value'
import { CloudSyncController } from './cloud_sync_controller'

/** The user's own stars for each tool, 1 to 5. */
class ToolRatings extends ChangeNotifier {
  readonly #ratings = new AccountValue<ReadonlyMap<string, number>>('tool_ratings_v1', {
    empty: new Map(),
    decode: (text) => ratingsOf(Object.entries(JSON.parse(text))),
    encode: (ratings) => JSON.stringify(Object.fromEntries(ratings)),
  })

  constructor() {
    super()
    this.#ratings.addListener(() => this.notifyListeners())
    CloudSyncController.addListener(() => CloudSyncController.connected && this.refreshFromCloud())
  }

  /** Ends when the stored ratings are here, and those of the cloud if it answers. */
  async load(): Promise<void> {
    await this.#ratings.loaded
    await this.refreshFromCloud()
  }

  /** The cloud's ratings take the place of those here, if they are to be had. */
  async refreshFromCloud(): Promise<void> {
    const cloud = await CloudSyncController.bootstrap()
    if (!cloud) return
    const ratings = ratingsOf(cloud.ratings.map(({ tool_id, rating }) => [tool_id, rating]))
    await this.#ratings.keep(() => ratings)
  }

  /** 0 for a tool without a rating. */
  ratingFor(id: string): number {
    const rating = this.#ratings.value.get(id)
    return rating !== undefined && ToolRegistry.findById(id) ? rating : 0
  }

  hasRating(id: string): boolean {
    return this.ratingFor(id) > 0
  }

  async rate(id: string, stars: number): Promise<void> {
    if (!isRating(stars)) return
    await this.#change(id, stars)
  }

  async remove(id: string): Promise<void> {
    if (!this.hasRating(id)) return
    await this.#change(id, null)
  }

  /** Both at once: ratings that the cloud gives in between have the change already. */
  async #change(id: string, stars: number | null): Promise<void> {
    await Promise.all([
      CloudSyncController.syncRating(id, stars),
      this.#ratings.keep((ratings) => {
        const others = [...ratings].filter(([other]) => other !== id)
        return new Map(stars === null ? others : [...others, [id, stars]])
      }),
    ])
  }
}

/** Only whole stars from 1 to 5 count; what was stored or sent otherwise is cut or left out. */
function ratingsOf(entries: readonly (readonly [id: string, value: unknown])[]): ReadonlyMap<string, number> {
  return new Map(
    entries.flatMap(([id, value]) => {
      const stars = typeof value === 'number' ? Math.trunc(value) : 0
      return isRating(stars) ? [[id, stars]] : []
    }),
  )
}

function isRating(stars: number): boolean {
  return Number.isInteger(stars) && stars >= 1 && stars <= 5
}

export const ToolRatingController = new ToolRatings()

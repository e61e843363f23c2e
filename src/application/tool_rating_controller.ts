import { ChangeNotifier } from '@/core/change_notifier'
import * as ToolRegistry from '@/data/catalog/tool_registry'
import { StoredValue } from '@/platform/stored_value'

/** The user's own stars for each tool, 1 to 5. */
class ToolRatings extends ChangeNotifier {
  readonly #ratings = new StoredValue<ReadonlyMap<string, number>>('tool_ratings_v1', {
    empty: new Map(),
    decode: (text) =>
      new Map(
        Object.entries(JSON.parse(text)).flatMap(([id, value]) => {
          const stars = typeof value === 'number' ? Math.trunc(value) : 0
          return isRating(stars) ? [[id, stars]] : []
        }),
      ),
    encode: (ratings) => JSON.stringify(Object.fromEntries(ratings)),
  })

  constructor() {
    super()
    this.#ratings.addListener(() => this.notifyListeners())
  }

  /** Ends when the stored ratings are here. */
  load(): Promise<void> {
    return this.#ratings.loaded
  }

  /** 0 for a tool without a rating. */
  ratingFor(id: string): number {
    return ToolRegistry.findById(id) ? (this.#ratings.value.get(id) ?? 0) : 0
  }

  hasRating(id: string): boolean {
    return this.ratingFor(id) > 0
  }

  async rate(id: string, stars: number): Promise<void> {
    if (isRating(stars)) await this.#ratings.update((ratings) => new Map([...ratings, [id, stars]]))
  }

  async remove(id: string): Promise<void> {
    await this.#ratings.update((ratings) => new Map([...ratings].filter(([other]) => other !== id)))
  }
}

function isRating(stars: number): boolean {
  return Number.isInteger(stars) && stars >= 1 && stars <= 5
}

export const ToolRatingController = new ToolRatings()

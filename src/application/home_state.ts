import { ChangeNotifier } from '@/core/change_notifier'
import * as ToolCategoryRegistry from '@/data/catalog/tool_category_registry'
import * as ToolRegistry from '@/data/catalog/tool_registry'
import { fetchWebsites } from '@/data/datasources/websites'
import type { ToolCategory, ToolItem } from '@/domain/entities/tool_item'
import type { WebsiteItem } from '@/domain/entities/website_item'
import { FavoriteToolsController } from './favorite_tools_controller'
import { RecentToolsController } from './recent_tools_controller'
import { ToolRatingController } from './tool_rating_controller'

/** What the shell lists: the offered tools with the user's own marks, and the directory of websites. */
class Home extends ChangeNotifier {
  tools: readonly ToolItem[] = []
  categories: readonly ToolCategory[] = []
  websites: readonly WebsiteItem[] = []

  constructor() {
    super()
    this.#derive()
    for (const marks of [FavoriteToolsController, RecentToolsController, ToolRatingController]) {
      marks.addListener(() => this.#derive())
    }
  }

  /** The tools of the newest wave, then up to 12 others from the end of the catalog. */
  get newestTools(): readonly ToolItem[] {
    const newest = Math.max(0, ...this.tools.map(({ batch }) => batch))
    const others = this.tools.filter(({ batch }) => batch !== newest)
    return [...this.tools.filter(({ batch }) => batch === newest), ...others.slice(-12).reverse()]
  }

  /** Reads the catalog and the websites again. */
  async refresh(): Promise<void> {
    this.#derive()
    this.websites = await fetchWebsites()
    this.notifyListeners()
  }

  /** Tools whose marks are as before stay the same object, so that only changed rows are drawn again. */
  #derive(): void {
    const before = new Map(this.tools.map((tool) => [tool.id, tool]))
    const recent = new Set(RecentToolsController.ids)
    this.tools = ToolRegistry.visible().map((tool) => {
      const isFavorite = FavoriteToolsController.contains(tool.id)
      const isRecent = recent.has(tool.id)
      const rating = ToolRatingController.ratingFor(tool.id)
      const old = before.get(tool.id)
      const same = old && old.isFavorite === isFavorite && old.isRecent === isRecent && old.rating === rating
      return same ? old : { ...tool, isFavorite, isRecent, rating }
    })
    this.categories = ToolCategoryRegistry.groupTools(this.tools)
    this.notifyListeners()
  }
}

export const HomeState = new Home()

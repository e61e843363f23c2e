import { ChangeNotifier } from '@/core/change_notifier'
import * as ToolRegistry from '@/data/catalog/tool_registry'
import type { ToolItem } from '@/domain/entities/tool_item'
import type { WebsiteItem } from '@/domain/entities/website_item'
import { FavoriteToolsController } from './favorite_tools_controller'
import { RecentToolsController } from './recent_tools_controller'
import { ToolRatingController } from './tool_rating_controller'

/** What the shell lists: the offered tools with the user's own marks, and the directory of websites. */
class Home extends ChangeNotifier {
  websites: readonly WebsiteItem[] = []
  /** Undefined until somebody asks for them. */
  #tools?: readonly ToolItem[]

  constructor() {
    super()
    for (const marks of [FavoriteToolsController, RecentToolsController, ToolRatingController]) {
      marks.addListener(() => {
        if (this.#tools) this.#tools = markedTools(this.#tools)
        // Views also show marks of tools that no list offers.
        this.notifyListeners()
      })
    }
  }

  get tools(): readonly ToolItem[] {
    this.#tools ??= markedTools([])
    return this.#tools
  }

  /** The tools of the newest wave, then up to 12 others from the end of the catalog. */
  get newestTools(): readonly ToolItem[] {
    const newest = Math.max(0, ...this.tools.map(({ batch }) => batch))
    const others = this.tools.filter(({ batch }) => batch !== newest)
    return [...this.tools.filter(({ batch }) => batch === newest), ...others.slice(-12).reverse()]
  }

  /** Reads the catalog and the websites again. */
  async refresh(): Promise<void> {
    this.listTools()
    const { fetchWebsites } = await import('@/data/datasources/websites')
    const websites = await fetchWebsites()
    if (websites === this.websites) return
    this.websites = websites
    this.notifyListeners()
  }

  /** Lists the tools as they are offered and marked now. */
  listTools(): void {
    const before = this.#tools
    if (!before) return
    const tools = markedTools(before)
    if (tools.length === before.length && tools.every((tool, index) => tool === before[index])) return
    this.#tools = tools
    this.notifyListeners()
  }
}

/** Tools whose marks are as before stay the same object, so that only changed rows are drawn again. */
function markedTools(before: readonly ToolItem[]): ToolItem[] {
  const known = new Map(before.map((tool) => [tool.id, tool]))
  const recent = new Set(RecentToolsController.ids)
  return ToolRegistry.visible().map((tool) => {
    const isFavorite = FavoriteToolsController.contains(tool.id)
    const isRecent = recent.has(tool.id)
    const rating = ToolRatingController.ratingFor(tool.id)
    const old = known.get(tool.id) ?? tool
    const same = old.isFavorite === isFavorite && old.isRecent === isRecent && old.rating === rating
    return same ? old : { ...tool, isFavorite, isRecent, rating }
  })
}

export const HomeState = new Home()

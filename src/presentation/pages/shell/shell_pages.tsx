import type { ToolItem } from '@/domain/entities/tool_item'
import { LazyPage, PageCode } from '@/presentation/routing/lazy_page'
import type { Navigator } from '@/presentation/routing/navigator'

/** The three groups that the home page leads into. */
export type DiscoveryGroup = 'creative' | 'productivity' | 'life'

const collections = () => import('./collections/collection_pages')
const newTools = new PageCode('最近上新', async () => (await import('./collections/new_tools_page')).NewToolsPage)
const recentTools = new PageCode('最近使用', async () => (await collections()).RecentToolsPage)
const discover = new PageCode('发现工具', async () => (await collections()).DiscoverPage)
const discoverGroup = new PageCode('发现工具', async () => (await collections()).DiscoverGroupPage)
const popularTools = new PageCode('大家都在用', async () => (await collections()).PopularToolsPage)
const favorites = new PageCode(
  '我的收藏',
  async () => (await import('./favorites/favorites_page')).ProfileFavoritesPage,
)
const usage = new PageCode('使用记录', async () => (await import('./collections/usage_page')).ProfileUsagePage)
const feedbackCenter = new PageCode(
  '反馈中心',
  async () => (await import('./feedback/feedback_center_page')).FeedbackCenterPage,
)
const settings = new PageCode(
  '通用设置',
  async () => (await import('./profile/general_settings_page')).GeneralSettingsPage,
)
const theme = new PageCode('主题外观', async () => (await import('./profile/theme_page')).ThemeAppearancePage)
const about = new PageCode('关于我们', async () => (await import('./profile/about_page')).AboutPage)
const search = new PageCode('搜索', async () => (await import('./search/search_page')).SearchPage)

export function pushNewToolsPage(navigator: Navigator, tools: readonly ToolItem[]): void {
  navigator.push(<LazyPage code={newTools}>{(Page) => <Page tools={tools} />}</LazyPage>, '/new-tools')
}

export function pushUpdateLog(navigator: Navigator, tools: readonly ToolItem[]): void {
  const page = <LazyPage code={newTools}>{(Page) => <Page tools={tools} first="updates" />}</LazyPage>
  navigator.push(page, '/profile/changelog')
}

export function pushRecentToolsPage(navigator: Navigator): void {
  navigator.push(<LazyPage code={recentTools}>{(Page) => <Page />}</LazyPage>, '/recent-tools')
}

export function pushDiscoverPage(navigator: Navigator): void {
  navigator.push(<LazyPage code={discover}>{(Page) => <Page />}</LazyPage>, '/discover')
}

export function pushDiscoverGroup(navigator: Navigator, group: DiscoveryGroup): void {
  navigator.push(<LazyPage code={discoverGroup}>{(Page) => <Page group={group} />}</LazyPage>, `/discover/${group}`)
}

export function pushPopularToolsPage(navigator: Navigator, tools: readonly ToolItem[]): void {
  navigator.push(<LazyPage code={popularTools}>{(Page) => <Page tools={tools} />}</LazyPage>, '/popular-tools')
}

export const searchPage = <LazyPage code={search}>{(Page) => <Page />}</LazyPage>

export function pushSearchPage(navigator: Navigator): void {
  navigator.push(searchPage, '/search')
}

export function pushFeedbackCenter(navigator: Navigator): void {
  navigator.push(<LazyPage code={feedbackCenter}>{(Page) => <Page />}</LazyPage>, '/profile/feedback')
}

export function pushFavoritesPage(navigator: Navigator): void {
  navigator.push(<LazyPage code={favorites}>{(Page) => <Page />}</LazyPage>, '/profile/favorites')
}

export function pushUsagePage(navigator: Navigator): void {
  navigator.push(<LazyPage code={usage}>{(Page) => <Page />}</LazyPage>, '/profile/usage')
}

export function pushSettingsPage(navigator: Navigator): void {
  navigator.push(<LazyPage code={settings}>{(Page) => <Page />}</LazyPage>, '/profile/settings')
}

export function pushThemePage(navigator: Navigator): void {
  navigator.push(<LazyPage code={theme}>{(Page) => <Page />}</LazyPage>, '/profile/theme')
}

export function pushAboutPage(navigator: Navigator): void {
  navigator.push(<LazyPage code={about}>{(Page) => <Page />}</LazyPage>, '/profile/about')
}

import type { ComponentType, ReactNode } from 'react'
import { LazyPage, PageCode } from '@/presentation/routing/lazy_page'

const collections = () => import('./collections/collection_pages')

const page = (title: string, load: () => Promise<ComponentType>): ReactNode => (
  <LazyPage code={new PageCode(title, load)}>{(Page) => <Page />}</LazyPage>
)

/** The pages behind the tabs by their addresses. `ports.openRoute` opens them, and so does an entered address. */
export const shellPages: Readonly<Record<string, ReactNode>> = {
  '/search': page('搜索', async () => (await import('./search/search_page')).SearchPage),
  '/new-tools': page('最近上新', async () => (await import('./collections/new_tools_page')).NewToolsPage),
  '/profile/changelog': page('最近上新', async () => (await import('./collections/new_tools_page')).UpdateLogPage),
  '/recent-tools': page('最近使用', async () => (await collections()).RecentToolsPage),
  '/popular-tools': page('大家都在用', async () => (await collections()).PopularToolsPage),
  '/discover': page('发现工具', async () => (await collections()).DiscoverPage),
  '/discover/creative': page('发现工具', async () => (await collections()).CreativeToolsPage),
  '/discover/productivity': page('发现工具', async () => (await collections()).ProductivityToolsPage),
  '/discover/life': page('发现工具', async () => (await collections()).LifeToolsPage),
  '/profile/favorites': page('我的收藏', async () => (await import('./favorites/favorites_page')).ProfileFavoritesPage),
  '/profile/usage': page('使用记录', async () => (await import('./collections/usage_page')).ProfileUsagePage),
  '/profile/feedback': page(
    '反馈中心',
    async () => (await import('./feedback/feedback_center_page')).FeedbackCenterPage,
  ),
  '/profile/settings': page(
    '通用设置',
    async () => (await import('./profile/general_settings_page')).GeneralSettingsPage,
  ),
  '/profile/theme': page('主题外观', async () => (await import('./profile/theme_page')).ThemeAppearancePage),
  '/profile/about': page('关于我们', async () => (await import('./profile/about_page')).AboutPage),
}

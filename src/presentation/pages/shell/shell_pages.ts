import type { ComponentType } from 'react'
import { PageCode } from '@/presentation/routing/lazy_page'

const collections = () => import('./collections/collection_pages')

/** The pages behind the tabs by their addresses. `ports.openRoute` opens them, and so does an entered address. */
export const shellPages: Readonly<Record<string, PageCode<ComponentType>>> = {
  '/search': new PageCode('搜索', async () => (await import('./search/search_page')).SearchPage),
  '/new-tools': new PageCode('最近上新', async () => (await import('./collections/new_tools_page')).NewToolsPage),
  '/profile/changelog': new PageCode(
    '更新日志',
    async () => (await import('./collections/new_tools_page')).UpdateLogPage,
  ),
  '/recent-tools': new PageCode('最近使用', async () => (await collections()).RecentToolsPage),
  '/popular-tools': new PageCode('大家都在用', async () => (await collections()).PopularToolsPage),
  '/discover': new PageCode('发现工具', async () => (await collections()).DiscoverPage),
  '/discover/creative': new PageCode('创作灵感', async () => (await collections()).CreativeToolsPage),
  '/discover/productivity': new PageCode('效率办公', async () => (await collections()).ProductivityToolsPage),
  '/discover/life': new PageCode('生活助手', async () => (await collections()).LifeToolsPage),
  '/profile/favorites': new PageCode(
    '我的收藏',
    async () => (await import('./favorites/favorites_page')).ProfileFavoritesPage,
  ),
  '/profile/usage': new PageCode('使用记录', async () => (await import('./collections/usage_page')).ProfileUsagePage),
  '/profile/feedback': new PageCode(
    '反馈中心',
    async () => (await import('./feedback/feedback_center_page')).FeedbackCenterPage,
  ),
  '/profile/settings': new PageCode(
    '通用设置',
    async () => (await import('./profile/general_settings_page')).GeneralSettingsPage,
  ),
  '/profile/theme': new PageCode('主题外观', async () => (await import('./profile/theme_page')).ThemeAppearancePage),
  '/profile/about': new PageCode('关于我们', async () => (await import('./profile/about_page')).AboutPage),
}

/** The address of one ticket ends with its id. */
export const ticketRoute = '/profile/ticket?id='
export const ticketPage = new PageCode(
  '工单详情',
  async () => (await import('./feedback/feedback_ticket_page')).FeedbackTicketPage,
)

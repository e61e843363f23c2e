import type { ToolPages } from '@/presentation/routing/tool_pages'

const queries = () => import('./query_page').then((m) => m.QueryPage)

export const pages: ToolPages = {
  'download-speed-test': () => import('./network_speed_page').then((m) => m.NetworkSpeedPage),
  'morning-paper': () => import('./morning_paper_page').then((m) => m.MorningPaperPage),
  'phone-location': queries,
}

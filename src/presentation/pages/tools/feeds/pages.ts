import type { ToolPages } from '@/presentation/routing/tool_pages'

const queries = () => import('./query_page').then((m) => m.QueryPage)

export const pages: ToolPages = {
  'daily-english': () => import('./daily_english_page').then((m) => m.DailyEnglishPage),
  'download-speed-test': () => import('./network_speed_page').then((m) => m.NetworkSpeedPage),
  'icon-search': () => import('./icon_search_page').then((m) => m.IconSearchPage),
  'morning-paper': () => import('./morning_paper_page').then((m) => m.MorningPaperPage),
  'oil-price': () => import('./oil_price_page').then((m) => m.OilPricePage),
  'phone-location': queries,
  'rumor-refutation': () => import('./rumor_refutation_page').then((m) => m.RumorRefutationPage),
}

import type { ToolPages } from '@/presentation/routing/tool_pages'

const queries = () => import('./query_page').then((m) => m.QueryPage)

export const pages: ToolPages = {
  'blood-type-inheritance': queries,
  'box-office-ranking': queries,
  'china-temperature-map': () => import('./china_temperature_page').then((m) => m.ChinaTemperaturePage),
  'crazy-thursday-copy': queries,
  'daily-english': () => import('./daily_english_page').then((m) => m.DailyEnglishPage),
  'download-speed-test': () => import('./network_speed_page').then((m) => m.NetworkSpeedPage),
  'funny-jokes': queries,
  'garbage-classification': queries,
  'global-ip-lookup': queries,
  'gold-price-today': queries,
  'icon-search': () => import('./icon_search_page').then((m) => m.IconSearchPage),
  'idiom-dictionary': queries,
  'instant-hot-list': () => import('./instant_hot_list_page').then((m) => m.InstantHotListPage),
  'lottery-results': queries,
  'gold-price-history': () => import('./gold_history_page').then((m) => m.GoldHistoryPage),
  'gold-reserve-ranking': () => import('./gold_reserve_page').then((m) => m.GoldReservePage),
  'morning-paper': () => import('./morning_paper_page').then((m) => m.MorningPaperPage),
  'oil-price': () => import('./oil_price_page').then((m) => m.OilPricePage),
  'phone-location': queries,
  'quirky-dialogue': queries,
  'rumor-refutation': () => import('./rumor_refutation_page').then((m) => m.RumorRefutationPage),
  'ruozhiba-qa': queries,
  'today-in-history': queries,
  'trademark-search': queries,
  'stock-ranking': () => import('./stock_ranking_page').then((m) => m.StockRankingPage),
  'typhoon-tracker': () => import('./typhoon_tracker_page').then((m) => m.TyphoonTrackerPage),
  translation: () => import('./translation_page').then((m) => m.TranslationPage),
  'weather-ranking': () => import('./weather_ranking_page').then((m) => m.WeatherRankingPage),
}

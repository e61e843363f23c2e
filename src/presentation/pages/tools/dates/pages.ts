import type { ToolPages } from '@/presentation/routing/tool_pages'

export const pages: ToolPages = {
  calendar: () => import('./calendar_page').then((m) => m.CalendarPage),
  'holiday-countdown': () => import('./holiday_countdown_page').then((m) => m.HolidayCountdownPage),
}

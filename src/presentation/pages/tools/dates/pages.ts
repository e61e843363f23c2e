import { type ToolPages, whenLoaded } from '@/presentation/routing/tool_pages'

const dateUtilities = () => import('./ages_and_weeks_page').then((m) => m.FourthBatchDatePage)
const references = () => import('./reference_page').then((m) => m.ReferencePage)

export const pages: ToolPages = {
  'age-calculator': dateUtilities,
  'anniversary-manager': () => import('./anniversary_page').then((m) => whenLoaded(m.AnniversaryPage, m.anniversaries)),
  calendar: () => import('./calendar_page').then((m) => m.CalendarPage),
  'capital-list': references,
  'chinese-calendar-calculator': () =>
    import('./chinese_calendar_calculator_page').then((m) => m.ChineseCalendarCalculatorPage),
  countdown: () => import('./countdown_page').then((m) => m.CountdownPage),
  'country-code-list': references,
  'date-calculator': () => import('./date_calculator_page').then((m) => m.DateCalculatorPage),
  'date-range-list': dateUtilities,
  'datetime-formatter': () => import('./date_time_formatter_page').then((m) => m.DateTimeFormatterPage),
  'dynasty-calculator': () => import('./dynasty_calculator_page').then((m) => m.DynastyCalculatorPage),
  'holiday-countdown': () => import('./holiday_countdown_page').then((m) => m.HolidayCountdownPage),
  'id-card-validator': () => import('./id_card_validator_page').then((m) => m.IdCardValidatorPage),
  'license-plate-list': references,
  'phone-code-list': references,
  'relationship-calculator': () => import('./relationship_calculator_page').then((m) => m.RelationshipCalculatorPage),
  'time-zone-converter': async () => {
    // The time zones come with the page, so that its button also works offline.
    await import('@/domain/services/dates/time_zones')
    return dateUtilities()
  },
  'timestamp-converter': () => import('./timestamp_converter_page').then((m) => m.TimestampConverterPage),
  'week-number-calculator': dateUtilities,
  'workday-calculator': dateUtilities,
  'world-clock': () => import('./world_clock_page').then((m) => m.WorldClockPage),
}

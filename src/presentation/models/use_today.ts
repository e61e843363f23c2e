import { useSyncExternalStore } from 'react'
import { dateText, startOfDay } from '@/core/dates'
import { watchVisibility } from '@/presentation/widgets/pages/app_visibility_gate'

/** The start of today, anew when the user comes back to the page on another day. */
export function useToday(): Date {
  useSyncExternalStore(watchVisibility, () => dateText(new Date()))
  return startOfDay(new Date())
}

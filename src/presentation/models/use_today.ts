import { useMemo, useSyncExternalStore } from 'react'
import { startOfDay } from '@/core/dates'
import { watchVisibility } from '@/presentation/widgets/pages/app_visibility_gate'

/** The start of today, anew at midnight and when the user comes back to the page on another day. */
export function useToday(): Date {
  const today = useSyncExternalStore(watchClock, () => startOfDay(new Date()).getTime())
  return useMemo(() => new Date(today), [today])
}

function watchClock(changed: () => void): () => void {
  const unwatch = watchVisibility(changed)
  const ticker = setInterval(changed, 1000)
  return () => {
    unwatch()
    clearInterval(ticker)
  }
}

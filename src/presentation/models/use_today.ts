import { useEffect, useEffectEvent, useMemo, useRef, useSyncExternalStore } from 'react'
import { dateText, startOfDay } from '@/core/dates'
import { watchVisibility } from '@/presentation/widgets/pages/app_visibility_gate'

/** The start of today, anew at midnight and when the user comes back to the page on another day. */
export function useToday(): Date {
  const today = useSyncExternalStore(watchClock, () => startOfDay(new Date()).getTime())
  return useMemo(() => new Date(today), [today])
}

/** Calls `greet` with today, such as "2026-12-31", when the user comes back to the page on another day than they left it. */
export function useReturnOnAnotherDay(greet: (today: string) => void): void {
  const left = useRef('')
  const greetNow = useEffectEvent(greet)
  useEffect(
    () =>
      watchVisibility(() => {
        const today = dateText(new Date())
        if (document.hidden) left.current = today
        else if (today !== left.current) greetNow(today)
      }),
    [],
  )
}

function watchClock(changed: () => void): () => void {
  const unwatch = watchVisibility(changed)
  const ticker = setInterval(changed, 1000)
  return () => {
    unwatch()
    clearInterval(ticker)
  }
}

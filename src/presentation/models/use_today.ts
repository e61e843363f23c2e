import { useEffect, useEffectEvent, useMemo, useRef, useSyncExternalStore } from 'react'
import { dateText, startOfDay } from '@/core/dates'
import { watchVisibility } from '@/presentation/widgets/pages/app_visibility_gate'

/** The start of today, anew at midnight and when the user comes back to the page on another day. */
export function useToday(): Date {
  const today = useSyncExternalStore(watchClock, () => startOfDay(new Date()).getTime())
  return useMemo(() => new Date(today), [today])
}

/** Whoever looks something up at ten past midnight and comes back is still busy with the evening. */
const night = 3_600_000

/**
 * Calls `greet` with today, such as "2026-12-31", when the user comes back to the page on another day than they left it,
 * or in the morning after an evening that went on past midnight.
 */
export function useReturnOnAnotherDay(greet: (today: string) => unknown): void {
  const left = useRef(new Date(0))
  const known = useRef(dateText(new Date()))
  const greetNow = useEffectEvent(greet)
  useEffect(
    () =>
      watchVisibility(() => {
        const now = new Date()
        const today = dateText(now)
        if (document.hidden) left.current = now
        else if (today !== dateText(left.current) || (today !== known.current && +now - +left.current > night)) {
          known.current = today
          greetNow(today)
        }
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

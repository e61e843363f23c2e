import { useEffectEvent, useLayoutEffect, useRef } from 'react'
import { useNavigator } from '@/presentation/routing/page_stack'
import { useIsShown } from './use_is_shown'

/**
 * From the moment that there is something to lose, whoever goes back is asked first. A dialog that is no longer `open` is still
 * drawn for a moment.
 */
export function useHeldPage(hasWork: boolean, mayLeave: () => boolean | Promise<boolean>, open = true): void {
  const navigator = useNavigator()
  const isShown = useIsShown()
  const isHeld = useRef(false)
  const release = useRef(() => {})
  const mayLeaveNow = useEffectEvent(mayLeave)
  const isOpen = useEffectEvent(() => open && isShown())

  const hold = useEffectEvent(async () => {
    if (isHeld.current) return
    isHeld.current = true
    while (isOpen()) {
      await navigator.hold((end) => {
        release.current = end
      })
      if (isOpen() && (await mayLeaveNow()) && isOpen()) return navigator.pop()
    }
    isHeld.current = false
  })
  // Before the work is seen: there is no moment in which the way back loses it.
  useLayoutEffect(() => {
    if (hasWork) hold()
  }, [hasWork])
  // A page may show another part of itself, which is left by one tap again. It lets go before that part holds the page, for
  // a layer that closes takes all above it along.
  useLayoutEffect(() => () => release.current(), [])
}

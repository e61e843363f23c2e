import { useEffect, useEffectEvent, useRef } from 'react'
import { useNavigator } from '@/presentation/routing/page_stack'
import { useIsShown } from './use_is_shown'

/** From the moment that there is something to lose, whoever goes back is asked first. */
export function useHeldPage(hasWork: boolean, mayLeave: () => boolean | Promise<boolean>): void {
  const navigator = useNavigator()
  const isShown = useIsShown()
  const isHeld = useRef(false)
  const mayLeaveNow = useEffectEvent(mayLeave)

  const hold = useEffectEvent(async () => {
    if (isHeld.current) return
    isHeld.current = true
    while (isShown()) {
      // One sees nothing of this layer, but it is what the way back closes.
      await navigator.show(() => null)
      if (isShown() && (await mayLeaveNow()) && isShown()) return navigator.pop()
    }
  })
  useEffect(() => {
    if (hasWork) hold()
  }, [hasWork])
}

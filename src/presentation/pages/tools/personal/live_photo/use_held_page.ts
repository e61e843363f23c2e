import { useEffect, useEffectEvent, useRef } from 'react'
import { useIsShown } from '@/presentation/models/use_is_shown'
import { useNavigator } from '@/presentation/routing/page_stack'

/** From the moment that `busy` is true, whoever goes back is asked first. */
export function useHeldPage(busy: boolean, mayLeave: () => boolean | Promise<boolean>): void {
  const navigator = useNavigator()
  const isShown = useIsShown()
  const isHeld = useRef(false)

  const hold = useEffectEvent(async () => {
    if (isHeld.current) return
    isHeld.current = true
    while (isShown()) {
      // One sees nothing of this layer, but it is what the way back closes.
      await navigator.show(() => null)
      if (isShown() && (await mayLeave()) && isShown()) return navigator.pop()
    }
  })
  useEffect(() => {
    if (busy) hold()
  }, [busy])
}

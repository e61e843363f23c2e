import { type RefObject, useEffect, useLayoutEffect, useRef, useState } from 'react'
import type { AppThemeSettings } from '@/domain/entities/app_theme_settings'
import { tryTheme } from '@/presentation/design_system/apply_theme'

/** Shows the app in these settings for as long as the page with this reference is in front. */
export function useTriedTheme(settings: AppThemeSettings): RefObject<HTMLDivElement | null> {
  const page = useRef<HTMLDivElement>(null)
  const [inFront, setInFront] = useState(true)

  useEffect(() => {
    const sight = new IntersectionObserver((seen) => setInFront(seen.at(-1)?.isIntersecting ?? false))
    if (page.current) sight.observe(page.current)
    return () => sight.disconnect()
  }, [])

  useLayoutEffect(() => tryTheme(inFront ? settings : undefined), [inFront, settings])
  useLayoutEffect(() => () => tryTheme(), [])
  return page
}

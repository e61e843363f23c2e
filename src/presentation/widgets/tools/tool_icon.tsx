import { useEffect, useReducer } from 'react'
import type { ToolIconName } from '@/domain/entities/tool_item'
import { whenAtRest } from '@/platform/when_idle'
import { bringIcons, iconShapes } from '@/presentation/design_system/icon_shapes'

/** An icon of the catalog in the colour of the text around it. Lists draw hundreds, so it is a bare shape. */
export function ToolIcon({ name, size = 24 }: { name: ToolIconName; size?: number }) {
  return (
    <svg width={size} height={size} viewBox="0 0 24 24" fill="currentColor" aria-hidden="true">
      {iconShapes[name] ? <path d={iconShapes[name]} /> : <LateShape name={name} />}
    </svg>
  )
}

/** The first page may name tools whose icons aren't among its own: they stand further down, and come with the rest. */
function LateShape({ name }: { name: ToolIconName }) {
  const [, redraw] = useReducer((times: number) => times + 1, 0)
  useEffect(() => {
    const bring = () => void bringIcons().then(redraw)
    whenAtRest(bring)
    document.addEventListener('scroll', bring, { capture: true, once: true, passive: true })
    return () => document.removeEventListener('scroll', bring, { capture: true })
  }, [])
  return iconShapes[name] && <path d={iconShapes[name]} />
}

import { useEffect, useRef } from 'react'

const mostZoom = 8

interface View {
  readonly zoom: number
  readonly left: number
  readonly top: number
}

/**
 * Lets two fingers, or the wheel with the Ctrl key, enlarge and move what is in a stage. A double tap shows it whole,
 * and so does another subject.
 */
export function usePinch(subject: unknown) {
  const stage = useRef<HTMLDivElement>(null)
  const content = useRef<HTMLDivElement>(null)

  // biome-ignore lint/correctness/useExhaustiveDependencies: another subject begins anew
  useEffect(() => {
    const frame = stage.current
    const moved = content.current
    if (!frame || !moved) return
    const fingers = new Map<number, { x: number; y: number }>()
    let first: PointerEvent | undefined
    let view: View = { zoom: 1, left: 0, top: 0 }

    const show = (next: View) => {
      const zoom = Math.min(mostZoom, Math.max(1, next.zoom))
      // The picture never leaves its frame.
      const within = (at: number, size: number) => Math.min(0, Math.max(size * (1 - zoom), at))
      view = { zoom, left: within(next.left, moved.offsetWidth), top: within(next.top, moved.offsetHeight) }
      moved.style.transform = zoom === 1 ? '' : `translate(${view.left}px, ${view.top}px) scale(${zoom})`
      moved.style.setProperty('--zoom', String(zoom))
      frame.dataset.zoomed = String(zoom > 1)
    }

    const zoomAt = (factor: number, x: number, y: number) => {
      const box = moved.getBoundingClientRect()
      const zoom = Math.min(mostZoom, Math.max(1, view.zoom * factor))
      const kept = zoom / view.zoom - 1
      show({ zoom, left: view.left - (x - box.left) * kept, top: view.top - (y - box.top) * kept })
    }

    const middle = () => {
      const [one, other] = [...fingers.values()]
      if (!one || !other) return undefined
      const distance = Math.hypot(one.x - other.x, one.y - other.y)
      return { x: (one.x + other.x) / 2, y: (one.y + other.y) / 2, distance }
    }

    const down = (event: PointerEvent) => {
      if (event.pointerType === 'mouse') return
      fingers.set(event.pointerId, { x: event.clientX, y: event.clientY })
      if (fingers.size === 1) {
        first = event
        return
      }
      // What lies over the picture must not take two fingers for one: it never hears of the second, and loses the first.
      event.stopPropagation()
      first?.target?.dispatchEvent(new PointerEvent('pointercancel', first))
    }
    const move = (event: PointerEvent) => {
      if (!fingers.has(event.pointerId)) return
      const before = middle()
      const alone = fingers.get(event.pointerId)
      fingers.set(event.pointerId, { x: event.clientX, y: event.clientY })
      const now = middle()
      if (before && now) {
        event.stopPropagation()
        show({ ...view, left: view.left + now.x - before.x, top: view.top + now.y - before.y })
        zoomAt(now.distance / Math.max(1, before.distance), now.x, now.y)
      } else if (alone && view.zoom > 1 && frame.dataset.layered !== 'true' && !isButton(event.target)) {
        show({ ...view, left: view.left + event.clientX - alone.x, top: view.top + event.clientY - alone.y })
      }
    }
    const up = (event: PointerEvent) => event.isTrusted && fingers.delete(event.pointerId)
    const wheel = (event: WheelEvent) => {
      if (!event.ctrlKey) return
      event.preventDefault()
      zoomAt(Math.exp(-event.deltaY / 100), event.clientX, event.clientY)
    }
    const whole = () => {
      if (frame.dataset.layered !== 'true') show({ zoom: 1, left: 0, top: 0 })
    }

    show(view)
    frame.addEventListener('pointerdown', down, true)
    window.addEventListener('pointermove', move, true)
    window.addEventListener('pointerup', up, true)
    window.addEventListener('pointercancel', up, true)
    frame.addEventListener('wheel', wheel, { passive: false })
    frame.addEventListener('dblclick', whole)
    return () => {
      frame.removeEventListener('pointerdown', down, true)
      window.removeEventListener('pointermove', move, true)
      window.removeEventListener('pointerup', up, true)
      window.removeEventListener('pointercancel', up, true)
      frame.removeEventListener('wheel', wheel)
      frame.removeEventListener('dblclick', whole)
    }
  }, [subject])

  return { stage, content }
}

function isButton(target: EventTarget | null): boolean {
  return target instanceof Element && target.closest('button') !== null
}

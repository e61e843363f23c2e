import { type PointerEvent, useRef } from 'react'

/** In shares of the sides of what is touched. */
export interface Place {
  readonly x: number
  readonly y: number
}

interface Drag<Held> {
  /** Takes hold of something where the finger comes down, or of nothing. */
  readonly begin: (at: Place, target: Element) => Held | undefined
  /** `by` is how far the finger has come since then. */
  readonly move?: (held: Held, by: Place, at: Place) => void
  /** It was a tap if the finger hardly moved. */
  readonly end?: (held: Held, wasTap: boolean, at: Place) => void
}

const tapReach = 8

/** One finger, pen or mouse on a layer over a picture. Where two fingers zoom, the stage ends it. */
export function useDrag<Held>({ begin, move, end }: Drag<Held>) {
  const drag = useRef<{ pointer: number; x: number; y: number; wasTap: boolean; held: Held }>(undefined)

  const placeOf = ({ currentTarget, clientX, clientY }: PointerEvent): Place => {
    const { left, top, width, height } = currentTarget.getBoundingClientRect()
    return { x: (clientX - left) / width, y: (clientY - top) / height }
  }

  return {
    onPointerDown(event: PointerEvent) {
      const held = begin(placeOf(event), event.target as Element)
      if (held === undefined) return
      event.currentTarget.setPointerCapture(event.pointerId)
      drag.current = { pointer: event.pointerId, x: event.clientX, y: event.clientY, wasTap: true, held }
    },
    onPointerMove(event: PointerEvent) {
      const current = drag.current
      if (current?.pointer !== event.pointerId) return
      const [right, down] = [event.clientX - current.x, event.clientY - current.y]
      if (Math.hypot(right, down) > tapReach) current.wasTap = false
      const { width, height } = event.currentTarget.getBoundingClientRect()
      move?.(current.held, { x: right / width, y: down / height }, placeOf(event))
    },
    onPointerUp(event: PointerEvent) {
      const current = drag.current
      if (current?.pointer !== event.pointerId) return
      drag.current = undefined
      end?.(current.held, current.wasTap, placeOf(event))
    },
    onPointerCancel() {
      drag.current = undefined
    },
  }
}

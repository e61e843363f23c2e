import { type KeyboardEvent, type MouseEvent, type RefObject, useLayoutEffect, useRef, useState } from 'react'
import { noteFocus } from '../basics/focus_return'

interface Modal<E extends HTMLElement> {
  readonly ref: RefObject<E | null>
  readonly tabIndex: -1
  readonly inert: boolean
  readonly 'aria-hidden': boolean
  readonly onKeyDown: (event: KeyboardEvent) => void
  readonly onClick: (event: MouseEvent) => void
}

/**
 * What lies over a page and all of its screen: while it is open, the page beside it takes neither focus nor taps. Escape
 * and a tap beside its content close it. Afterwards the focus is where it was before.
 */
export function useModal<E extends HTMLElement>(open: boolean, onClose?: () => void): Modal<E> {
  const ref = useRef<E>(null)
  const [giveFocusBack] = useState(noteFocus)

  useLayoutEffect(() => {
    const layer = ref.current
    if (!open || !layer) return
    const beside = [...(layer.parentElement?.children ?? [])].filter(
      (other): other is HTMLElement => other instanceof HTMLElement && other !== layer && !other.inert,
    )
    for (const other of beside) other.inert = true
    if (!layer.contains(document.activeElement)) layer.focus({ preventScroll: true })
    return () => {
      for (const other of beside) other.inert = false
      giveFocusBack()
    }
  }, [open, giveFocusBack])

  return {
    ref,
    tabIndex: -1,
    // While it plays its way out it is nothing any more.
    inert: !open,
    'aria-hidden': !open,
    onKeyDown: (event) => {
      if (event.key !== 'Escape') return
      event.stopPropagation()
      onClose?.()
    },
    onClick: (event) => {
      if (event.target === event.currentTarget) onClose?.()
    },
  }
}

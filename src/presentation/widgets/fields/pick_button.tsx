import { type ReactNode, useLayoutEffect, useRef } from 'react'

interface PickButtonProps {
  className?: string
  busy: boolean
  onPick: () => unknown
  children: ReactNode
}

/** Chooses a page's first file and then goes. Whoever used it by keyboard goes on at what comes in its place. */
export function PickButton({ className, busy, onPick, children }: PickButtonProps) {
  const button = useRef<HTMLButtonElement>(null)
  useLayoutEffect(() => {
    const leaving = button.current
    return () => {
      if (leaving && leaving === document.activeElement) handFocusOn(leaving)
    }
  }, [])
  return (
    // A disabled button would lose the focus while the file is opened.
    <button ref={button} type="button" className={className} aria-disabled={busy} onClick={busy ? undefined : onPick}>
      {children}
    </button>
  )
}

function handFocusOn(leaving: Element): void {
  const places: [parent: Element, index: number][] = []
  for (let child = leaving; child.parentElement; child = child.parentElement) {
    places.push([child.parentElement, [...child.parentElement.children].indexOf(child)])
  }
  // By then the new views are there.
  queueMicrotask(() => {
    const place = places.find(([parent]) => parent.isConnected)
    const heir = place && (place[0].children[place[1]] ?? place[0])
    const start = heir?.querySelector('h2') ?? heir
    if (!(start instanceof HTMLElement) || document.activeElement !== document.body) return
    start.tabIndex = -1
    start.focus({ preventScroll: true })
  })
}

import { type ReactNode, useEffect, useSyncExternalStore } from 'react'
import styles from './keyboard_dismiss_overlay.module.css'

const controls = 'input, textarea, select, button, label, a, summary, [contenteditable]'
const fields = 'input:not([type=range]), textarea, [contenteditable]'

/** A tap that no control claims, or the bar's "完成", closes the on-screen keyboard. */
export function KeyboardDismissOverlay({ children }: { children: ReactNode }) {
  useEffect(() => {
    const tapped = ({ target }: PointerEvent) => {
      if (target instanceof Element && !target.closest(controls)) closeKeyboard()
    }
    // Scrolling ends a touch with `pointercancel`, so this hears taps only.
    document.addEventListener('pointerup', tapped)
    return () => document.removeEventListener('pointerup', tapped)
  }, [])
  return (
    <>
      {children}
      <KeyboardDoneBar />
    </>
  )
}

function KeyboardDoneBar() {
  const top = useSyncExternalStore(watchKeyboard, topOfKeyboard)
  if (top === undefined) return null
  return (
    <div className={styles.bar} style={{ top }}>
      {/* Pressing it must not take the focus first, or the keyboard and this bar go before the tap has ended. */}
      <button type="button" onMouseDown={(event) => event.preventDefault()} onClick={closeKeyboard}>
        完成
      </button>
    </div>
  )
}

function closeKeyboard(): void {
  const focused = document.activeElement
  if (focused instanceof HTMLElement && focused.matches(fields)) focused.blur()
}

/** The keyboard covers the page without resizing it; only the visible part becomes lower. */
function topOfKeyboard(): number | undefined {
  const visible = window.visualViewport
  if (!visible) return undefined
  const covered = window.innerHeight - visible.height * visible.scale
  return covered > 150 ? Math.round(visible.offsetTop + visible.height) : undefined
}

function watchKeyboard(changed: () => void): () => void {
  const visible = window.visualViewport
  visible?.addEventListener('resize', changed)
  visible?.addEventListener('scroll', changed)
  return () => {
    visible?.removeEventListener('resize', changed)
    visible?.removeEventListener('scroll', changed)
  }
}

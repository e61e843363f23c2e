import { createContext, type ReactNode, use, useEffect, useLayoutEffect, useState, useSyncExternalStore } from 'react'
import { createPortal } from 'react-dom'
import { heightOfKeyboard, topOfKeyboard, watchKeyboard } from '@/platform/on_screen_keyboard'
import styles from './keyboard_dismiss_overlay.module.css'

const controls = 'input, textarea, select, button, label, a, summary, [contenteditable], [data-keeps-keyboard]'
const barHeight = 44
const fields = 'input:not([type=range]), textarea, [contenteditable]'

/** A tap that no control claims, or the bar's "完成", closes the on-screen keyboard. */
export function KeyboardDismissOverlay({ children }: { children: ReactNode }) {
  const [tools, setTools] = useState<HTMLElement | null>(null)
  useEffect(() => {
    const tapped = ({ target }: PointerEvent) => {
      if (target instanceof Element && !target.closest(controls)) closeKeyboard()
    }
    // Scrolling ends a touch with `pointercancel`, so this hears taps only.
    document.addEventListener('pointerup', tapped)
    return () => document.removeEventListener('pointerup', tapped)
  }, [])
  return (
    <KeyboardBarContext value={tools}>
      {children}
      <KeyboardDoneBar toolsRef={setTools} />
    </KeyboardBarContext>
  )
}

const KeyboardBarContext = createContext<HTMLElement | null>(null)

/** Tools of the text being edited: in the bar over the on-screen keyboard while it is open, else in their own place. */
export function KeyboardTools({ editing, children }: { editing: boolean; children: ReactNode }) {
  const bar = use(KeyboardBarContext)
  return editing && bar ? createPortal(children, bar) : children
}

function KeyboardDoneBar({ toolsRef }: { toolsRef: (element: HTMLElement | null) => void }) {
  const top = useSyncExternalStore(watchKeyboard, topOfKeyboard, () => undefined)
  const height = useSyncExternalStore(watchKeyboard, heightOfKeyboard, () => 0)
  // Pages get room below, so that their last field can be scrolled out of the keyboard; dialogs stand above it.
  useLayoutEffect(() => {
    document.documentElement.style.setProperty('--keyboard-height', height ? `${height + barHeight}px` : null)
  }, [height])
  if (top === undefined) return null
  return (
    <div className={styles.bar} style={{ top, height: barHeight }}>
      <div ref={toolsRef} className={styles.tools} />
      {/* Pressing it must not take the focus first, or the keyboard and this bar go before the tap has ended. */}
      <button
        type="button"
        className={styles.done}
        onMouseDown={(event) => event.preventDefault()}
        onClick={closeKeyboard}
      >
        完成
      </button>
    </div>
  )
}

function closeKeyboard(): void {
  const focused = document.activeElement
  if (focused instanceof HTMLElement && focused.matches(fields)) focused.blur()
}

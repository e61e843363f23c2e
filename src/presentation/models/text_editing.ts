import { defaultKeymap, history, historyKeymap } from '@codemirror/commands'
import type { Extension } from '@codemirror/state'
import { EditorView, keymap, ViewPlugin } from '@codemirror/view'
import { topOfKeyboard } from '@/platform/on_screen_keyboard'
import { scrollerAround } from '@/presentation/widgets/pages/scrolling_page'

/** The bar over the keyboard, and a little air. */
const barHeight = 52

/** Browsers keep the caret out of the on-screen keyboard, but not out of the bar that we draw over it. */
const aboveKeyboard = ViewPlugin.define((view) => {
  const reveal = () => {
    const top = topOfKeyboard()
    if (top === undefined || !view.hasFocus) return
    view.requestMeasure({
      key: aboveKeyboard,
      read: () => view.coordsAtPos(view.state.selection.main.head),
      write: (caret) => {
        const hidden = caret ? caret.bottom - (top - barHeight) : 0
        if (hidden > 0) scrollerAround(view.dom)?.scrollBy(0, hidden)
      },
    })
  }
  // Only when the keyboard opens: whoever then looks at another place must not be pulled back.
  window.visualViewport?.addEventListener('resize', reveal)
  return {
    update: ({ transactions }) => {
      if (transactions.length > 0) reveal()
    },
    destroy: () => window.visualViewport?.removeEventListener('resize', reveal),
  }
})

/**
 * For a second after a selection handle was moved, the editor leaves the browser's selection alone on Android. A text that
 * is redrawn in that second would lose it, and the next letter would land in the first line. A context menu ends the wait.
 */
const keepSelection = EditorView.updateListener.of(({ view, transactions }) => {
  const isRedrawn = transactions.some(({ docChanged, effects }) => docChanged || effects.length > 0)
  if (isRedrawn && 'editContext' in view.contentDOM) view.contentDOM.dispatchEvent(new Event('contextmenu'))
})

/** What every text field can do. */
export const textEditing: Extension = [
  history(),
  keymap.of([...defaultKeymap, ...historyKeymap]),
  EditorView.lineWrapping,
  aboveKeyboard,
  keepSelection,
]

/** For buttons that change a text: an input method that is still composing would go on at the old place. */
export function endComposition(view: EditorView): void {
  if (!view.composing) return
  view.contentDOM.blur()
  view.focus()
}

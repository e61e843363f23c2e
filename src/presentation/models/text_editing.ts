import * as commands from '@codemirror/commands'
import { EditorSelection, type Extension } from '@codemirror/state'
import { type Command, EditorView, type KeyBinding, keymap, ViewPlugin } from '@codemirror/view'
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

/** Deletes what is selected, else one character as the user sees it. */
const deleting =
  (forward: boolean): Command =>
  (view) => {
    const { state } = view
    if (state.readOnly) return false
    const { main } = state.selection
    const { from, to } = main.empty ? EditorSelection.range(main.head, view.moveByChar(main, forward).head) : main
    view.dispatch({
      changes: { from, to },
      scrollIntoView: true,
      userEvent: forward ? 'delete.forward' : 'delete.backward',
    })
    return true
  }
const deleteBackward = deleting(false)
const deleteForward = deleting(true)

/**
 * The keys that the browser can't follow by itself, because only the lines in sight are part of the page. Those for
 * programmers, such as one for comments, would only surprise in a text.
 */
const keys: readonly KeyBinding[] = [
  { key: 'ArrowLeft', run: commands.cursorCharLeft, shift: commands.selectCharLeft, preventDefault: true },
  { key: 'ArrowRight', run: commands.cursorCharRight, shift: commands.selectCharRight, preventDefault: true },
  { key: 'ArrowUp', run: commands.cursorLineUp, shift: commands.selectLineUp, preventDefault: true },
  { key: 'ArrowDown', run: commands.cursorLineDown, shift: commands.selectLineDown, preventDefault: true },
  { key: 'PageUp', run: commands.cursorPageUp, shift: commands.selectPageUp },
  { key: 'PageDown', run: commands.cursorPageDown, shift: commands.selectPageDown },
  { key: 'Mod-Home', mac: 'Cmd-ArrowUp', run: commands.cursorDocStart, shift: commands.selectDocStart },
  { key: 'Mod-End', mac: 'Cmd-ArrowDown', run: commands.cursorDocEnd, shift: commands.selectDocEnd },
  { key: 'Mod-a', run: commands.selectAll },
  { key: 'Enter', run: commands.insertNewline, shift: commands.insertNewline },
  { key: 'Backspace', run: deleteBackward, shift: deleteBackward, preventDefault: true },
  { key: 'Delete', run: deleteForward, preventDefault: true },
  ...commands.historyKeymap,
]

/** What every text field can do. */
export const textEditing: Extension = [
  commands.history(),
  keymap.of(keys),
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

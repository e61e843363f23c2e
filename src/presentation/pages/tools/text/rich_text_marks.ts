import { invertedEffects } from '@codemirror/commands'
import {
  type ChangeSet,
  type EditorState,
  type Extension,
  StateEffect,
  StateField,
  type Text,
  type Transaction,
} from '@codemirror/state'
import { Decoration, type DecorationSet, EditorView } from '@codemirror/view'
import {
  adjustMarks,
  type RichTextMark,
  type RichTextStyle,
  styledStretches,
} from '@/domain/services/text/rich_text_tools'
import { contrast, readable } from '@/presentation/design_system/colors'
import styles from './rich_text_editor_page.module.css'

/** Replaces all marks of the text. */
export const setMarks = StateEffect.define<readonly RichTextMark[]>()

interface MarkedText {
  readonly marks: readonly RichTextMark[]
  readonly composed?: Composition
}

/** What there was before the input method began the word that it is composing, and what it has changed since. */
interface Composition {
  readonly text: Text
  readonly marks: readonly RichTextMark[]
  readonly changes: ChangeSet
  /** Only the selected text has gone yet. */
  readonly isAwaited?: boolean
}

const markedText = StateField.define<MarkedText>({
  create: () => ({ marks: [] }),
  update(before, transaction) {
    const set = transaction.effects.findLast((effect) => effect.is(setMarks))
    if (set) return { marks: set.value }
    if (!transaction.docChanged || (before.marks.length === 0 && !before.composed)) return before
    return afterEdit(before, transaction)
  },
  provide: (field) => EditorView.decorations.compute([field], (state) => drawn(state.doc.length, marksOf(state))),
})

const selectionGoes = 'input.type.compose.selection'

/** Where a word replaces text of several styles, its first letter would stay behind. So the selected text goes before. */
const makeRoomForWord = EditorView.domEventObservers({
  compositionstart: (_, view) => {
    if (view.state.selection.main.empty) return
    view.dispatch(view.state.replaceSelection(''), { userEvent: selectionGoes })
  },
})

/** Keeps marks on the text, draws them, and takes them back and forth with undo and redo. */
export const marking = (marks: readonly RichTextMark[]): Extension => [
  markedText.init(() => ({ marks })),
  makeRoomForWord,
  invertedEffects.of(({ startState, state }) => {
    const marks = marksOf(startState)
    return marks === marksOf(state) ? [] : [setMarks.of(marks)]
  }),
]

export function marksOf(state: EditorState): readonly RichTextMark[] {
  return state.field(markedText).marks
}

/** A composed word counts as one edit, whatever stood there on the way from "ni" to "你". */
function afterEdit({ marks, composed }: MarkedText, transaction: Transaction): MarkedText {
  const { startState, newDoc, changes } = transaction
  const step = { text: startState.doc, marks, changes }
  if (!transaction.isUserEvent('input.type.compose')) {
    return { marks: adjustedTo(newDoc, step) }
  }
  const isFirst = transaction.isUserEvent('input.type.compose.start') && !composed?.isAwaited
  const whole = composed && !isFirst ? { ...composed, changes: composed.changes.compose(changes) } : step
  const isAwaited = transaction.isUserEvent(selectionGoes)
  return { marks: adjustedTo(newDoc, whole), composed: { ...whole, isAwaited } }
}

function adjustedTo(after: Text, { text, marks, changes }: Composition): readonly RichTextMark[] {
  let adjusted = marks
  changes.iterChangedRanges((fromOld, toOld, from, to) => {
    adjusted = adjustMarks(adjusted, from, text.sliceString(fromOld, toOld), after.sliceString(from, to))
  })
  return adjusted
}

function drawn(length: number, marks: readonly RichTextMark[]): DecorationSet {
  if (marks.length === 0) return Decoration.none
  return Decoration.set(
    styledStretches(length, marks).flatMap(({ start, end, ...style }) => {
      const css = styleFor(style)
      return css ? Decoration.mark({ class: styles.styled, attributes: { style: css } }).range(start, end) : []
    }),
  )
}

function styleFor({ bold, italic, underline, strike, size, color }: RichTextStyle): string {
  const lines = [underline && 'underline', strike && 'line-through'].filter(Boolean)
  const declarations = [
    bold && 'font-weight:800',
    italic && 'font-style:italic',
    lines.length > 0 && `text-decoration:${lines.join(' ')}`,
    size !== undefined && `font-size:${size / 16}rem`,
    color && `--on-light:${color};--on-dark:${onDark(color)}`,
  ]
  return declarations.filter(Boolean).join(';')
}

/** Stands out from the dark ground as the colour does from white paper. */
function onDark(color: string): string {
  return readable(color, ['#241f1c'], contrast(color, '#ffffff'))
}

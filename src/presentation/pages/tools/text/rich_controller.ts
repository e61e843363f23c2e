import { isolateHistory, redo, redoDepth, undo, undoDepth } from '@codemirror/commands'
import { Compartment, EditorState, type Text, type TransactionSpec } from '@codemirror/state'
import { EditorView, placeholder } from '@codemirror/view'
import { ChangeNotifier } from '@/core/change_notifier'
import { trimStart } from '@/core/text'
import type { RichTextMark } from '@/domain/services/text/rich_text_tools'
import { partsOf } from '@/presentation/models/text_draft'
import { endComposition, textEditing } from '@/presentation/models/text_editing'
import { marking, marksOf, setMarks } from './rich_text_marks'

const mode = new Compartment()
const editing = EditorView.contentAttributes.of({ 'aria-label': '富文本内容' })
const preview = [
  EditorState.readOnly.of(true),
  EditorView.editable.of(false),
  EditorView.contentAttributes.of({ 'aria-label': '排版预览', tabindex: '0' }),
]

/** A text, the marks that style it, and the editor that shows both. Notifies of every edit, selection and mark. */
export class RichController extends ChangeNotifier {
  #state: EditorState
  #view: EditorView | undefined
  #edits = 0

  constructor(text: string, marks: readonly RichTextMark[] = []) {
    super()
    this.#state = EditorState.create({
      doc: text,
      extensions: [
        textEditing,
        marking(marks),
        mode.of(editing),
        placeholder('输入内容并选择文字设置样式'),
        EditorView.updateListener.of(({ state, startState, docChanged, selectionSet }) => {
          this.#state = state
          const isEdit = docChanged || marksOf(state) !== marksOf(startState)
          if (isEdit) this.#edits++
          if (isEdit || selectionSet) this.notifyListeners()
        }),
      ],
    })
  }

  /** Shows the editor inside `parent`. Returns the function that removes it; the document stays. */
  attach(parent: HTMLElement): () => void {
    const view = new EditorView({ parent, state: this.#state })
    this.#view = view
    return () => {
      this.#view = undefined
      view.destroy()
    }
  }

  /** Shows the document as it will look, to be read and selected but not changed. */
  showPreview(on: boolean): void {
    this.#dispatch({ effects: mode.reconfigure(on ? preview : editing) })
  }

  get text(): string {
    return this.#state.doc.toString()
  }

  /** How often the text or its marks have changed. */
  get edits(): number {
    return this.#edits
  }

  /** The text and its marks, as a draft keeps them; none when there is no text. */
  get parts(): readonly (Text | readonly RichTextMark[])[] {
    return this.length === 0 ? [] : [this.marks, ...partsOf(this.#state.doc)]
  }

  /** In UTF-16 units, without building the text. */
  get length(): number {
    return this.#state.doc.length
  }

  /** Whether there is nothing but white space. */
  get isBlank(): boolean {
    for (const part of this.#state.doc) if (trimStart(part) !== '') return false
    return true
  }

  get marks(): readonly RichTextMark[] {
    return marksOf(this.#state)
  }

  /** Undefined while no text is selected. */
  get selection(): { start: number; end: number } | undefined {
    const { from, to, empty } = this.#state.selection.main
    return empty ? undefined : { start: from, end: to }
  }

  get canUndo(): boolean {
    return undoDepth(this.#state) > 0
  }

  get canRedo(): boolean {
    return redoDepth(this.#state) > 0
  }

  addMark(mark: RichTextMark): void {
    this.#dispatch({ effects: setMarks.of([...this.marks, mark]) })
  }

  clearFormatting(): void {
    this.#dispatch({ effects: setMarks.of([]) })
  }

  clearDocument(): void {
    this.#dispatch({
      changes: { from: 0, to: this.length },
      effects: setMarks.of([]),
      annotations: isolateHistory.of('full'),
    })
  }

  focus(): void {
    this.#view?.focus()
  }

  undo(): void {
    this.#change(undo)
  }

  redo(): void {
    this.#change(redo)
  }

  #dispatch(transaction: TransactionSpec): void {
    this.#change((view) => view.dispatch(transaction))
  }

  #change(change: (view: EditorView) => unknown): void {
    if (!this.#view) return
    endComposition(this.#view)
    change(this.#view)
  }
}

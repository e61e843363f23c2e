import type { MediaProcessResult, MediaRun } from '@/domain/services/media/media_model'
import type { Fields, Shown, Values } from '@/presentation/models/form'
import type { IconSource } from '@/presentation/widgets/basics/icon'

interface FileRun extends Required<MediaRun> {
  /** Tells what is being done. */
  readonly say: (text: string) => void
  /** Shows a result that isn't whole yet; it stays when the rest fails. */
  readonly show: (result: object) => void
}

/** What tools that make something of one clip or sound have in common. `Source` is the opened file by its name, as `{ clip }`. */
export interface FileTool<F extends Fields, Opened, Source, Result> {
  /** Of the panel with the file. */
  readonly title: string
  readonly icon: IconSource

  readonly fields: F
  /** First values that depend on the file; others stay as the user left them. */
  readonly start?: (opened: Opened) => Partial<Shown<F>>
  /** What else changes with a setting, such as the height with the width. */
  readonly follow?: (changed: keyof F, shown: Shown<F>, opened: Opened) => Partial<Shown<F>>
  /** Said when a file has been read. */
  readonly ready?: (opened: Opened) => string

  /** Said while it works, unless the work tells more itself. */
  readonly working?: string
  /** Throws a FormatError where the settings can't be: the user reads it. */
  readonly operate: (given: Values<F> & Source, run: FileRun) => Promise<Result>
  readonly done: (result: Result, given: Values<F> & Source) => string
  /** What stands before the reason of a failure; "处理失败：" unless given. */
  readonly failed?: string

  /** What the main button saves. Without it the result has buttons of its own, and the main one works anew. */
  readonly save?: {
    readonly label: string | ((result: Result) => string)
    readonly icon?: IconSource
    /** With "trimmed", what is made of clip.mp4 is saved as clip-trimmed.mp4. */
    readonly suffix: string | ((result: Result, given: Values<F> & Source) => string)
    /** What the notice begins with; "已导出到" unless given. */
    readonly said?: string
    /** What is saved, where that isn't the result itself. */
    readonly file?: (result: Result, given: Values<F> & Source) => MediaProcessResult | Promise<MediaProcessResult>
  }
}

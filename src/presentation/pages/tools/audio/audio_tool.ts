import type { ComponentType } from 'react'
import type { MediaProcessResult } from '@/domain/services/media/media_model'
import type { Fields, Form, Shown } from '@/presentation/models/form'
import type { ResultFile } from '@/presentation/models/use_result_file'
import type { ToolTask } from '@/presentation/models/use_tool_task'
import type { FileTool } from '@/presentation/pages/tools/frame/file_tool'
import type { IconSource } from '@/presentation/widgets/basics/icon'
import type { PickedSound } from './use_sound'

export interface MadeSound extends MediaProcessResult {
  /** The loudest sample, from 0 to 1. */
  readonly peak?: number
}

/** A tool that makes something of one sound file. */
export interface AudioTool<F extends Fields = Fields, Result = MadeSound>
  extends FileTool<F, PickedSound, { readonly sound: PickedSound }, Result> {
  /** Said in its panel until a file is chosen. */
  readonly about: string
  /** Said of a file of another kind. */
  readonly refusal?: (extension: string) => string

  /** What the buttons for the first file and for another one say; "选择音频" and "更换音频" unless given. */
  readonly choosing?: readonly [first: string, other: string]

  /** Shows the effect of the settings, or sets hidden ones by touch. Stands above the other fields. */
  // biome-ignore lint/suspicious/noExplicitAny: a view knows only the settings that it shows
  readonly view?: ComponentType<SoundViewProps<any>>

  /**
   * Without it the work begins as soon as a file is chosen. The settings then only say how the result looks, and stand
   * where it is shown.
   */
  readonly action?: readonly [label: string, icon: IconSource]

  /** Said where the result will stand. */
  readonly hint?: string | ((shown: Shown<F>) => string)
  /** Shows the result, in a panel marked with `data-result`; a player unless given. */
  readonly result?: ComponentType<SoundResultProps<Result>>
  /** What one should know before relying on the result. */
  readonly caution?: string
}

export interface SoundViewProps<F extends Fields = Fields> {
  readonly sound: PickedSound
  readonly form: Form<F>
}

// biome-ignore lint/suspicious/noExplicitAny: a result knows only the settings that it shows
export interface SoundResultProps<Result, F extends Fields = any> {
  readonly result: Result
  readonly sound: PickedSound
  readonly form: Form<F>
  /** Says something in the page's notice. */
  readonly say: ToolTask<unknown>['say']
  /** Rests while the page works. */
  readonly save: ResultFile['save'] | undefined
}

// biome-ignore lint/suspicious/noExplicitAny: each tool has settings and results of its own
export type AnyAudioTool = AudioTool<any, any>

export function audioTool<F extends Fields, Result = MadeSound>(row: AudioTool<F, Result>): AnyAudioTool {
  return row
}

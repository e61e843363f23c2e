import type { ComponentType } from 'react'
import type { MediaProcessResult, MediaRun } from '@/domain/services/media/media_model'
import type { ResultFileImportFilter } from '@/platform/files/import_filters'
import type { Fields, Form, Shown, Values } from '@/presentation/models/form'
import type { ResultFile } from '@/presentation/models/use_result_file'
import type { ToolTask } from '@/presentation/models/use_tool_task'
import type { IconSource } from '@/presentation/widgets/basics/icon'
import type { PickedSound } from './use_sound'

/** The settings' values, and the sound that they are for. */
export type Given<F extends Fields> = Values<F> & { readonly sound: PickedSound }

export interface MadeSound extends MediaProcessResult {
  /** The loudest sample, from 0 to 1. */
  readonly peak?: number
}

/** A tool that makes something of one sound file. */
export interface AudioTool<F extends Fields = Fields, Result = MadeSound> {
  /** Of the panel with the file and the settings. */
  readonly title: string
  readonly icon: IconSource
  /** Stands there until a file is chosen. */
  readonly about: string
  /** All sound files unless given. */
  readonly accepts?: ResultFileImportFilter
  /** Said of a file of another kind. */
  readonly refusal?: (extension: string) => string
  /** Said when a file has been read. */
  readonly ready?: (sound: PickedSound) => string

  readonly fields: F
  /** First values that depend on the sound; others stay as the user left them. */
  readonly start?: (sound: PickedSound) => Partial<Shown<F>>
  /** Shows the effect of the settings, or sets hidden ones by touch. Stands above the other fields. */
  // biome-ignore lint/suspicious/noExplicitAny: a view knows only the settings that it shows
  readonly view?: ComponentType<SoundViewProps<any>>

  /**
   * Without it the work begins as soon as a file is chosen. The settings then only say how the result looks, and stand
   * where it is shown.
   */
  readonly action?: readonly [label: string, icon: IconSource]
  /** Said while it works. */
  readonly working: string
  /** Throws a FormatError where the settings can't be: the user reads it. */
  readonly operate: (given: Given<F>, run: Required<MediaRun>) => Promise<Result>
  readonly done: (result: Result, given: Given<F>) => string
  /** What stands before the reason of a failure; "处理失败：" unless given. */
  readonly failed?: string

  /** Said where the result will stand. */
  readonly hint?: string | ((shown: Shown<F>) => string)
  /** Shows the result, in a panel marked with `data-result`; a player unless given. */
  readonly result?: ComponentType<SoundResultProps<Result>>
  /** What the main button saves. Without it the result has buttons of its own, and the main one works anew. */
  readonly save?: {
    readonly label: string | ((result: Result) => string)
    /** song.mp3 is saved as song-trimmed.wav. */
    readonly suffix: string | ((result: Result, given: Given<F>) => string)
    /** What is saved, where that isn't the result itself. */
    readonly file?: (result: Result, given: Given<F>) => MediaProcessResult | Promise<MediaProcessResult>
  }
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

import type { ComponentType } from 'react'
import type { MediaProcessResult, MediaRun } from '@/domain/services/media/media_model'
import { choice } from '@/presentation/models/fields'
import type { Field, Fields, Form, Shown, Values } from '@/presentation/models/form'
import type { ResultFile } from '@/presentation/models/use_result_file'
import type { IconSource } from '@/presentation/widgets/basics/icon'
import type { Clip } from './use_clip'

/** The settings' values, and the clip that they are for. */
export type Given<F extends Fields> = Values<F> & { readonly clip: Clip }

export interface VideoRun extends MediaRun {
  readonly signal: AbortSignal
  readonly report: (done: number) => void
  /** Tells what is being done. */
  readonly say: (text: string) => void
  /** Shows a result that isn't whole yet; it stays when the rest fails. */
  readonly show: (result: object) => void
}

/** A tool that makes something of one clip. */
export interface VideoTool<F extends Fields = Fields, Result = MediaProcessResult> {
  /** Of the panel with the clip. */
  readonly title: string
  readonly icon: IconSource
  /** Said there until a clip is chosen; what all video tools have in common unless given. */
  readonly about?: string
  readonly reading: string
  /** Where pictures are taken from the clip, in shares of its length. The first stands for it until it plays. */
  readonly pictures?: readonly number[]
  /** A file that can't be read leaves the result as it was. */
  readonly keepsResult?: boolean
  /** Said when a clip has been read. */
  readonly ready: (clip: Clip) => string

  readonly fields: F
  /** Fields that differ with the clip, such as a slider that ends where it does. */
  readonly fit?: (clip: Clip) => Partial<F>
  /** First values that depend on the clip; others stay as the user left them. */
  readonly start?: (clip: Clip) => Partial<Shown<F>>
  /** What else changes with a setting, such as the height with the width. */
  readonly follow?: (changed: keyof F, shown: Shown<F>, clip: Clip) => Partial<Shown<F>>
  /** Shows the clip with the effect of the settings, or sets something by touch; a player unless given. */
  // biome-ignore lint/suspicious/noExplicitAny: a view knows only the settings that it shows
  readonly view?: ComponentType<ClipViewProps<any>>
  /** A picture that the tool needs beside the clip. The main button asks for it. */
  readonly picture?: SecondPicture<F>
  /** Said above the settings, such as the size that comes out. */
  readonly tells?: (given: Given<F>) => string
  /** Two or three short values below the clip, by their names, such as how large it is and how large it will be. */
  readonly figures?: (given: Given<F>, result: Result | undefined) => Readonly<Record<string, string>>

  /** What one should know of the result, until it is there. */
  readonly hint?: string

  readonly action: readonly [label: string, icon: IconSource]
  /** Throws a FormatError where the settings can't be: the user reads it. */
  readonly operate: (given: Given<F>, run: VideoRun) => Promise<Result>
  readonly done: (result: Result, given: Given<F>) => string
  /** What stands before the reason of a failure, such as "视频裁剪失败：". */
  readonly failed: string

  /** Shows the result; a player or the picture unless given. */
  readonly result?: ComponentType<ClipResultProps<Result>>
  readonly save: {
    readonly label: string
    readonly icon?: IconSource
    /** clip.mp4 is saved as clip-trimmed.mp4. */
    readonly suffix?: string | ((result: Result, given: Given<F>) => string)
    /** Without its extension, in place of the clip's name. */
    readonly name?: string
    /** What the notice begins with, such as "裁剪视频已导出到". */
    readonly said: string
    /** What is saved, where that isn't the result itself. */
    readonly file?: (result: Result, clip: Clip) => MediaProcessResult | Promise<MediaProcessResult>
  }
}

export interface SecondPicture<F extends Fields = Fields> {
  /** The hidden field that holds it once it is chosen. */
  readonly field: keyof F
  /** What it is called, such as "水印图片". */
  readonly label: string
  readonly icon: IconSource
  /** Which pictures may be chosen. */
  readonly about: string
  /** Throws what the user reads about a file that is none. */
  readonly open: (file: File, signal: AbortSignal) => Promise<{ readonly file: File }>
  readonly ready: (file: File) => string
}

export interface ClipViewProps<F extends Fields = Fields> {
  readonly clip: Clip
  readonly form: Form<F>
  /** What one sets by touch rests while the page works. */
  readonly busy: boolean
}

export interface ClipResultProps<Result> {
  readonly result: Result
  readonly clip: Clip
  /** Rests while the page works. */
  readonly save: ResultFile['save'] | undefined
}

// biome-ignore lint/suspicious/noExplicitAny: each tool has settings and results of its own
export type AnyVideoTool = VideoTool<any, any>

export function videoTool<F extends Fields, Result = MediaProcessResult>(row: VideoTool<F, Result>): AnyVideoTool {
  return row
}

/** Megabits to choose from; the value is in bits per second. */
export function videoBitrate(
  label = '输出质量',
  megabits: readonly number[] = [2, 4, 8],
  start = 4,
): Field<string, number> {
  const options = Object.fromEntries(megabits.map((amount) => [String(amount), `${amount} Mbps`]))
  return { ...choice(label, options, { start: String(start) }), read: (shown) => Number(shown) * 1_000_000 }
}

import type { ComponentType } from 'react'
import type { MediaProcessResult } from '@/domain/services/media/media_model'
import { choice } from '@/presentation/models/fields'
import type { Field, Fields, Form, Values } from '@/presentation/models/form'
import type { ResultFile } from '@/presentation/models/use_result_file'
import type { FileTool } from '@/presentation/pages/tools/frame/file_tool'
import type { IconSource } from '@/presentation/widgets/basics/icon'
import type { Clip } from './use_clip'

/** The settings' values, and the clip that they are for. */
export type Given<F extends Fields> = Values<F> & { readonly clip: Clip }

/** A tool that makes something of one clip. */
export interface VideoTool<F extends Fields = Fields, Result = MediaProcessResult>
  extends FileTool<F, Clip, { readonly clip: Clip }, Result> {
  /** Said in its panel until a clip is chosen; what all video tools have in common unless given. */
  readonly about?: string
  readonly reading: string
  /** Where pictures are taken from the clip, in shares of its length. The first stands for it until it plays. */
  readonly pictures?: readonly number[]
  /** A file that can't be read leaves the result as it was. */
  readonly keepsResult?: boolean

  /** Fields that differ with the clip, such as a slider that ends where it does. */
  readonly fit?: (clip: Clip) => Partial<F>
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
  /** Shows the result; a player or the picture unless given. */
  readonly result?: ComponentType<ClipResultProps<Result>>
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

import type { ComponentType } from 'react'
import type { OptionsOf, PictureMode } from '@/platform/images/picture_jobs'
import type { MadeFile } from '@/platform/images/write_picture'
import { pictureService } from '@/platform/workers/images/picture_worker'
import type { Fields, Form, Shown, Values } from '@/presentation/models/form'
import type { OpenedPictureFile } from '@/presentation/models/use_opened_picture'
import type { ToolTask } from '@/presentation/models/use_tool_task'
import type { IconSource } from '@/presentation/widgets/basics/icon'

/** A tool that changes one picture: its settings, and how they meet the operation of its mode. */
export interface PictureTool<F extends Fields = Fields> {
  /** Shows the effect of its settings and measures their first values. */
  readonly mode?: PictureMode
  readonly make: (
    picture: OpenedPictureFile,
    options: Values<F>,
    signal: AbortSignal,
    report?: (done: number) => void,
  ) => Promise<MadeFile>
  /** "保存图片" unless given. */
  readonly saveLabel?: string
  /** What the saved file's name says: 合照.jpg becomes 合照-锐化.jpg. */
  readonly done: string | ((made: MadeFile) => string)
  readonly fields: F
  /** First values that depend on the picture; what the operation measures comes by itself. */
  readonly start?: (picture: OpenedPictureFile) => Partial<Shown<F>>
  /** What else changes with a setting, such as the height with the width. */
  readonly follow?: (changed: keyof F, shown: Shown<F>, picture: OpenedPictureFile) => Partial<Shown<F>>
  /** Buttons that set several settings at once. */
  readonly buttons?: readonly PictureButton<F>[]
  /** Lies over the picture and sets something by touch. */
  // biome-ignore lint/suspicious/noExplicitAny: a layer knows only the settings that it sets
  readonly layer?: ComponentType<PictureLayerProps<any>>
  /** The layer has handles that stand over the picture's edge. */
  readonly framed?: boolean
  /**
   * "made" shows the finished file with its size, "source" the picture as it is, "piece" the effect on a part at full
   * size; else the effect on a small picture is shown.
   */
  readonly preview?: 'effect' | 'piece' | 'made' | 'source'
  /** How far something is, from 0 to 1, without which there is nothing to save yet. */
  readonly prepares?: (shown: Shown<F>) => number | undefined
  /** Why the tool can do nothing for this picture. */
  readonly refuses?: (picture: OpenedPictureFile) => string | undefined
  /** Said below the picture, such as the size of what will be cut out. */
  readonly tells?: (shown: Shown<F>, picture: OpenedPictureFile) => string
  /** What the operation gets; the settings' values unless given. */
  readonly options?: (values: Values<F>, picture: OpenedPictureFile) => Readonly<Record<string, unknown>>
}

interface PictureButton<F extends Fields> {
  readonly label: string
  readonly icon?: IconSource
  readonly press: (shown: Shown<F>, picture: OpenedPictureFile) => Partial<Shown<F>>
}

export interface PictureLayerProps<F extends Fields = Fields> {
  readonly form: Form<F>
  readonly picture: OpenedPictureFile
  readonly task: Pick<ToolTask<unknown>, 'say'>
}

// biome-ignore lint/suspicious/noExplicitAny: each tool has settings of its own
export type AnyPictureTool = PictureTool<any>

export function pictureTool<F extends Fields>(row: PictureTool<F>): AnyPictureTool {
  return row
}

/** A tool whose file is the picture after its mode's work. */
export function transformTool<Mode extends PictureMode, F extends Fields>(
  row: Omit<PictureTool<F>, 'make'> & { readonly mode: Mode } & (Values<F> extends OptionsOf<Mode>
      ? unknown
      : { readonly fields: OptionsOf<Mode> }),
) {
  return pictureTool<F>({
    ...row,
    make: ({ file }, options, signal, report) =>
      pictureService.run('makePicture', [file, row.mode, options, report], signal),
  })
}

import { useMemo, useState } from 'react'
import { nextTask } from '@/platform/next_task'
import { pictureService } from '@/platform/workers/images/picture_worker'
import { useNewest } from '@/presentation/models/use_newest'
import type { OpenedPictureFile } from '@/presentation/models/use_opened_picture'
import type { ToolTask } from '@/presentation/models/use_tool_task'
import type { AnyPictureTool } from './picture_tool'
import { offsetOf, usePiece } from './use_piece'

export interface Settings {
  readonly picture: OpenedPictureFile
  readonly options: Readonly<Record<string, unknown>>
}

/** What a tool shows of its picture, following the settings. */
export function usePicturePreview(
  { mode, preview = mode ? 'effect' : 'source', make }: AnyPictureTool,
  picture: OpenedPictureFile | undefined,
  settings: Settings | undefined,
  task: Pick<ToolTask<unknown>, 'fail'>,
) {
  const movable = usePiece(preview === 'piece' ? picture : undefined, task)
  const piece = movable?.piece
  const source = preview === 'piece' ? piece?.raster : picture?.raster
  const wanted = useMemo(
    () =>
      mode && (preview === 'effect' || preview === 'piece') && settings && source
        ? { source, mode, options: settings.options, piece }
        : undefined,
    [mode, preview, settings, source, piece],
  )
  const effect = useNewest(
    picture,
    wanted,
    async ({ source, options, mode, piece }, signal) => {
      // Copying the picture for the worker takes most of a frame: the page draws first.
      await nextTask()
      return { bitmap: await pictureService.run('showPreview', [source, mode, options], signal), piece }
    },
    task.fail,
  )
  const [progress, setProgress] = useState<number>()
  const finished = useNewest(
    picture,
    preview === 'made' ? settings : undefined,
    async ({ picture, options }, signal) => {
      const report = (done: number) => {
        if (!signal.aborted) setProgress(done)
      }
      return make(picture, options, signal, report).finally(() => setProgress(undefined))
    },
    task.fail,
  )
  // Its size is told before it is decoded.
  const decoded = useNewest(
    picture,
    finished.result,
    async ({ bytes, mimeType }) => {
      const film = new Blob([bytes], { type: mimeType })
      return { bitmap: await createImageBitmap(film), film }
    },
    task.fail,
  )

  return {
    /** Whether the settings can be seen in it. */
    hasEffect: preview !== 'source',
    /** What is shown of the picture, with or without the effect, and how far it lies aside. */
    look(picture: OpenedPictureFile, plain: boolean) {
      const seenPiece = (!plain && effect.result?.piece) || piece
      const film = plain || preview === 'source' ? picture.file : decoded.result?.film
      return {
        film: picture.frames === undefined ? undefined : film,
        picture: (!plain && (effect.result ?? decoded.result)?.bitmap) || source || picture.raster,
        offset: movable && seenPiece && offsetOf(seenPiece, movable),
      }
    },
    piece: movable,
    made: finished.result,
    /** How far the finished file is, from 0 to 1, where making it takes long. */
    progress,
    stop: finished.stop,
    /** The finished file for the newest settings, where the preview makes it. */
    latest: finished.latest,
  }
}

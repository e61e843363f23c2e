import type { GifFrame } from '@/core/pictures/gif_file'
import { gifFiles } from '@/platform/files/import_filters'
import { pictureService } from '@/platform/workers/images/picture_worker'
import { useOpenedFile } from '@/presentation/models/use_opened_file'
import type { ToolTask } from '@/presentation/models/use_tool_task'

/** A frame with its place in the file, which it keeps wherever it is moved. */
export interface ListedFrame extends GifFrame {
  readonly id: number
  readonly thumbnail: ImageBitmap
}

interface OpenedGifFile {
  readonly file: File
  readonly frames: readonly ListedFrame[]
  readonly loop?: number
}

/** The animation that a page works on. */
export function useGif(task: Pick<ToolTask<unknown>, 'fail'>) {
  const { opened: gif, ...rest } = useOpenedFile(task, { filter: gifFiles, open: openGif })
  return { gif, ...rest }
}

async function openGif(file: File, signal: AbortSignal): Promise<OpenedGifFile> {
  const { frames, thumbnails, loop } = await pictureService.run('openGif', [file], signal)
  const listed = frames.flatMap((frame, at) => {
    const thumbnail = thumbnails[at]
    return thumbnail ? [{ ...frame, id: at + 1, thumbnail }] : []
  })
  return { file, frames: listed, loop }
}

/** Without what only the page needs. */
export function plainFrame({ width, height, palette, pixels, delay }: ListedFrame): GifFrame {
  return { width, height, palette, pixels, delay }
}

/** "0.05 秒" */
export function delayText(delay: number): string {
  return `${Number((delay / 100).toFixed(2))} 秒`
}

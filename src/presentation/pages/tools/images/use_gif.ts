import { useState } from 'react'
import type { GifFrame } from '@/core/pictures/gif_file'
import { gifFiles } from '@/platform/files/import_filters'
import { pickFile } from '@/platform/files/result_file_importer'
import { pictureService } from '@/platform/workers/images/picture_worker'
import { useIsShown } from '@/presentation/models/use_is_shown'
import type { ToolTask } from '@/presentation/models/use_tool_task'

/** A frame with its place in the file, which it keeps wherever it is moved. */
export interface ListedFrame extends GifFrame {
  readonly id: number
  readonly thumbnail: ImageBitmap
}

export interface OpenedGifFile {
  readonly file: File
  readonly frames: readonly ListedFrame[]
  readonly loop?: number
}

/** The animation that a page works on; the one before stays when another can't be read. */
export function useGif(task: Pick<ToolTask<unknown>, 'fail'>) {
  const [gif, setGif] = useState<OpenedGifFile>()
  const [opening, setOpening] = useState(false)
  const isShown = useIsShown()

  const pick = async (): Promise<OpenedGifFile | undefined> => {
    try {
      const file = await pickFile({ filter: gifFiles })
      if (!file) return undefined
      setOpening(true)
      const { frames, thumbnails, loop } = await pictureService.run('openGif', [file])
      if (!isShown()) return undefined
      const listed = frames.flatMap((frame, at) => {
        const thumbnail = thumbnails[at]
        return thumbnail ? [{ ...frame, id: at + 1, thumbnail }] : []
      })
      const opened = { file, frames: listed, loop }
      setGif(opened)
      return opened
    } catch (error) {
      task.fail(error, '读取文件失败：')
      return undefined
    } finally {
      setOpening(false)
    }
  }

  return { gif, opening, pick }
}

/** Without what only the page needs. */
export function plainFrame({ width, height, palette, pixels, delay }: ListedFrame): GifFrame {
  return { width, height, palette, pixels, delay }
}

/** "0.05 秒" */
export function delayText(delay: number): string {
  return `${Number((delay / 100).toFixed(2))} 秒`
}

import { useState } from 'react'
import { failureSentence } from '@/core/errors'
import { imageFiles } from '@/platform/files/import_filters'
import { pickFile } from '@/platform/files/result_file_importer'
import type { PictureMode, PicturePreview } from '@/platform/images/picture_jobs'
import { pictureService } from '@/platform/workers/images/picture_worker'
import { useIsShown } from './use_is_shown'
import type { ToolTask } from './use_tool_task'

export interface OpenedPictureFile extends PicturePreview {
  readonly file: File
}

/**
 * The picture that a page works on, with a preview small enough to follow every slider. `pick` lets the user choose
 * another; when none is chosen or it can't be read, the one before stays, and the page's notice says why.
 */
export function useOpenedPicture(
  task: Pick<ToolTask<unknown>, 'say'>,
  mode?: PictureMode,
  bounds?: { maxSide?: number; maxPixels?: number },
  /** Throws what the user reads about a file that the page can't take. */
  check?: (file: File) => void,
) {
  const [picture, setPicture] = useState<OpenedPictureFile>()
  const [opening, setOpening] = useState(false)
  const isShown = useIsShown()

  const open = async (file: File): Promise<OpenedPictureFile | undefined> => {
    setOpening(true)
    try {
      check?.(file)
      const opened = { file, ...(await pictureService.run('openPreview', [file, mode, bounds])) }
      if (!isShown()) return undefined
      setPicture(opened)
      return opened
    } catch (error) {
      task.say(failureSentence(error, '读取文件失败：'), 'error')
      return undefined
    } finally {
      setOpening(false)
    }
  }

  return {
    picture,
    opening,
    async pick(): Promise<OpenedPictureFile | undefined> {
      try {
        const file = await pickFile({ filter: imageFiles })
        return file && (await open(file))
      } catch (error) {
        task.say(failureSentence(error, '读取文件失败：'), 'error')
        return undefined
      }
    },
  }
}

import { imageFiles } from '@/platform/files/import_filters'
import type { PictureMode, PicturePreview } from '@/platform/images/picture_jobs'
import { pictureService } from '@/platform/workers/images/picture_worker'
import { useOpenedFile } from './use_opened_file'
import type { ToolTask } from './use_tool_task'

export interface OpenedPictureFile extends PicturePreview {
  readonly file: File
}

/** The picture that a page works on, with a preview small enough to follow every slider. */
export function useOpenedPicture(
  task: Pick<ToolTask<unknown>, 'fail'>,
  mode?: PictureMode,
  bounds?: { maxSide?: number; maxPixels?: number },
  /** Throws what the user reads about a file that the page can't take. */
  check?: (file: File) => void,
) {
  const open = async (file: File, signal: AbortSignal): Promise<OpenedPictureFile> => {
    check?.(file)
    return { file, ...(await pictureService.run('openPreview', [file, mode, bounds], signal)) }
  }
  const { opened: picture, ...rest } = useOpenedFile(task, imageFiles, open, '读取文件失败：')
  return { picture, ...rest }
}

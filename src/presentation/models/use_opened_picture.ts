import { imageFiles } from '@/platform/files/import_filters'
import type { PictureMode, PicturePreview } from '@/platform/images/picture_jobs'
import { pictureService } from '@/platform/workers/images/picture_worker'
import { useOpenedFile } from './use_opened_file'
import type { ToolTask } from './use_tool_task'

export interface OpenedPictureFile extends PicturePreview {
  /** What tools work on. */
  readonly file: File
  /** What was chosen: the same, unless the browser doesn't read it. */
  readonly picked: File
}

interface PictureRules {
  readonly mode?: PictureMode
  readonly maxPixels?: number
  /** Throws what the user reads about a file that the page can't take. */
  readonly check?: (file: File) => void
  /** What stands before the reason of a failure. */
  readonly failed?: string
}

/** The picture that a page works on, with a preview small enough to follow every slider. */
export function useOpenedPicture(
  task: Pick<ToolTask<unknown>, 'fail'>,
  { mode, maxPixels, check, failed }: PictureRules = {},
) {
  const open = async (file: File, signal: AbortSignal): Promise<OpenedPictureFile> => {
    check?.(file)
    const preview = await pictureService.run('openPreview', [file, mode, maxPixels], signal)
    return { picked: file, file: inPlaceOf(file, preview.readable), ...preview }
  }
  const { opened: picture, ...rest } = useOpenedFile(task, { filter: imageFiles, open, failed })
  return { picture, ...rest }
}

/** What the browser reads, under the chosen file's name. */
export function inPlaceOf(file: File, readable: Blob | undefined): File {
  return readable ? new File([readable], file.name, { type: readable.type }) : file
}

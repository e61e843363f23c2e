import type { ImageSize } from '@/core/pictures/image_size'
import { imageFiles } from '@/platform/files/import_filters'
import { pictureService } from '@/platform/workers/images/picture_worker'
import { type ListedFile, useOpenedFiles } from './use_opened_files'
import { inPlaceOf } from './use_opened_picture'
import type { ToolTask } from './use_tool_task'

export type ListedPicture = ListedFile<{
  /** Upright. */
  readonly full: ImageSize
  /** Of the file that was chosen; the browser may work on a larger one. */
  readonly pickedBytes: number
  readonly thumbnail: ImageBitmap
  /** What the user should know of it. */
  readonly notice: string | undefined
}>

/** Pictures that a page puts together. Each has a small picture made once: full ones would fill a phone's memory. */
export function usePictureList(task: Pick<ToolTask<unknown>, 'say' | 'fail' | 'clear'>, most: number) {
  const { files: pictures, ...list } = useOpenedFiles(
    task,
    {
      filter: imageFiles,
      async open(file, signal) {
        const { readable, ...opened } = await pictureService.run('openThumbnail', [file], signal)
        return { ...opened, file: inPlaceOf(file, readable), pickedBytes: file.size }
      },
      most: [most, `最多 ${most} 张图片，其余没有加入`],
    },
    task.clear,
  )
  const add = async () => {
    const { notice } = (await list.add()).find(({ notice }) => notice) ?? {}
    if (notice) task.say(notice)
  }
  return { pictures, ...list, add }
}

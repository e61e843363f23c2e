import { useState } from 'react'
import type { ImageSize } from '@/core/pictures/image_size'
import { imageFiles } from '@/platform/files/import_filters'
import { pickFiles } from '@/platform/files/result_file_importer'
import { pictureService } from '@/platform/workers/images/picture_worker'
import { useIsShown } from './use_is_shown'
import type { ToolTask } from './use_tool_task'

export interface ListedPicture {
  readonly id: number
  readonly file: File
  /** Upright. */
  readonly full: ImageSize
  readonly thumbnail: ImageBitmap
}

let newestId = 0

/** Pictures that a page puts together. Each has a small picture made once: full ones would fill a phone's memory. */
export function usePictureList(task: Pick<ToolTask<unknown>, 'say' | 'fail'>, { most }: { most: number }) {
  const [pictures, setPictures] = useState<readonly ListedPicture[]>([])
  const [opening, setOpening] = useState(false)
  const isShown = useIsShown()

  const add = async (): Promise<boolean> => {
    let files: File[]
    try {
      files = await pickFiles(imageFiles)
    } catch (error) {
      task.fail(error, '读取文件失败：')
      return false
    }
    if (files.length === 0) return false
    setOpening(true)
    const opened: ListedPicture[] = []
    const unreadable: string[] = []
    for (const file of files.slice(0, most - pictures.length)) {
      try {
        const { thumbnail, full } = await pictureService.run('openThumbnail', [file])
        opened.push({ id: ++newestId, file, full, thumbnail })
      } catch {
        unreadable.push(file.name)
      }
    }
    if (!isShown()) return false
    setOpening(false)
    setPictures((before) => [...before, ...opened])
    if (unreadable.length > 0)
      task.say(`${unreadable.length} 张图片无法读取，已跳过：${unreadable.join('、')}`, 'error')
    else if (files.length > most - pictures.length) task.say(`最多 ${most} 张图片，其余没有加入`, 'error')
    return opened.length > 0
  }

  return { pictures, setPictures, opening, add }
}

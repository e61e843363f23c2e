import { useState } from 'react'
import { byteSizeText } from '@/core/number_text'
import { mayAccept, type ResultFileImportFilter } from '@/platform/files/import_filters'
import * as ResultFileImporter from '@/platform/files/result_file_importer'
import { usePageSignal } from '@/presentation/models/use_page_signal'
import type { ToolTask } from '@/presentation/models/use_tool_task'

export interface FileRules {
  readonly filter: ResultFileImportFilter
  readonly most: number
  readonly largestBytes: number
  /** Looks into a file and fails when it isn't what its name says. Gives its picture if it has one. */
  readonly open: (file: File, signal: AbortSignal) => Promise<ImageBitmap | undefined>
}

export interface ListedFile {
  readonly id: number
  readonly file: File
  readonly thumbnail?: ImageBitmap
}

let newestId = 0

/**
 * The files that a page sends, in order. New ones join them, or take the place of the only one. What can't be taken is
 * left out with a word, and the files chosen before stay. Reading ends with the page.
 */
export function useListedFiles(task: Pick<ToolTask<unknown>, 'say' | 'fail'>, rules: FileRules, onChange: () => void) {
  const { filter, most, largestBytes, open } = rules
  const [files, setFiles] = useState<readonly ListedFile[]>([])
  const [opening, setOpening] = useState(false)
  const pageSignal = usePageSignal()

  const change = (changed: readonly ListedFile[]) => {
    setFiles(changed)
    onChange()
  }

  // An empty one is skipped like other damaged ones: the rest of the choice counts.
  const mayBeEmpty = true
  const choose = async (): Promise<File[]> => {
    if (most > 1) return ResultFileImporter.pickFiles(filter, { mayBeEmpty })
    const file = await ResultFileImporter.pickFile({ filter, mayBeEmpty })
    return file ? [file] : []
  }

  const add = async () => {
    const signal = pageSignal()
    const chosen = await choose().catch((error) => {
      task.fail(error, '读取文件失败：')
      return []
    })
    if (chosen.length === 0 || signal.aborted) return

    setOpening(true)
    const kept = most > 1 ? files : []
    const listed = [...kept]
    const skipped = { unsupported: 0, tooLarge: 0, unreadable: 0, listed: 0, tooMany: 0 }
    for (const file of chosen) {
      if (!mayAccept(filter, file.name)) skipped.unsupported++
      else if (file.size > largestBytes) skipped.tooLarge++
      else if (listed.some((known) => isSame(known.file, file))) skipped.listed++
      else if (listed.length >= most) skipped.tooMany++
      else {
        try {
          listed.push({ id: ++newestId, file, thumbnail: await open(file, signal) })
        } catch {
          skipped.unreadable++
        }
      }
      if (signal.aborted) return
    }
    setOpening(false)
    if (listed.length > kept.length) change(listed)

    const reasons = [
      skipped.unsupported && `${skipped.unsupported} 个文件格式不支持`,
      skipped.tooLarge && `${skipped.tooLarge} 个文件超过 ${byteSizeText(largestBytes)} 限制`,
      skipped.unreadable && `${skipped.unreadable} 个文件已损坏，或内容与扩展名不符`,
      skipped.listed && `${skipped.listed} 个文件已在列表中`,
      skipped.tooMany && `${skipped.tooMany} 个文件超出 ${most} 个的上限`,
    ].filter(Boolean)
    if (reasons.length > 0) task.say(`已跳过：${reasons.join('，')}`, 'error')
  }

  return { files, opening, add, change }
}

function isSame(one: File, other: File): boolean {
  return one.name === other.name && one.size === other.size
}

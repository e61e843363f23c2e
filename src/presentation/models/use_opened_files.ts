import { useState } from 'react'
import { failureSentence } from '@/core/errors'
import type { ResultFileImportFilter } from '@/platform/files/import_filters'
import { pickFiles } from '@/platform/files/result_file_importer'
import { usePageSignal } from './use_page_signal'
import type { ToolTask } from './use_tool_task'

export type ListedFile<Facts = unknown> = Facts & {
  /** Its own, also when the same file was chosen twice. */
  readonly id: number
  readonly file: File
}

let newestId = 0

/**
 * The files that a page puts together, in order, each with what `open` reads of it. New ones go to the end and
 * drop the page's result. One that can't be read is left out, and the notice says why. Reading ends with the page.
 */
export function useOpenedFiles<Facts>(
  task: Pick<ToolTask<unknown>, 'clear' | 'say' | 'fail'>,
  filter: ResultFileImportFilter,
  open: (file: File, signal: AbortSignal) => Promise<Facts>,
) {
  const [files, setFiles] = useState<readonly ListedFile<Facts>[]>([])
  const [opening, setOpening] = useState(false)
  const pageSignal = usePageSignal()

  const add = async (): Promise<void> => {
    const signal = pageSignal()
    const opened: ListedFile<Facts>[] = []
    const refused: string[] = []
    try {
      const chosen = await pickFiles(filter)
      setOpening(chosen.length > 0)
      for (const file of chosen) {
        const facts = await open(file, signal).catch((error) => {
          refused.push(`${file.name}：${failureSentence(error, '读取失败：')}`)
        })
        if (signal.aborted) return
        if (facts) opened.push({ ...facts, id: ++newestId, file })
      }
      if (opened.length > 0) {
        task.clear()
        setFiles((before) => [...before, ...opened])
      }
      if (refused.length > 0) task.say(refused.join('\n'), 'error')
    } catch (error) {
      if (!signal.aborted) task.fail(error, '读取文件失败：')
    }
    setOpening(false)
  }

  return { files, setFiles, opening, add }
}

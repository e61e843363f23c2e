import { useState } from 'react'
import { FormatError, failureSentence } from '@/core/errors'
import type { ResultFileImportFilter } from '@/platform/files/import_filters'
import { emptyFile, pickFiles } from '@/platform/files/result_file_importer'
import { usePageSignal } from './use_page_signal'
import type { ToolTask } from './use_tool_task'

export type ListedFile<Facts = unknown> = Facts & {
  /** Its own, also when the same file was chosen twice. */
  readonly id: number
  readonly file: File
}

interface FileRules<Facts> {
  readonly filter: ResultFileImportFilter
  /** Reads what the page needs to know of a file, or fails with what the user reads about it. */
  readonly open: (file: File, signal: AbortSignal) => Promise<Facts>
  /** How many there can be, and what is said when more are chosen. */
  readonly most?: readonly [count: number, otherwise: string]
}

let newestId = 0

/**
 * The files that a page puts together, in order. New ones go to the end. One that can't be read is left out, and the
 * notice says why. Reading ends with the page.
 */
export function useOpenedFiles<Facts>(
  task: Pick<ToolTask<unknown>, 'say' | 'fail'>,
  { filter, open, most: [most, tooMany] = [Number.POSITIVE_INFINITY, ''] }: FileRules<Facts>,
  /** Drops what was made of the files before. */
  onChange: () => void,
) {
  const [files, setFiles] = useState<readonly ListedFile<Facts>[]>([])
  const [opening, setOpening] = useState(false)
  const pageSignal = usePageSignal()

  const change = (changed: readonly ListedFile<Facts>[]) => {
    setFiles(changed)
    onChange()
  }

  /** Gives those that have joined; none when the notice has to tell of others that didn't. */
  const add = async (): Promise<readonly ListedFile<Facts>[]> => {
    const signal = pageSignal()
    const chosen = await pickFiles(filter, { mayBeEmpty: true }).catch((error) => {
      task.fail(error)
      return []
    })
    if (chosen.length === 0 || signal.aborted) return []

    setOpening(true)
    const room = most - files.length
    const opened: ListedFile<Facts>[] = []
    const refused = chosen.length > room ? [tooMany] : []
    for (const file of chosen.slice(0, room)) {
      try {
        if (file.size === 0) throw new FormatError(emptyFile)
        opened.push({ file, ...(await open(file, signal)), id: ++newestId })
      } catch (error) {
        const which = chosen.length > 1 ? `${file.name}：` : ''
        refused.push(which + failureSentence(error))
      }
      if (signal.aborted) return []
    }
    setOpening(false)
    if (opened.length > 0) change([...files, ...opened])
    if (refused.length === 0) return opened
    task.say(refused.join('；'), 'error')
    return []
  }

  return { files, opening, add, change }
}

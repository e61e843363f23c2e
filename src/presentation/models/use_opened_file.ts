import { useState } from 'react'
import type { ResultFileImportFilter } from '@/platform/files/import_filters'
import { pickFile } from '@/platform/files/result_file_importer'
import { usePageSignal } from './use_page_signal'
import type { ToolTask } from './use_tool_task'

/**
 * The file that a page works on, as `open` reads it. `pick` lets the user choose another and gives it back; when none is
 * chosen or it can't be read, the one before stays, and the page's notice says why. Reading ends with the page.
 */
export function useOpenedFile<Opened>(
  task: Pick<ToolTask<unknown>, 'fail'>,
  filter: ResultFileImportFilter,
  open: (file: File, signal: AbortSignal) => Promise<Opened>,
  /** What stands before the reason of a failure. */
  failed?: string,
) {
  const [opened, setOpened] = useState<Opened>()
  const [opening, setOpening] = useState(false)
  const pageSignal = usePageSignal()

  const pick = async (): Promise<Opened | undefined> => {
    const signal = pageSignal()
    try {
      const file = await pickFile({ filter })
      if (!file || signal.aborted) return undefined
      setOpening(true)
      const next = await open(file, signal)
      if (signal.aborted) return undefined
      setOpened(next)
      return next
    } catch (error) {
      if (!signal.aborted) task.fail(error, failed)
      return undefined
    } finally {
      setOpening(false)
    }
  }

  return { opened, opening, pick }
}

export type OpenedFile<Opened> = ReturnType<typeof useOpenedFile<Opened>>

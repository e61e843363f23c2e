import { useState } from 'react'
import type { ResultFileImportFilter } from '@/platform/files/import_filters'
import { pickFile } from '@/platform/files/result_file_importer'
import { usePageSignal } from './use_page_signal'
import type { ToolTask } from './use_tool_task'

interface FileRules<Opened> {
  readonly filter: ResultFileImportFilter
  readonly mayBeEmpty?: boolean
  /** Makes of a file what the page works on, or fails with what the user reads about it. `byName` takes it as it is. */
  readonly open: (file: File, signal: AbortSignal) => Opened | Promise<Opened>
  /** What stands before the reason of a failure; "处理失败：" unless given. */
  readonly failed?: string
}

/**
 * The file that a page works on. `pick` lets the user choose another and gives it back; when none is chosen or it can't be
 * taken, the one before stays, and the page's notice says why. Reading ends with the page.
 */
export function useOpenedFile<Opened>(task: Pick<ToolTask<unknown>, 'fail'>, rules: FileRules<Opened>) {
  const [opened, setOpened] = useState<Opened>()
  const [opening, setOpening] = useState(false)
  const pageSignal = usePageSignal()

  const take = async (choose: () => Promise<File | undefined>): Promise<Opened | undefined> => {
    const signal = pageSignal()
    try {
      const file = await choose()
      if (!file || signal.aborted) return undefined
      setOpening(true)
      const next = await rules.open(file, signal)
      if (signal.aborted) return undefined
      setOpened(next)
      return next
    } catch (error) {
      if (!signal.aborted) task.fail(error, rules.failed)
      return undefined
    } finally {
      setOpening(false)
    }
  }

  return {
    opened,
    opening,
    pick: () => take(() => pickFile(rules)),
    /** The same with a file that is there already. */
    open: (file: File) => take(async () => file),
    change: setOpened,
  }
}

export type OpenedFile<Opened> = ReturnType<typeof useOpenedFile<Opened>>

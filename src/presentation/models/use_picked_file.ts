import { useState } from 'react'
import { FormatError, failureSentence } from '@/core/errors'
import { mayAccept, type ResultFileImportFilter, unsupportedMessage } from '@/platform/files/import_filters'
import type { ImportedResultFile } from '@/platform/files/result_file_importer'
import * as ResultFileImporter from '@/platform/files/result_file_importer'
import { useIsShown } from './use_is_shown'
import type { ToolTask } from './use_tool_task'

type Notices = Pick<ToolTask<unknown>, 'say'>

/**
 * The file that a page works on. `pick` lets the user choose another and gives it back; a cancelled or refused choice
 * gives nothing and keeps the old file, and the page's notice says why it was refused.
 */
export function usePickedFile(task: Notices, filter: ResultFileImportFilter) {
  const [file, setFile] = useState<ImportedResultFile>()
  const isShown = useIsShown()
  return {
    file,
    async pick(): Promise<ImportedResultFile | undefined> {
      try {
        const chosen = await ResultFileImporter.pickFile({ filter })
        if (!chosen) return undefined
        requireAccepted(filter, chosen)
        const picked = await ResultFileImporter.readFile(chosen)
        if (!isShown()) return undefined
        setFile(picked)
        return picked
      } catch (error) {
        task.say(failureSentence(error, '读取文件失败：'), 'error')
        return undefined
      }
    },
    clear: () => setFile(undefined),
  }
}

/** The same for a file of any size, which its tool reads by itself. */
export function useChosenFile(
  task: Notices,
  filter: ResultFileImportFilter,
  /** Throws what the user reads about a file that the page can't take. */
  check?: (file: File) => void | Promise<void>,
) {
  const [file, setFile] = useState<File>()
  return {
    file,
    async choose(): Promise<File | undefined> {
      try {
        const chosen = await ResultFileImporter.pickFile({ filter, mayBeEmpty: true })
        if (!chosen) return undefined
        requireAccepted(filter, chosen)
        await check?.(chosen)
        setFile(chosen)
        return chosen
      } catch (error) {
        task.say(failureSentence(error, '读取失败：'), 'error')
        return undefined
      }
    },
    clear: () => setFile(undefined),
  }
}

function requireAccepted(filter: ResultFileImportFilter, { name }: File): void {
  if (!mayAccept(filter, name)) throw new FormatError(unsupportedMessage(filter, name))
}

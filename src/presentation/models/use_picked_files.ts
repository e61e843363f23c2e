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
  const take = useTake(task, filter)
  return {
    file,
    async pick(): Promise<ImportedResultFile | undefined> {
      const [picked] = await take(async () => {
        const file = await ResultFileImporter.pickFile({ filter })
        return file ? [file] : []
      })
      if (picked) setFile(picked)
      return picked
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
        if (chosen && !mayAccept(filter, chosen.name)) throw new FormatError(unsupportedMessage(filter, chosen.name))
        if (chosen) await check?.(chosen)
        if (chosen) setFile(chosen)
        return chosen
      } catch (error) {
        task.say(failureSentence(error, '读取失败：'), 'error')
        return undefined
      }
    },
    clear: () => setFile(undefined),
  }
}

/** The same for several files: `pick` gives the chosen ones, and the page decides how they join `files`. */
export function usePickedFiles(task: Notices, filter: ResultFileImportFilter) {
  const [files, setFiles] = useState<readonly ImportedResultFile[]>([])
  const take = useTake(task, filter)
  return { files, setFiles, pick: () => take(() => ResultFileImporter.pickFiles(filter)) }
}

/** Reads the chosen files that the tool takes and says which one it doesn't. Gives none once the page has closed. */
function useTake(task: Notices, filter: ResultFileImportFilter) {
  const isShown = useIsShown()
  return async (choose: () => Promise<File[]>): Promise<ImportedResultFile[]> => {
    try {
      const chosen = await choose()
      const refused = chosen.find(({ name }) => !mayAccept(filter, name))
      if (refused) task.say(unsupportedMessage(filter, refused.name), 'error')
      const taken = chosen.filter(({ name }) => mayAccept(filter, name))
      const files = await Promise.all(taken.map(ResultFileImporter.readFile))
      return isShown() ? files : []
    } catch (error) {
      task.say(failureSentence(error, '读取文件失败：'), 'error')
      return []
    }
  }
}

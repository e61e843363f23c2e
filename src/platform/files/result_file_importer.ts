import { FormatError, UnsupportedError } from '@/core/errors'
import { ports } from '@/core/ports'
import { readBytes } from '@/core/read_file'
import { ensureFreshTap } from '../fresh_tap'
import { acceptAttribute, allFiles, type ResultFileImportFilter } from './import_filters'

export interface ImportedResultFile {
  readonly name: string
  readonly bytes: Uint8Array<ArrayBuffer>
  /** The file itself, for what plays or sends it without its bytes. */
  readonly file: File
}

export const emptyFile = '所选文件内容为空，请重新选择原始图片'
const maxBytes = 512 * 1024 * 1024

/** Lets the user choose one file. Nothing when the user cancelled. The file isn't read yet: see `readFile`. */
export async function pickFile({ filter = allFiles, ...rules }: PickRules = {}): Promise<File | undefined> {
  return (await choose(filter, rules))[0]
}

/** The same for several files, in the chooser's order; none when the user cancelled. */
export function pickFiles(filter: ResultFileImportFilter, { mayBeEmpty = false } = {}): Promise<File[]> {
  return choose(filter, { multiple: true, mayBeEmpty })
}

export async function readFile(file: File): Promise<ImportedResultFile> {
  return { name: file.name, bytes: await readBytes(file), file }
}

interface ChoiceRules {
  readonly multiple?: boolean
  readonly mayBeEmpty?: boolean
}

interface PickRules extends Omit<ChoiceRules, 'multiple'> {
  readonly filter?: ResultFileImportFilter
}

async function choose(
  filter: ResultFileImportFilter,
  { multiple = false, mayBeEmpty = false }: ChoiceRules,
): Promise<File[]> {
  if (!(await ensureFreshTap())) return []
  const files = await openChooser(acceptAttribute(filter), multiple)
  if (files.length === 0) ports.showNotice('未选择文件')
  for (const file of files) {
    if (file.size > maxBytes && !filter.anySize) {
      throw new UnsupportedError('文件超过 512 MB；当前版本需要路径式媒体处理，请选择较小文件')
    }
    if (file.size === 0 && !mayBeEmpty) throw new FormatError(emptyFile)
  }
  return files
}

function openChooser(accept: string, multiple: boolean): Promise<File[]> {
  return new Promise((chosen) => {
    const field = document.createElement('input')
    field.type = 'file'
    field.accept = accept
    field.multiple = multiple
    // Some browsers forget a field that isn't part of the page before the user has chosen.
    field.hidden = true
    document.body.append(field)
    const end = () => {
      field.remove()
      chosen([...(field.files ?? [])])
    }
    field.addEventListener('change', end)
    field.addEventListener('cancel', end)
    field.click()
  })
}

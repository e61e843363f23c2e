import { writeFile } from 'node:fs/promises'
import { join } from 'node:path'
import { FormatError } from '@/core/errors'
import type { Upload, UploadedFile } from '../functions/upload'

/** The first file and all of them; there is at least one. */
export interface Given extends Upload {
  readonly file: UploadedFile
}

/** What a function makes: the file, and the words that its name gets behind the first file's. */
interface Made {
  readonly ending: string
  readonly bytes: Uint8Array
}

/** Work on PDF files by the names that calls give. Each loads its own code. */
const functions = {
  'pdf-merge': async ({ files }: Given): Promise<Made> => ({
    ending: '-merged.pdf',
    bytes: await (await import('./merge')).mergePdfs(files),
  }),
}

export type PdfFunction = keyof typeof functions

export function isPdfFunction(name: string): name is PdfFunction {
  return Object.hasOwn(functions, name)
}

/** Runs a function on uploaded files. Its result is a file in their folder, and the name to save it under. */
export async function runPdfFunction(name: PdfFunction, upload: Upload & { folder: string }): Promise<UploadedFile> {
  const [file] = upload.files
  if (!file) throw new FormatError('请先选择文件')
  const { ending, bytes } = await functions[name]({ ...upload, file })
  const path = join(upload.folder, 'result')
  await writeFile(path, bytes)
  return { path, name: file.name.replace(/(?<=.)\.[^.]*$/, '') + ending }
}

import { writeFile } from 'node:fs/promises'
import { join } from 'node:path'
import { FormatError } from '@/core/errors'
import type { StoredFile, Upload } from '../upload'
import type { Given } from './given'

/** Work on PDF files by the names that calls give: the ending of the result's name, and the work, which loads its own code. */
const functions: Readonly<Record<string, readonly [ending: string, (given: Given) => Promise<Uint8Array>]>> = {
  'pdf-merge': ['-merged.pdf', async (given) => (await import('./merge')).mergePdfs(given)],
  'pdf-split': ['-split.zip', async (given) => (await import('./split')).splitPdf(given)],
  'pdf-encrypt': ['-encrypted.pdf', async (given) => (await import('./encrypt')).encryptPdf(given)],
  'pdf-watermark': ['-watermarked.pdf', async (given) => (await import('./watermark')).addWatermark(given)],
  'pdf-signature': ['-signed.pdf', async (given) => (await import('./signature')).addSignature(given)],
  'image-to-pdf': ['-images.pdf', async (given) => (await import('./images_to_pdf')).imagesToPdf(given)],
  'pdf-compress': ['-compressed.pdf', async (given) => (await import('./compress')).compressPdf(given)],
  'pdf-word': ['.docx', async (given) => (await import('./pdf_to_word')).pdfToWord(given)],
}

interface Result extends StoredFile {
  readonly remark?: string
}

/** Runs a function on uploaded files. Its result is a file in their folder, and the name to save it under. */
export async function runPdfFunction(name: string, upload: Upload, folder: string): Promise<Result> {
  const [ending, run] = (Object.hasOwn(functions, name) && functions[name]) || []
  if (!run) throw new FormatError('本机服务没有这项功能')
  const [file] = upload.files
  if (!file) throw new FormatError('请先选择文件')
  const stem = file.name.replace(/(?<=.)\.[^.]*$/, '')
  const path = join(folder, 'result')
  const remarks: string[] = []
  const remark = (sentence: string) => void remarks.push(sentence)
  await writeFile(path, await run({ ...upload, file, stem, remark }))
  return { path, name: `${stem}${ending}`, remark: remarks.join('') || undefined }
}

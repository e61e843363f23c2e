import { readFile, writeFile } from 'node:fs/promises'
import { join } from 'node:path'
import { FormatError } from '@/core/errors'
import { baseName, nameFor } from '@/core/file_names'
import type { StoredFile, Upload } from '../upload'
import type { Given } from './given'

type Work = (given: Given) => Promise<Uint8Array>

/** Work on PDF files by the names that calls give: what the result's name says was done, its kind, and the work, which loads its own code. */
const functions: Readonly<Record<string, readonly [done: string, extension: string, Work]>> = {
  'pdf-merge': ['合并', 'pdf', async (given) => (await import('./merge')).mergePdfs(given)],
  'pdf-split': ['拆分', 'zip', async (given) => (await import('./split')).splitPdf(given)],
  'pdf-encrypt': ['加密', 'pdf', async (given) => (await import('./encrypt')).encryptPdf(given)],
  'pdf-watermark': ['水印', 'pdf', async (given) => (await import('./watermark')).addWatermark(given)],
  'pdf-signature': ['签名', 'pdf', async (given) => (await import('./signature')).addSignature(given)],
  'image-to-pdf': ['图片', 'pdf', async (given) => (await import('./images_to_pdf')).imagesToPdf(given)],
  'pdf-compress': ['压缩', 'pdf', async (given) => (await import('./compress')).compressPdf(given)],
  'pdf-word': ['', 'docx', async (given) => (await import('./pdf_to_word')).pdfToWord(given)],
}

interface Result extends StoredFile {
  readonly remark?: string
}

/** Runs a function on uploaded files. Its result is a file in their folder, and the name to save it under. */
export async function runPdfFunction(name: string, upload: Upload, folder: string): Promise<Result> {
  const [done, extension = '', run] = (Object.hasOwn(functions, name) && functions[name]) || []
  if (!run) throw new FormatError('本机服务没有这项功能')
  const [file] = upload.files
  if (!file) throw new FormatError('请先选择文件')
  const stem = baseName(file.name)
  const path = join(folder, 'result')
  const remarks = new Set<string>()
  const remark = (sentence: string) => void remarks.add(sentence)
  await writeFile(path, await run({ ...upload, file, stem, remark }))
  if (extension !== 'docx' && (await Promise.all(upload.files.map(isSigned))).includes(true)) {
    remark('原文件的数字签名（电子签章）在新文件里已失效，需要验证签名时请用原文件。')
  }
  return {
    path,
    name: done ? nameFor(file.name, done, extension) : `${stem}.${extension}`,
    remark: [...remarks].join('') || undefined,
  }
}

/** A signature says which bytes of the file it vouches for. */
async function isSigned({ path }: StoredFile): Promise<boolean> {
  return (await readFile(path)).includes('/ByteRange')
}

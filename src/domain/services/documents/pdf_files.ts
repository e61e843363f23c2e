import { zipSync } from 'fflate'
import { FormatError } from '@/core/errors'
import { baseName } from '@/core/file_names'
import { narrow } from '@/core/number_text'
import { trim } from '@/core/text'

/** Refuses a file that was only renamed, before it is sent anywhere. Readers take a head that stands a little later. */
export async function checkPdf(file: File): Promise<void> {
  const head = await file.slice(0, 1024).text()
  if (!head.includes('%PDF-')) throw new FormatError(`「${file.name}」不是 PDF 文件，请重新选择`)
}

const pagesInRow = /^(\d+)(?:\s*[-–—~至到]\s*(\d+))?$/
const mostInRow = 10_000

/** "1，3-5" gives "1,3,4,5", as services take it. */
export function pageNumbers(typed: string): string {
  const text = trim(narrow(typed)).replaceAll('、', ',')
  const numbers = text.split(',').flatMap((part) => {
    const [, from, to = from] = pagesInRow.exec(trim(part)) ?? []
    const count = Number(to) - Number(from) + 1
    if (!(count > 0 && count <= mostInRow)) throw new FormatError('页码格式应为英文逗号分隔的数字，例如 1,3,5')
    return Array.from({ length: count }, (_, at) => Number(from) + at)
  })
  return numbers.join()
}

/** "报告 1.pdf" gives "报告_1". */
export function stemOf(fileName: string): string {
  return baseName(fileName).replace(/[^\w\u4e00-\u9fa5-]+/g, '_') || 'file'
}

export async function isZip(file: Blob): Promise<boolean> {
  const [first, second, third, fourth] = new Uint8Array(await file.slice(0, 4).arrayBuffer())
  return first === 0x50 && second === 0x4b && third === 3 && fourth === 4
}

/** The name that was suggested for a result, when it fits what the result is; else one of its own. */
export function resultName(suggested: string | undefined, zipped: boolean, ownStem: string): string {
  const name = trim(suggested ?? '').replace(/[\\/:*?"<>|]+/g, '_')
  if (!/\.(pdf|zip)$/i.test(name)) return `${ownStem}.${zipped ? 'zip' : 'pdf'}`
  return zipped && !/\.zip$/i.test(name) ? `${name}.zip` : name
}

/** Several results in one archive, numbered. They are packed already: it only stores them. */
export async function packResults(results: readonly Blob[], stem: string): Promise<Uint8Array<ArrayBuffer>> {
  const entries: Parameters<typeof zipSync>[0] = {}
  for (const [index, result] of results.entries()) {
    const extension = (await isZip(result)) ? 'zip' : 'pdf'
    const bytes = new Uint8Array(await result.arrayBuffer())
    entries[`${stem}_${index + 1}.${extension}`] = [bytes, { os: 3, attrs: 0o644 << 16 }]
  }
  return zipSync(entries, { level: 0 }) as Uint8Array<ArrayBuffer>
}

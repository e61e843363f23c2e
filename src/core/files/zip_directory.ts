import { rowsToCsv } from '../csv'
import { FormatError } from '../errors'

export interface ZipEntryInfo {
  readonly path: string
  readonly size: number
  readonly compressedSize: number
  readonly isFile: boolean
}

const longestEnd = 22 + 0xffff

/** What an archive of any size holds: only the list at its end is read, nothing is unpacked. */
export async function inspectZip(file: Blob): Promise<ZipEntryInfo[]> {
  try {
    return entriesOf(await readDirectory(file))
  } catch (error) {
    throw error instanceof RangeError ? new FormatError('ZIP 文件已损坏，无法读取目录') : error
  }
}

async function readView(file: Blob, from: number, to: number): Promise<DataView> {
  return new DataView(await file.slice(from, to).arrayBuffer())
}

async function readDirectory(file: Blob): Promise<DataView> {
  const tailStart = Math.max(0, file.size - longestEnd)
  const tail = await readView(file, tailStart, file.size)
  let end = tail.byteLength - 22
  while (end >= 0 && tail.getUint32(end, true) !== 0x06054b50) end--
  if (end < 0) throw new FormatError('这不是有效的 ZIP 文件，或文件不完整')
  let size = tail.getUint32(end + 12, true)
  let directoryEnd = tailStart + end
  if (end >= 20 && tail.getUint32(end - 20, true) === 0x07064b50) {
    // Archives over 4 GB or 65,535 entries say it in a longer record.
    const at = Number(tail.getBigUint64(end - 12, true))
    const long = await readView(file, at, at + 56)
    size = Number(long.getBigUint64(40, true))
    directoryEnd = at
  }
  // Counted from its end: some archives have a program before them.
  return readView(file, Math.max(0, directoryEnd - size), directoryEnd)
}

function entriesOf(directory: DataView): ZipEntryInfo[] {
  const entries: ZipEntryInfo[] = []
  for (let at = 0; at + 46 <= directory.byteLength; ) {
    if (directory.getUint32(at, true) !== 0x02014b50) break
    const nameLength = directory.getUint16(at + 28, true)
    const extraLength = directory.getUint16(at + 30, true)
    const extraStart = at + 46 + nameLength
    const [size, compressedSize] = sizesOf(directory, at, extraStart, extraStart + extraLength)
    const name = new Uint8Array(directory.buffer, at + 46, nameLength)
    const isUtf8 = (directory.getUint16(at + 8, true) & 0x800) !== 0
    const path = decodeName(name, isUtf8, directory.getUint8(at + 5) === 0)
    entries.push({ path, size, compressedSize, isFile: !/[/\\]$/.test(path) })
    at = extraStart + extraLength + directory.getUint16(at + 32, true)
  }
  return entries
}

/** Sizes that 32 bits don't hold stand in the entry's first extra field, in this order. */
function sizesOf(directory: DataView, at: number, extra: number, extraEnd: number): [number, number] {
  const sizes = [directory.getUint32(at + 24, true), directory.getUint32(at + 20, true)]
  for (let field = extra; field + 4 <= extraEnd; field += 4 + directory.getUint16(field + 2, true)) {
    if (directory.getUint16(field, true) !== 1) continue
    let value = field + 4
    for (const [which, size] of sizes.entries()) {
      if (size !== 0xffffffff) continue
      sizes[which] = Number(directory.getBigUint64(value, true))
      value += 8
    }
  }
  return sizes as [number, number]
}

/**
 * Names without the mark for UTF-8 are mostly in the Chinese code of Windows. There "图1" has the bytes of "ͼ1" in UTF-8,
 * which has three of them for each Chinese character.
 */
function decodeName(name: Uint8Array, isUtf8: boolean, isOfWindows: boolean): string {
  try {
    const text = new TextDecoder('utf-8', { fatal: !isUtf8 }).decode(name)
    const isShort = /[\x80-\u07ff]/.test(text) && !/[\u0800-\uffff]/.test(text)
    if (isUtf8 || !isOfWindows || !isShort) return text
  } catch {
    // It is in the other code.
  }
  return new TextDecoder('gb18030').decode(name)
}

export function zipEntriesCsv(entries: readonly ZipEntryInfo[]): string {
  const rows = entries.map(({ path, size, compressedSize, isFile }) => {
    const saved = size === 0 ? 0 : (1 - compressedSize / size) * 100
    return [withoutFormula(path), isFile ? '文件' : '目录', String(size), String(compressedSize), saved.toFixed(1)]
  })
  return rowsToCsv([['路径', '类型', '原始大小', '压缩大小', '压缩率'], ...rows])
}

/** Spreadsheets would calculate a name such as "=HYPERLINK(…)", which can send away what else is open. Its path is the same. */
function withoutFormula(path: string): string {
  return /^[=+\-@\t\r]/.test(path) ? `./${path}` : path
}

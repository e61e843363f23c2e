import { bytesOf } from '../bytes'
import { rowsToCsv } from '../csv'
import { FormatError } from '../errors'
import { type StoredName, textsOfNames } from './zip_names'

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
  const names: StoredName[] = []
  const sizes: [number, number][] = []
  for (let at = 0; at + 46 <= directory.byteLength; ) {
    if (directory.getUint32(at, true) !== 0x02014b50) break
    const extraStart = at + 46 + directory.getUint16(at + 28, true)
    const extraEnd = extraStart + directory.getUint16(at + 30, true)
    const extra = extraFields(directory, extraStart, extraEnd)
    names.push({
      bytes: bytesOf(directory, at + 46, extraStart),
      isUtf8: (directory.getUint16(at + 8, true) & 0x800) !== 0,
      inUnicode: extra.get(0x7075),
    })
    sizes.push(sizesOf(directory, at, extra.get(1)))
    at = extraEnd + directory.getUint16(at + 32, true)
  }
  return textsOfNames(names).map((path, at) => {
    const [size, compressedSize] = sizes[at] ?? [0, 0]
    return { path, size, compressedSize, isFile: !/[/\\]$/.test(path) }
  })
}

/** By their kinds. */
function extraFields(directory: DataView, start: number, end: number): Map<number, DataView> {
  const fields = new Map<number, DataView>()
  for (let at = start; at + 4 <= end; ) {
    const next = at + 4 + directory.getUint16(at + 2, true)
    if (next > end) break
    fields.set(directory.getUint16(at, true), new DataView(directory.buffer, at + 4, next - at - 4))
    at = next
  }
  return fields
}

/** Sizes that 32 bits don't hold stand in a field of their own, in this order. */
function sizesOf(directory: DataView, at: number, long: DataView | undefined): [number, number] {
  let place = 0
  const read = (size: number) => {
    if (size !== 0xffffffff || !long) return size
    place += 8
    return Number(long.getBigUint64(place - 8, true))
  }
  return [read(directory.getUint32(at + 24, true)), read(directory.getUint32(at + 20, true))]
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

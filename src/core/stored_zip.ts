import { crc32 } from './crc32'
import { FormatError } from './errors'

export interface StoredFile {
  readonly name: string
  readonly bytes: Blob
}

/** An archive's directory has no room for larger numbers. */
const mostBytes = 2 ** 32 - 1

/**
 * An archive of files as they are, for clips and pictures, which hardly get smaller. It refers to their content and copies
 * none of it, so large ones need no memory.
 */
export async function storedZip(files: readonly StoredFile[], now = new Date()): Promise<Blob> {
  if (files.reduce((sum, { bytes }) => sum + bytes.size, 0) > mostBytes) {
    throw new FormatError('这些文件合计超过 4 GB，放不进一个 ZIP，请分几次处理')
  }
  const contents: BlobPart[] = []
  const directory: BlobPart[] = []
  let offset = 0
  for (const { name, bytes } of files) {
    const nameBytes = new TextEncoder().encode(name)
    const sizes = Uint32Array.of(await checksum(bytes), bytes.size, bytes.size)
    // Version 2.0, names in UTF-8, not packed, when.
    const entry = [Uint16Array.of(20, 0x0800, 0, ...dosTime(now)), sizes, Uint16Array.of(nameBytes.length, 0)]
    contents.push(Uint32Array.of(0x04034b50), ...entry, nameBytes, bytes)
    // Made under Unix, where everybody may read it.
    const place = [Uint16Array.of(0, 0, 0), Uint32Array.of(0o100644 << 16, offset)]
    directory.push(Uint32Array.of(0x02014b50), Uint16Array.of(0x0314), ...entry, ...place, nameBytes)
    offset += 30 + nameBytes.length + bytes.size
  }
  const list = new Blob(directory)
  const end = [
    Uint32Array.of(0x06054b50),
    Uint16Array.of(0, 0, files.length, files.length),
    Uint32Array.of(list.size, offset),
    Uint16Array.of(0),
  ]
  return new Blob([...contents, list, ...end], { type: 'application/zip' })
}

function dosTime(date: Date): [time: number, date: number] {
  return [
    (date.getHours() << 11) | (date.getMinutes() << 5) | (date.getSeconds() >> 1),
    ((date.getFullYear() - 1980) << 9) | ((date.getMonth() + 1) << 5) | date.getDate(),
  ]
}

async function checksum(file: Blob): Promise<number> {
  let sum = 0
  for (const reader = file.stream().getReader(); ; ) {
    const { value, done } = await reader.read()
    if (done) return sum
    sum = crc32(value, sum)
  }
}

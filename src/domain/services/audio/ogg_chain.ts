const largestPage = 65_307

/**
 * Whether one stream follows the other, as in recordings of web radio, where each title is one. Browsers and their readers
 * take the first for the whole.
 */
export async function isOggChain(file: Blob): Promise<boolean> {
  const start = new DataView(await file.slice(0, 2 * largestPage).arrayBuffer())
  const end = new Uint8Array(await file.slice(-largestPage).arrayBuffer())
  const last = new TextDecoder('latin1').decode(end).lastIndexOf('OggS')
  if (last < 0 || last + 18 > end.length) return false
  const lastStream = new DataView(end.buffer).getUint32(last + 14)

  // The streams that play side by side all begin before anything else comes.
  let at = 0
  while (at + 27 <= start.byteLength && start.getUint32(at) === 0x4f676753 && start.getUint8(at + 5) & 2) {
    if (start.getUint32(at + 14) === lastStream) return isNumberedAnew(file, lastStream)
    const parts = start.getUint8(at + 26)
    const lengths = new Uint8Array(start.buffer, at + 27, Math.min(parts, start.byteLength - at - 27))
    at += 27 + parts + lengths.reduce((sum, length) => sum + length, 0)
  }
  return at > 0
}

/**
 * Whether the stream's pages are numbered from 0 again, as where two files of a program that always gives the same name to
 * its stream are joined. As far as eight parts from all over the file tell.
 */
async function isNumberedAnew(file: Blob, stream: number): Promise<boolean> {
  const step = Math.ceil(file.size / 8)
  let last = 0
  for (let from = 0; from < file.size; from += step) {
    const part = await file.slice(from, from + Math.min(step, largestPage)).arrayBuffer()
    const view = new DataView(part)
    for (const { index } of new TextDecoder('latin1').decode(part).matchAll(/OggS\0/g)) {
      if (index + 22 > part.byteLength || view.getUint32(index + 14) !== stream) continue
      const number = view.getUint32(index + 18, true)
      if (number < last) return true
      last = number
    }
  }
  return false
}

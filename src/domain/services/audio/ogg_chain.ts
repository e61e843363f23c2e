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
    if (start.getUint32(at + 14) === lastStream) return false
    const parts = start.getUint8(at + 26)
    const lengths = new Uint8Array(start.buffer, at + 27, Math.min(parts, start.byteLength - at - 27))
    at += 27 + parts + lengths.reduce((sum, length) => sum + length, 0)
  }
  return at > 0
}

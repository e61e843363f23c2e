/** Frames are shorter, also those of many channels. */
const end = 2 ** 18

/**
 * How many seconds of a FLAC file are there, by the number that its last frame bears: a download that broke off still tells
 * the whole length. Undefined for other files, and where nothing is missing.
 */
export async function cutFlacSeconds(file: Blob): Promise<number | undefined> {
  const read = async (part: Blob) => new DataView(await part.arrayBuffer())
  const head = await read(file.slice(0, 42))
  if (head.byteLength < 42 || head.getUint32(0) !== 0x664c6143) return undefined
  const blockSize = head.getUint16(10)
  const sampleRate = head.getUint32(18) >>> 12
  const total = (head.getUint8(21) & 15) * 2 ** 32 + head.getUint32(22)

  // The last frame may be shorter than what is looked at of each.
  const tail = await read(new Blob([file.slice(Math.max(42, file.size - end)), new Uint8Array(16)]))
  let last = 0
  for (let at = 0; at + 16 <= tail.byteLength; at++) {
    if (tail.getUint8(at) !== 0xff) continue
    const start = frameStart(tail, at, blockSize) ?? 0
    // Samples may look like a frame by chance.
    if (start < total) last = Math.max(last, start)
  }
  return last > 0 && last + blockSize < total ? last / sampleRate : undefined
}

/** The number of the first sample in the frame that begins here, if one does. */
function frameStart(view: DataView, at: number, blockSize: number): number | undefined {
  const [mark = 0, form = 0, channels = 0, first = 0] = [1, 2, 3, 4].map((place) => view.getUint8(at + place))
  const [sizeCode, rateCode] = [form >> 4, form & 15]
  if (mark >> 1 !== 0x7c || sizeCode === 0 || rateCode === 15 || channels >> 4 > 10 || channels & 1) return undefined
  // Numbers are written as UTF-8 writes characters.
  const ones = Math.clz32(~(first << 24))
  if (ones === 1 || ones > 7) return undefined
  let number = first & (0x7f >> ones)
  let next = at + 5
  for (; next < at + 4 + ones; next++) number = number * 64 + (view.getUint8(next) & 63)
  next += (sizeCode === 6 ? 1 : sizeCode === 7 ? 2 : 0) + (rateCode === 12 ? 1 : rateCode > 12 ? 2 : 0)
  if (next >= view.byteLength || checksum(view, at, next) !== view.getUint8(next)) return undefined
  return mark & 1 ? number : number * blockSize
}

function checksum(view: DataView, from: number, to: number): number {
  let sum = 0
  for (let at = from; at < to; at++) {
    sum ^= view.getUint8(at)
    for (let bit = 0; bit < 8; bit++) sum = (sum << 1) ^ (sum & 0x80 ? 0x107 : 0)
  }
  return sum
}

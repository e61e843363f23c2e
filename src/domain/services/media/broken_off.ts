type StatedSize = (head: DataView, placeOf: (sign: string) => number) => number

/** How films and AIFF sounds begin, and where they say how many bytes they have. */
const kinds: readonly (readonly [beginning: string, statedSize: StatedSize])[] = [
  ['\x1a\x45\xdf\xa3', (head, placeOf) => endOfSegment(head, placeOf('\x18\x53\x80\x67') + 4)],
  ['RIFF', (head, placeOf) => (placeOf('AVI ') === 8 ? 8 + head.getUint32(4, true) : 0)],
  ['FORM', (head) => 8 + head.getUint32(4)],
  ['0\x26\xb2\x75', (head, placeOf) => Number(head.getBigUint64(placeOf('\xa1\xdc\xab\x8c\x47') + 40, true))],
  ['FLV', (head, placeOf) => head.getFloat64(placeOf('filesize') + 9)],
]

/** MKV and WebM: a number whose first byte tells by its leading zeros how long it is. Only ones: not known yet. */
function endOfSegment(head: DataView, at: number): number {
  const length = Math.clz32(head.getUint8(at)) - 23
  let size = head.getUint8(at) - 2 ** (8 - length)
  for (let next = 1; next < length; next++) size = size * 256 + head.getUint8(at + next)
  return size >= 2 ** (7 * length) - 1 ? 0 : at + length + size
}

/** Whether a film has fewer bytes than it says, as after a download that was cut off. Other kinds don't tell it so. */
export async function isBrokenOff(film: Blob): Promise<boolean> {
  const head = await film.slice(0, 4096).arrayBuffer()
  const text = String.fromCharCode(...new Uint8Array(head))
  const statedSize = kinds.find(([beginning]) => text.startsWith(beginning))?.[1]
  if (!statedSize) return false
  const placeOf = (sign: string) => {
    const place = text.indexOf(sign)
    return place < 0 ? Number.POSITIVE_INFINITY : place
  }
  try {
    return statedSize(new DataView(head), placeOf) > film.size
  } catch (error) {
    // It doesn't say it, at least not at its beginning.
    if (error instanceof RangeError) return false
    throw error
  }
}

export interface PicturePart {
  readonly name: string
  /** Where it begins. What it holds begins eight bytes later. */
  readonly at: number
  readonly size: number
  /** Where the next one begins. */
  readonly end: number
}

/** PNG and WebP are lists of named parts, which tell their length. */
export function* picturePartsOf(bytes: Uint8Array): Generator<PicturePart> {
  const view = new DataView(bytes.buffer, bytes.byteOffset, bytes.byteLength)
  const isPng = bytes[0] === 0x89
  for (let at = isPng ? 8 : 12; at + (isPng ? 12 : 8) <= bytes.length; ) {
    const nameAt = isPng ? at + 4 : at
    const size = isPng ? view.getUint32(at) : view.getUint32(at + 4, true)
    const end = at + 8 + size + (isPng ? 4 : size % 2)
    yield { name: String.fromCharCode(...bytes.subarray(nameAt, nameAt + 4)), at, size, end }
    at = end
  }
}

export function findPicturePart(bytes: Uint8Array, name: string): PicturePart | undefined {
  for (const part of picturePartsOf(bytes)) if (part.name === name) return part
  return undefined
}

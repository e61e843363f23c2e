export interface JpegHeader {
  /** As stored: a photo taken upright may lie on its side. */
  readonly width: number
  readonly height: number
  /** 3 for colours, 1 for greys, 4 for print. */
  readonly components: number
  /** How the stored picture has to be turned, 1 to 8; 1 for an upright one. */
  readonly orientation: number
}

/** What stands before a JPEG's pixels; nothing for other data. Fails with a RangeError when the data ends within it. */
export function readJpegHeader(view: DataView): JpegHeader | undefined {
  if (view.getUint16(0) !== 0xffd8) return undefined
  let orientation = 1
  let at = 2
  while (view.getUint8(at) === 0xff) {
    const marker = view.getUint8(at + 1)
    if (marker === 0xff) {
      at++
      continue
    }
    const isFrame = marker >= 0xc0 && marker <= 0xcf && ![0xc4, 0xc8, 0xcc].includes(marker)
    if (isFrame) {
      const components = view.getUint8(at + 9)
      return { width: view.getUint16(at + 7), height: view.getUint16(at + 5), components, orientation }
    }
    const length = view.getUint16(at + 2)
    if (marker === 0xe1) orientation = readOrientation(view, at + 4, length - 2) ?? orientation
    at += 2 + length
  }
  return undefined
}

const exif = 0x45786966
const orientationTag = 0x0112

function readOrientation(view: DataView, start: number, length: number): number | undefined {
  if (length < 14 || start + length > view.byteLength || view.getUint32(start) !== exif) return undefined
  const tiff = new DataView(view.buffer, view.byteOffset + start + 6, length - 6)
  const isLittle = tiff.getUint16(0) === 0x4949
  const first = tiff.getUint32(4, isLittle) + 2
  // A damaged list of entries says nothing.
  if (first > tiff.byteLength) return undefined
  for (let entry = first; entry + 12 <= tiff.byteLength; entry += 12) {
    if (tiff.getUint16(entry, isLittle) === orientationTag) return tiff.getUint16(entry + 8, isLittle)
    if (entry - first >= 12 * tiff.getUint16(first - 2, isLittle)) return undefined
  }
  return undefined
}

export interface JpegHeader {
  /** As stored: a photo taken upright may lie on its side. */
  readonly width: number
  readonly height: number
  /** 3 for colours, 1 for greys, 4 for print. */
  readonly components: number
  /** How the stored picture has to be turned, 1 to 8; 1 for an upright one. */
  readonly orientation: number
  /** The focal length that would show as much on 35 mm film, in millimetres; nothing or 0 when the camera didn't note it. */
  readonly filmLength?: number | undefined
}

const startOfPixels = 0xda

/** What stands before a JPEG's pixels; nothing for other data. Fails with a RangeError when the data ends within it. */
export function readJpegHeader(view: DataView): JpegHeader | undefined {
  if (view.getUint16(0) !== 0xffd8) return undefined
  let notes: Notes = {}
  let at = 2
  for (;;) {
    const marker = view.getUint8(at + 1)
    // Some programs leave a few bytes between the parts.
    if (view.getUint8(at) !== 0xff || marker === 0xff || marker === 0) {
      at++
      continue
    }
    if (marker === startOfPixels) return undefined
    const isFrame = marker >= 0xc0 && marker <= 0xcf && ![0xc4, 0xc8, 0xcc].includes(marker)
    if (isFrame) {
      const components = view.getUint8(at + 9)
      return { width: view.getUint16(at + 7), height: view.getUint16(at + 5), components, orientation: 1, ...notes }
    }
    const length = view.getUint16(at + 2)
    if (marker === 0xe1) notes = { ...notes, ...readNotes(view, at + 4, length - 2) }
    at += 2 + length
  }
}

type Notes = Partial<Pick<JpegHeader, 'orientation' | 'filmLength'>>

const exif = 0x45786966
const tags = { orientation: 0x0112, details: 0x8769, filmLength: 0xa405 }

/** What the camera has noted about a photo. */
function readNotes(view: DataView, start: number, length: number): Notes {
  if (length < 14 || start + length > view.byteLength || view.getUint32(start) !== exif) return {}
  const tiff = new DataView(view.buffer, view.byteOffset + start + 6, length - 6)
  const isLittle = tiff.getUint16(0) === 0x4949
  const main = tiff.getUint32(4, isLittle)
  const orientation = placeOf(tiff, main, tags.orientation, isLittle)
  const details = placeOf(tiff, main, tags.details, isLittle)
  const filmLength = details && placeOf(tiff, tiff.getUint32(details, isLittle), tags.filmLength, isLittle)
  return {
    ...(orientation && { orientation: tiff.getUint16(orientation, isLittle) }),
    ...(filmLength && { filmLength: tiff.getUint16(filmLength, isLittle) }),
  }
}

/** Where the value of an entry stands. A damaged list of entries says nothing. */
function placeOf(tiff: DataView, list: number, tag: number, isLittle: boolean): number | undefined {
  const first = list + 2
  if (first > tiff.byteLength) return undefined
  const end = first + 12 * tiff.getUint16(list, isLittle)
  for (let entry = first; entry < end && entry + 12 <= tiff.byteLength; entry += 12) {
    if (tiff.getUint16(entry, isLittle) === tag) return entry + 8
  }
  return undefined
}

export interface PhotoNotes {
  /** How the stored picture has to be turned, 1 to 8; 1 for an upright one. */
  readonly orientation?: number
  /** The focal length that would show as much on 35 mm film, in millimetres; nothing or 0 when the camera didn't note it. */
  readonly filmLength?: number
}

const exif = 0x45786966
const tags = { orientation: 0x0112, details: 0x8769, filmLength: 0xa405 }

/** What the camera has noted about a photo. JPEGs and some WebPs have a word before it. */
export function readNotes(notes: DataView): PhotoNotes {
  if (notes.byteLength < 14) return {}
  const start = notes.getUint32(0) === exif ? 6 : 0
  const tiff = new DataView(notes.buffer, notes.byteOffset + start, notes.byteLength - start)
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

/** Notes that say nothing but how a picture has to be turned. */
export function orientationAlone(orientation: number): Uint8Array<ArrayBuffer> {
  return Uint8Array.of(
    ...[0x4d, 0x4d, 0, 42, 0, 0, 0, 8, 0, 1],
    ...[1, 0x12, 0, 3, 0, 0, 0, 1, 0, orientation, 0, 0],
    ...[0, 0, 0, 0],
  )
}

import { type PhotoNotes, readNotes } from './photo_notes'

export interface JpegHeader extends PhotoNotes {
  /** As stored: a photo taken upright may lie on its side. */
  readonly width: number
  readonly height: number
  /** 3 for colours, 1 for greys, 4 for print. */
  readonly components: number
  readonly orientation: number
}

const startOfPixels = 0xda

/** What stands before a JPEG's pixels; nothing for other data. Fails with a RangeError when the data ends within it. */
export function readJpegHeader(view: DataView): JpegHeader | undefined {
  if (view.getUint16(0) !== 0xffd8) return undefined
  let notes: PhotoNotes = {}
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
    if (marker === 0xe1) notes = { ...notes, ...notesAt(view, at + 4, length - 2) }
    at += 2 + length
  }
}

const exif = 0x45786966

/** Other programs' notes stand in parts of the same kind. */
function notesAt(view: DataView, start: number, length: number): PhotoNotes {
  if (length < 14 || start + length > view.byteLength || view.getUint32(start) !== exif) return {}
  return readNotes(new DataView(view.buffer, view.byteOffset + start, length))
}

import { type PhotoNotes, readNotes } from './photo_notes'
import { findPicturePart, type PicturePart } from './picture_parts'

/** What the camera has noted about the picture of a PNG or WebP, and the part that holds it. */
export function notesInPart(bytes: Uint8Array): { readonly part: PicturePart; readonly notes: PhotoNotes } | undefined {
  const part = findPicturePart(bytes, bytes[0] === 0x89 ? 'eXIf' : 'EXIF')
  if (!part || part.at + 8 + part.size > bytes.length) return undefined
  return { part, notes: readNotes(new DataView(bytes.buffer, bytes.byteOffset + part.at + 8, part.size)) }
}

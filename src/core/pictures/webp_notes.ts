import { type PhotoNotes, readNotes } from './photo_notes'
import { findPicturePart, type PicturePart } from './picture_parts'

/** What the camera has noted about a WebP's picture, and the part that holds it. */
export function webpNotes(bytes: Uint8Array): { readonly part: PicturePart; readonly notes: PhotoNotes } | undefined {
  const part = findPicturePart(bytes, 'EXIF')
  if (!part || part.at + 8 + part.size > bytes.length) return undefined
  return { part, notes: readNotes(new DataView(bytes.buffer, bytes.byteOffset + part.at + 8, part.size)) }
}

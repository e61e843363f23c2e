import type { PDFPageProxy } from 'pdfjs-dist/legacy/build/pdf.mjs'
import type { Photo } from '../../photos'
import { type DocumentPicture, pictureOfPhoto, pictureOfPixels, type ReadPixels, turned } from './document_picture'

type Pixels = ReadPixels & { readonly ref?: string }

/** A picture of a page, turned clockwise by so many quarters, if it can be read: the text is worth more than no document. */
export type PictureReader = (
  page: PDFPageProxy,
  given: string | (ReadPixels & { readonly data: string }),
  isMask: boolean,
  quarters: number,
) => Promise<DocumentPicture | undefined>

/** Reads each picture once, however often a document shows it. */
export function pictureReader(photos: ReadonlyMap<string, Photo>): PictureReader {
  const read = new Map<string, Promise<DocumentPicture | undefined>>()
  const find: PictureReader = async (page, given, isMask, quarters) => {
    // A picture stands within its page's instructions, or these name it.
    const name = typeof given === 'string' ? given : given.data
    const pixels = typeof name === 'string' ? await pixelsOf(page, name) : (given as Pixels)
    const open = async () => {
      const photo = photos.get(pixels.ref ?? '')
      return turned(await (photo ? pictureOfPhoto(photo) : pictureOfPixels(pixels, isMask)), 90 * quarters)
    }
    const key = `${pixels.ref} ${isMask} ${quarters}`
    const found = read.get(key) ?? open()
    if (pixels.ref) read.set(key, found)
    return found
  }
  return (...asked) => find(...asked).catch(() => undefined)
}

function pixelsOf(page: PDFPageProxy, name: string): Promise<Pixels> {
  return new Promise((resolve) => (name.startsWith('g_') ? page.commonObjs : page.objs).get(name, resolve))
}

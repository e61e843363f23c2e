import { readFile } from 'node:fs/promises'
import type { PDFDocument } from '@cantoo/pdf-lib'
import type { Given } from './given'
import { openPdf, savePdf } from './pdf_file'
import { openPhoto, type Photo, photosOf, replacePhoto } from './photos'
import { a3, a4 } from './seen_page'

interface Quality {
  /** The most dots on an inch of the largest page. */
  readonly dots: number
  readonly quality: number
}

const high: Quality = { dots: 250, quality: 78 }
const qualities: Readonly<Record<string, Quality>> = {
  high,
  balanced: { dots: 200, quality: 73 },
  max: { dots: 150, quality: 68 },
}

/** The longest side of a page, in points. One with as many points as its photo has dots counts as a sheet of A4. */
function longestSide(document: PDFDocument, photos: readonly Photo[]): number {
  const sides = document.getPages().flatMap((page) => [page.getWidth(), page.getHeight()])
  const longest = sides.reduce((longest, side) => Math.max(longest, side), 0)
  const isMadeOfDots = longest > a3 && photos.every(({ side }) => (side / longest) * 72 <= 100)
  return isMadeOfDots ? a4 : longest
}

/** The same document with smaller photos, or the file itself when it can't be made smaller. */
export async function compressPdf({ file, fields }: Given): Promise<Uint8Array> {
  const document = await openPdf(file)
  const { dots, quality } = qualities[fields.quality ?? ''] ?? high
  const all = photosOf(document)
  const side = Math.ceil((dots / 72) * longestSide(document, all))
  // Node has four threads for this and for files: one stays free, so that the server goes on answering.
  const photos = all.values()
  const lane = async () => {
    for (const photo of photos) await shrink(photo, side, quality)
  }
  await Promise.all([lane(), lane(), lane()])
  const smaller = await savePdf(document)
  const original = await readFile(file.path)
  return smaller.length < original.length ? smaller : original
}

async function shrink(photo: Photo, side: number, quality: number): Promise<void> {
  try {
    const { data, info } = await openPhoto(photo)
      .resize({ width: side, height: side, fit: 'inside', withoutEnlargement: true })
      .toColourspace(photo.channels === 1 ? 'b-w' : 'srgb')
      // Four times as fast for files that are a twentieth larger.
      .jpeg({ quality, optimiseCoding: false })
      .toBuffer({ resolveWithObject: true })
    // Less isn't worth the loss, above all where there was none before.
    const most = photo.stream.contents.length * (photo.isJpeg ? 0.9 : 0.5)
    if (info.channels === photo.channels && data.length < most) replacePhoto(photo, data, info)
  } catch {
    // What can't be read stays as it is.
  }
}

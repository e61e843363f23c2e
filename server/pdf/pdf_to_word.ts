import { PDFName } from '@cantoo/pdf-lib'
import { damaged, openPdf, savePdf, tooMuch } from './pdf_file'
import type { Given } from './pdf_functions'
import { canOpen, type Photo, photosOf } from './photos'
import { unpacksToTooMuch } from './unpacked'
import { readPages } from './word/read_pages'
import { writeWord } from './word/write_word'

/** A Word document of a PDF's paragraphs and pictures. What isn't text, such as the lines of tables, is left out. */
export async function pdfToWord({ file }: Given): Promise<Uint8Array> {
  const document = await openPdf(file)
  // The reader would take a second to decode each photo: it sees empty ones, and theirs go into the result as they are.
  const photos = new Map<string, Photo>()
  for (const photo of photosOf(document)) {
    const { ref, stream } = photo
    if (stream.dict.has(PDFName.of('SMask')) || !canOpen(photo)) continue
    photos.set(`${ref.objectNumber}R${ref.generationNumber || ''}`, photo)
    const empty = {
      Type: 'XObject',
      Subtype: 'Image',
      Width: 200,
      Height: 1,
      BitsPerComponent: 8,
      ColorSpace: 'DeviceGray',
    }
    document.context.assign(ref, document.context.stream(new Uint8Array(200), empty))
  }
  if (unpacksToTooMuch(document)) throw tooMuch(file.name)
  const pages = await readPages(await savePdf(document), photos).catch((error) => {
    throw error instanceof RangeError ? tooMuch(file.name) : damaged(file.name)
  })
  return writeWord(pages)
}

import {
  degrees,
  endMarkedContent,
  grayscale,
  type PDFDocument,
  PDFHexString,
  PDFName,
  PDFOperator,
  PDFOperatorNames,
} from '@cantoo/pdf-lib'
import { FormatError } from '@/core/errors'
import { embedChineseFont } from './font/chinese_font'
import type { Given } from './given'
import { openPdf, savePdf } from './pdf_file'
import { drawOnSeenPage } from './seen_page'

/** Writes a text pale and aslant across the middle of the named pages, or of all. */
export async function addWatermark({ file, fields }: Given): Promise<Uint8Array> {
  const text = fields.watermark?.trim()
  if (!text) throw new FormatError('请输入水印文字')
  const document = await openPdf(file)
  const pages = namedPages(document, fields.pages ?? '')
  const font = await embedChineseFont(document, text)
  const widthAtOne = font.widthOfTextAtSize(text, 1)
  for (const page of pages) {
    drawOnSeenPage(page, ({ width, height }) => {
      const slope = Math.atan2(height, width)
      const size = Math.min((0.7 * Math.hypot(width, height)) / widthAtOne, Math.min(width, height) / 5)
      // From the middle half the text's width back, and down by half the height of its characters.
      const [back, down] = [(widthAtOne * size) / 2, 0.38 * size]
      // Programs that read texts find no line in what stands aslant.
      const words = `<</ActualText ${PDFHexString.fromText(text)}>>`
      page.pushOperators(PDFOperator.of(PDFOperatorNames.BeginMarkedContentSequence, [PDFName.of('Span'), words]))
      page.drawText(text, {
        font,
        size,
        x: width / 2 - back * Math.cos(slope) + down * Math.sin(slope),
        y: height / 2 - back * Math.sin(slope) - down * Math.cos(slope),
        rotate: degrees((slope * 180) / Math.PI),
        color: grayscale(0.5),
        opacity: 0.3,
      })
      page.pushOperators(endMarkedContent())
    })
  }
  return savePdf(document)
}

function namedPages(document: PDFDocument, names: string) {
  const pages = document.getPages()
  if (!names.trim()) return pages
  return [...new Set(names.split(',').map(Number))].map((number) => {
    const page = pages[number - 1]
    if (!page) throw new FormatError(`没有第 ${number} 页，这份 PDF 共 ${pages.length} 页`)
    return page
  })
}

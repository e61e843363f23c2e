import { FormatError } from '@/core/errors'
import { embedChineseFont } from './font/chinese_font'
import type { Given } from './given'
import { openPdf, savePdf } from './pdf_file'
import { a3, drawOnSeenPage } from './seen_page'

const usualSize = 14

/** Writes a text into the same corner of every page, as far from both edges as the margin says. */
export async function addSignature({ file, fields }: Given): Promise<Uint8Array> {
  const text = fields.signature_text?.trim()
  if (!text) throw new FormatError('请输入签名文字')
  const margin = Number(fields.margin ?? 24)
  if (!(margin >= 0 && margin <= 200)) throw new FormatError('边距请填 0–200 之间的整数（单位：点）')
  const position = fields.position ?? ''
  const document = await openPdf(file)
  const font = await embedChineseFont(document, text)
  const widthAtOne = font.widthOfTextAtSize(text, 1)
  for (const page of document.getPages()) {
    drawOnSeenPage(page, ({ width, height }) => {
      // On a page as large as a poster it would be a speck.
      const wanted = usualSize * Math.max(1, Math.max(width, height) / a3)
      const size = Math.min(wanted, (width - 2 * margin) / widthAtOne, height - 2 * margin)
      if (size < 2) throw new FormatError('页面放不下签名，请减少文字或边距')
      page.drawText(text, {
        font,
        size,
        x: position.endsWith('left') ? margin : width - margin - widthAtOne * size,
        // Characters reach a little below their line.
        y: position.startsWith('top') ? height - margin - 0.88 * size : margin + 0.12 * size,
      })
    })
  }
  return savePdf(document)
}

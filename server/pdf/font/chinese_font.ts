import { readFile } from 'node:fs/promises'
import { createRequire } from 'node:module'
import type { PDFDocument, PDFFont } from '@cantoo/pdf-lib'
import subsetFont from 'subset-font'
import { FormatError } from '@/core/errors'

// The font lies elsewhere seen from the built server, and Node finds nothing in the toolkit when it is imported.
const require = createRequire(import.meta.url)

/** Gives a document what it needs of the font to show a text. */
export async function embedChineseFont(document: PDFDocument, text: string): Promise<PDFFont> {
  const whole = await readFile(require.resolve('#fonts/noto_sans_sc.woff2'))
  const part = await subsetFont(whole, text, { targetFormat: 'truetype', keepFeatures: [] })
  document.registerFontkit(require('@pdf-lib/fontkit'))
  // Cut once more by the PDF library it would lose its Chinese characters.
  const font = await document.embedFont(part, { subset: false })
  const known = new Set(font.getCharacterSet())
  const unknown = new Set([...text].filter((character) => !known.has(character.codePointAt(0) ?? 0)))
  if (unknown.size > 0) throw new FormatError(`「${[...unknown].join('')}」无法写入 PDF，请换成普通文字`)
  return font
}

import { type PDFDocument, PDFHexString, PDFName, PDFRawStream, PDFString } from '@cantoo/pdf-lib'
import { unpacked } from '../../libraries/unpacked'

const value = '<[^<>]*>|\\((?:\\\\[\\s\\S]|[^\\\\()])*\\)'
/** The beginning of a part of a page, with its properties: "/Span <</ActualText (fi)>> BDC". */
const part = new RegExp(`/\\w+\\s*<<((?:${value}|[^<>()])*)>>\\s*BDC\\b`, 'g')
const actual = new RegExp(`/ActualText\\s*(${value})`)
const mark = 'Reads'

/**
 * Fonts may draw several letters as one sign, or one that they lack as another, and the document says what it is. The
 * reader leaves this out, but it passes on the names of parts: here they get it.
 */
export function nameActualTexts({ context }: PDFDocument): void {
  for (const [ref, stream] of context.enumerateIndirectObjects()) {
    if (!(stream instanceof PDFRawStream) || !isContent(stream)) continue
    const content = unpacked(stream)
    if (!content.includes('/ActualText')) continue
    const named = content.toString('latin1').replace(part, (whole, properties: string) => {
      const text = textOf(actual.exec(properties)?.[1])
      // An empty one, or a hyphen that only this line has, tells less than what is drawn.
      return text.replace(/[\s\u00ad]/g, '') ? `/${mark}${Buffer.from(text, 'utf16le').toString('hex')} BMC` : whole
    })
    const next = context.flateStream(Buffer.from(named, 'latin1'))
    for (const [name, item] of stream.dict.entries()) {
      if (!next.dict.has(name) && name !== PDFName.of('DecodeParms')) next.dict.set(name, item)
    }
    context.assign(ref, next)
  }
}

export interface ActualText {
  readonly text: string
  /** The first words of the part on the page, as soon as these are found. */
  first?: { readonly x: number; width: number }
  /** Nothing of it was drawn yet. */
  isBlank?: boolean
}

/** What a part with this name reads. */
export function actualText(name: string): ActualText | undefined {
  return name.startsWith(mark) ? { text: Buffer.from(name.slice(mark.length), 'hex').toString('utf16le') } : undefined
}

/** Pages and the forms on them, and not pictures, fonts or notes about the document. */
function isContent({ dict }: PDFRawStream): boolean {
  const kind = dict.lookup(PDFName.of('Subtype'))
  return (kind === undefined || kind === PDFName.of('Form')) && !dict.has(PDFName.of('Length1'))
}

function textOf(value = ''): string {
  if (value.startsWith('<')) return PDFHexString.of(value.slice(1, -1)).decodeText()
  return PDFString.of(value.slice(1, -1)).decodeText()
}

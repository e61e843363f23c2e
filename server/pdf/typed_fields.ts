import {
  PDFBool,
  type PDFDocument,
  PDFDropdown,
  type PDFField,
  PDFName,
  PDFOptionList,
  PDFTextField,
} from '@cantoo/pdf-lib'
import { embedChineseFont } from './font/chinese_font'

/**
 * Some programs that fill in forms leave it to the reader to draw what was typed. Pages that go into another document
 * leave their form behind, and these texts would be gone: here they are drawn.
 */
export async function drawTypedFields(document: PDFDocument): Promise<void> {
  const form = document.catalog.getAcroForm()
  if (!form) return
  const isLeftToReader = form.dict.lookup(PDFName.of('NeedAppearances')) === PDFBool.True
  const fields = document.getForm().getFields().flatMap(typed)
  await draw(
    document,
    fields.filter(
      ({ field }) => isLeftToReader || !field.acroField.getWidgets().every((seen) => seen.getAppearances()),
    ),
  )
}

interface Typed {
  readonly field: PDFTextField | PDFDropdown | PDFOptionList
  readonly text: string
}

function typed(field: PDFField): Typed[] {
  const isText = field instanceof PDFTextField && !field.isRichFormatted()
  if (isText) return field.getText() ? [{ field, text: field.getText() ?? '' }] : []
  const isList = field instanceof PDFDropdown || field instanceof PDFOptionList
  return isList ? [{ field, text: [...field.getOptions(), ...field.getSelected()].join('') }] : []
}

async function draw(document: PDFDocument, fields: readonly Typed[]): Promise<void> {
  if (fields.length === 0) return
  try {
    const font = await embedChineseFont(document, fields.map(({ text }) => text).join(''))
    for (const { field } of fields) field.updateAppearances(font)
    // The library does this when the document itself is saved.
    await font.embed()
  } catch {
    // One that can't be drawn stays as it looks.
    if (fields.length > 1) for (const field of fields) await draw(document, [field])
  }
}

import { type PDFDict, PDFName, type PDFObject } from '@cantoo/pdf-lib'

/** What a dictionary says under a name, also where it refers to another object. */
export function entry(dict: PDFDict, name: string): PDFObject | undefined {
  return dict.lookup(PDFName.of(name))
}

import { PDFRawStream } from '@cantoo/pdf-lib'

/** The library's own copies byte by byte, which takes seconds for 100 MB. */
PDFRawStream.prototype.copyBytesInto = function (target, start) {
  this.updateDict()
  let at = start + this.dict.copyBytesInto(target, start)
  for (const part of [Buffer.from('\nstream\n'), this.contents, Buffer.from('\nendstream')]) {
    target.set(part, at)
    at += part.length
  }
  return at - start
}

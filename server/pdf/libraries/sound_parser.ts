import { PDFContext, type PDFDict, PDFName, PDFParser, PDFRef, PDFString } from '@cantoo/pdf-lib'

/** Where the library reads files otherwise than they say. It has no way to set this right from outside. */

interface Parser {
  readonly context: PDFContext
  throwOnInvalidObject: boolean
  cryptoFactory?: unknown
  readonly bytes: {
    readonly bytes: Uint8Array
    offset(): number
    moveTo(offset: number): void
  }
  parseDocumentSection(): Promise<void>
  parseDict(ref?: PDFRef): PDFDict
  parseDictOrStream(ref?: PDFRef): unknown
  parseString(ref?: PDFRef): PDFString
  findEndOfStreamFallback(start: unknown): number
}

const fileParser = PDFParser.prototype as unknown as Parser
const objectParser: Parser = Object.getPrototypeOf(fileParser)
const { parseDocumentSection } = fileParser
const { parseDict, parseDictOrStream, parseString, findEndOfStreamFallback } = objectParser

function bufferOf({ bytes: { bytes } }: Parser): Buffer {
  return Buffer.from(bytes.buffer, bytes.byteOffset, bytes.byteLength)
}

/**
 * It goes through a file from the beginning, and takes the last object of a number. Some programs leave parts of other
 * files between the objects: where a number comes twice before a table of places, only this one tells which counts.
 */
fileParser.parseDocumentSection = function () {
  // It reads locked files twice. Before it has the key, the objects that are packed together are no damage.
  if (!this.cryptoFactory && bufferOf(this).includes('/Encrypt')) this.throwOnInvalidObject = false
  const { context, throwOnInvalidObject } = this
  const seen = new Set<PDFRef>()
  context.assign = (ref, object) => {
    if (throwOnInvalidObject && seen.has(ref)) throw new Error(`${ref} comes twice`)
    seen.add(ref)
    PDFContext.prototype.assign.call(context, ref, object)
  }
  return parseDocumentSection.call(this).finally(() => Reflect.deleteProperty(context, 'assign'))
}

/** It leaves the brackets and backslashes of unlocked texts bare, and many Chinese characters have one as a byte. */
objectParser.parseString = function (ref) {
  const text = parseString.call(this, ref)
  if (!ref || !this.cryptoFactory) return text
  return PDFString.of(text.asString().replace(/[\\()\r]/g, (sign) => (sign === '\r' ? '\\r' : `\\${sign}`)))
}

const lastDicts = new WeakMap<Parser, PDFDict>()
objectParser.parseDict = function (ref) {
  const dict = parseDict.call(this, ref)
  lastDicts.set(this, dict)
  if (dict.get(PDFName.of('Type')) === PDFName.of('XRef')) this.cryptoFactory = undefined
  return dict
}

/** It would unlock the table of places, which is never locked. */
objectParser.parseDictOrStream = function (ref) {
  const { cryptoFactory } = this
  try {
    return parseDictOrStream.call(this, ref)
  } finally {
    this.cryptoFactory = cryptoFactory
  }
}

/** Where a stream's length follows in an object of its own, it looks for the word at the end, which texts have too. */
objectParser.findEndOfStreamFallback = function (position) {
  const start = this.bytes.offset()
  const length = lastDicts.get(this)?.get(PDFName.of('Length'))
  if (length instanceof PDFRef) {
    const near = bufferOf(this).subarray(start, start + farthest)
    const at = near.indexOf(`\n${length.objectNumber} ${length.generationNumber} obj`)
    const [, digits] = /obj\s+(\d+)\s/.exec(at < 0 ? '' : near.toString('latin1', at, at + 50)) ?? []
    const end = Number(digits ?? near.length)
    const [found] = /^\s*endstream/.exec(near.toString('latin1', end, end + 20)) ?? []
    if (found) {
      this.bytes.moveTo(start + end + found.length)
      return start + end
    }
  }
  return findEndOfStreamFallback.call(this, position)
}

const farthest = 4 * 1024 * 1024

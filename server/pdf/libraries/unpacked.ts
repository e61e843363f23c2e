import { constants, inflateSync } from 'node:zlib'
import {
  decodePDFRawStream,
  PDFArray,
  PDFContext,
  type PDFDocument,
  PDFName,
  PDFNumber,
  type PDFObject,
  PDFObjectStreamParser,
  PDFRawStream,
} from '@cantoo/pdf-lib'

// A few kilobytes can unpack to gigabytes. Real documents stay below these, also scans of a whole A3 sheet in 600 dots.
const mostBytes = 100 * 1024 * 1024
export const mostPictureBytes = 256 * 1024 * 1024
/** Of all that is neither picture nor font: a reader needs a minute for it. */
const mostBytesTogether = 150 * 1024 * 1024

// Objects that are packed together take fifty times as much memory. The largest manuals have 10 MB, in hundreds of parts.
const mostObjectBytes = 32 * 1024 * 1024
const mostObjectBytesInPart = 4 * 1024 * 1024

const chunkSize = 1024 * 1024

let refusals = 0
let objectBytes = 0

/** All decoders of the library get the room for what they unpack from here. */
const decoder = Object.getPrototypeOf(
  Object.getPrototypeOf(
    decodePDFRawStream(PDFRawStream.of(PDFContext.create().obj({ Filter: 'RunLengthDecode' }), new Uint8Array())),
  ),
)
const { ensureBuffer } = decoder
decoder.ensureBuffer = function (requested: number) {
  if (requested > mostBytes) refuse()
  return ensureBuffer.call(this, requested)
}

/** And all objects that are packed together are read from here. */
const { forStream } = PDFObjectStreamParser
PDFObjectStreamParser.forStream = (stream, ...rules) => {
  objectBytes += unpackedLength(stream, mostObjectBytesInPart)
  // More than the part may have counts as endless.
  if (objectBytes > mostObjectBytes) refuse()
  return forStream(stream, ...rules)
}

function refuse(): never {
  refusals++
  throw new RangeError('unpacks to too much')
}

/** Tells whether something was too large to be unpacked since this call: the library takes it for damaged and goes on. */
export function watchUnpacking(): () => boolean {
  const before = refusals
  objectBytes = 0
  return () => refusals > before
}

/** Whether the parts of a file that is too damaged to be opened unpack to more than a reader should be given. */
export function packsTooMuch(file: Buffer): boolean {
  let left = mostPictureBytes
  for (let at = file.indexOf('stream'); at >= 0 && left > 0; at = file.indexOf('stream', at + 6)) {
    const start = at + (file[at + 6] === 13 ? 8 : 7)
    // Only what is packed in the usual way begins so.
    if (file[start] !== 0x78 && file[start] !== 0x48 && file[start] !== 0x68) continue
    left -= inflatedLength(file.subarray(start, file.indexOf('endstream', start)), left)
  }
  return left <= 0
}

function inflatedLength(packed: Uint8Array, most: number): number {
  try {
    return inflateSync(packed, { maxOutputLength: most, chunkSize, finishFlush: constants.Z_SYNC_FLUSH }).length
  } catch (error) {
    return (error as NodeJS.ErrnoException).code === 'ERR_BUFFER_TOO_LARGE' ? Number.POSITIVE_INFINITY : 0
  }
}

/** Whether a page, a picture or anything else of a document unpacks to more than a reader should be given. */
export function unpacksToTooMuch(document: PDFDocument): boolean {
  const lengths = new Map<PDFObject, number>()
  let together = 0
  for (const [, object] of document.context.enumerateIndirectObjects()) {
    if (!(object instanceof PDFRawStream)) continue
    const isPicture = object.dict.lookup(PDFName.of('Subtype')) === PDFName.of('Image')
    const most = isPicture ? mostPictureBytes : mostBytes
    const length = unpackedLength(object, most)
    if (length > most || (isPicture && pixelBytes(object) > most)) return true
    lengths.set(object, length)
    if (!isPicture && !object.dict.has(PDFName.of('Length1'))) together += length
    if (together > mostBytesTogether) return true
  }
  // A page may name the same part many times.
  return document.getPages().some(({ node }) => {
    const contents = node.Contents()
    const parts = contents instanceof PDFArray ? contents.asArray().map((_, at) => contents.lookup(at)) : []
    return parts.reduce((sum, part) => sum + ((part && lengths.get(part)) ?? 0), 0) > mostBytes
  })
}

/** What a stream holds: of a damaged one what comes before its fault, and nothing of one that is packed in an unknown way. */
export function unpacked(stream: PDFRawStream): Buffer {
  try {
    if (isPlain(stream)) return inflateSync(stream.contents, { chunkSize, finishFlush: constants.Z_SYNC_FLUSH })
  } catch {
    // The library's decoder tells what came before the fault.
  }
  let opened: object = {}
  try {
    const decoder = decodePDFRawStream(stream)
    opened = decoder
    return Buffer.from(decoder.decode())
  } catch {
    const { buffer, bufferLength } = opened as { buffer?: Uint8Array; bufferLength?: number }
    return Buffer.from(buffer?.subarray(0, bufferLength) ?? [])
  }
}

/** Packed in the usual way alone, which Node undoes many times faster than the library. */
function isPlain({ dict, transform }: PDFRawStream): boolean {
  return (
    dict.lookup(PDFName.of('Filter')) === PDFName.of('FlateDecode') &&
    !dict.has(PDFName.of('DecodeParms')) &&
    !transform
  )
}

function unpackedLength(stream: PDFRawStream, most: number): number {
  try {
    if (isPlain(stream))
      return inflateSync(stream.contents, { maxOutputLength: most, chunkSize, finishFlush: constants.Z_SYNC_FLUSH })
        .length
  } catch (error) {
    if ((error as NodeJS.ErrnoException).code === 'ERR_BUFFER_TOO_LARGE') return Number.POSITIVE_INFINITY
  }
  const before = refusals
  let unpacked: object = {}
  try {
    const decoder = decodePDFRawStream(stream)
    unpacked = decoder
    decoder.decode()
  } catch {
    // Readers use a damaged stream up to its fault. Pictures in formats of their own are judged by their size.
  }
  return refusals > before ? Number.POSITIVE_INFINITY : Number(Reflect.get(unpacked, 'bufferLength') ?? 0)
}

function pixelBytes({ dict }: PDFRawStream): number {
  const [width = 0, height = 0, bits] = ['Width', 'Height', 'BitsPerComponent'].map((name) => {
    const value = dict.lookup(PDFName.of(name))
    return value instanceof PDFNumber ? value.asNumber() : undefined
  })
  return width * height * (bits === undefined || bits === 1 ? 1 : 3)
}

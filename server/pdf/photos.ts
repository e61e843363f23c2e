import { inflateSync } from 'node:zlib'
import {
  decodePDFRawStream,
  PDFArray,
  PDFBool,
  PDFDict,
  type PDFDocument,
  PDFName,
  PDFNumber,
  PDFRawStream,
  type PDFRef,
} from '@cantoo/pdf-lib'
import sharp, { type OutputInfo, type Sharp } from 'sharp'
import { entry } from './entry'
import { mostPictureBytes } from './libraries/unpacked'

/** A picture in colours or greys that lies in a document, and how many of these it has. */
export interface Photo {
  readonly ref: PDFRef
  readonly stream: PDFRawStream
  readonly channels: 1 | 3
  readonly isJpeg: boolean
  /** The longer one, in dots. */
  readonly side: number
}

/** The photos of a document. What makes others transparent is none, nor are drawings in few colours. */
export function photosOf({ context }: PDFDocument): Photo[] {
  const masks = new Set<unknown>()
  const photos: Photo[] = []
  for (const [ref, object] of context.enumerateIndirectObjects()) {
    if (!(object instanceof PDFRawStream) || entry(object.dict, 'Subtype') !== PDFName.of('Image')) continue
    const stream = unwrapped(object)
    masks.add(stream.dict.get(PDFName.of('SMask')))
    const channels = channelsOf(entry(stream.dict, 'ColorSpace'))
    const isMask = entry(stream.dict, 'ImageMask') === PDFBool.True || entry(stream.dict, 'Mask') instanceof PDFArray
    if (channels && !isMask && number(stream.dict, 'BitsPerComponent') === 8) {
      const isJpeg = entry(stream.dict, 'Filter') === PDFName.of('DCTDecode')
      const side = Math.max(number(stream.dict, 'Width') ?? 0, number(stream.dict, 'Height') ?? 0)
      photos.push({ ref, stream, channels, isJpeg, side })
    }
  }
  return photos.filter(({ ref }) => !masks.has(ref))
}

/** Some programs wrap what is packed once more, for example into letters, and many list the one way in which it is packed. */
function unwrapped(stream: PDFRawStream): PDFRawStream {
  const [ways, parameters] = [entry(stream.dict, 'Filter'), entry(stream.dict, 'DecodeParms')]
  if (!(ways instanceof PDFArray) || ways.size() === 0) return stream
  const last = ways.size() - 1
  const dict = stream.dict.clone()
  dict.set(PDFName.of('Filter'), ways.get(last))
  const own = parameters instanceof PDFArray ? parameters.lookup(last) : parameters
  if (own instanceof PDFDict) dict.set(PDFName.of('DecodeParms'), own)
  else dict.delete(PDFName.of('DecodeParms'))
  if (last === 0) return PDFRawStream.of(dict, stream.contents, stream.transform)
  const wrapping = dict.context.obj({ Filter: ways.asArray().slice(0, last) })
  try {
    return PDFRawStream.of(
      dict,
      decodePDFRawStream(PDFRawStream.of(wrapping, stream.contents, stream.transform)).decode(),
    )
  } catch {
    return stream
  }
}

/** Whether a photo is packed in a usual way, so that it can be opened here. */
export function canOpen({ stream, isJpeg }: Photo): boolean {
  const predictor = predictorOf(stream)
  const isFlate = entry(stream.dict, 'Filter') === PDFName.of('FlateDecode')
  return isJpeg || (isFlate && (predictor === 1 || predictor >= 10))
}

/** Fails when `canOpen` says no. */
export function openPhoto(photo: Photo): Sharp {
  const { stream, channels, isJpeg } = photo
  // The document says what the colours mean, not the picture.
  if (isJpeg) return sharp(stream.contents, { ignoreIcc: true })
  const [width, height] = [number(stream.dict, 'Width'), number(stream.dict, 'Height')]
  if (!canOpen(photo) || !width || !height) throw new Error('rarely packed')
  const length = height * (width * channels + 1)
  if (length > mostPictureBytes) throw new RangeError('too large')
  const rows = inflateSync(stream.contents, { maxOutputLength: length + 1024 })
  const pixels = predictorOf(stream) === 1 ? rows : withoutPrediction(rows, width * channels, channels)
  return sharp(pixels, { raw: { width, height, channels } })
}

function predictorOf(stream: PDFRawStream): number {
  const parameters = entry(stream.dict, 'DecodeParms')
  return (parameters instanceof PDFDict && number(parameters, 'Predictor')) || 1
}

/** Puts a JPEG in a photo's place. */
export function replacePhoto({ ref, stream }: Photo, jpeg: Uint8Array, { width, height }: OutputInfo): void {
  const { dict } = stream
  dict.set(PDFName.of('Width'), PDFNumber.of(width))
  dict.set(PDFName.of('Height'), PDFNumber.of(height))
  dict.set(PDFName.of('Filter'), PDFName.of('DCTDecode'))
  dict.delete(PDFName.of('DecodeParms'))
  dict.context.assign(ref, PDFRawStream.of(dict, jpeg))
}

function number(dict: PDFDict, name: string): number | undefined {
  const value = dict.lookup(PDFName.of(name))
  return value instanceof PDFNumber ? value.asNumber() : undefined
}

function channelsOf(space: unknown): 1 | 3 | undefined {
  if (space instanceof PDFArray) {
    const kind = space.lookup(0)
    const profile = space.lookup(1)
    if (kind !== PDFName.of('ICCBased')) return channelsOf(kind)
    const count = profile instanceof PDFRawStream ? number(profile.dict, 'N') : undefined
    return count === 1 || count === 3 ? count : undefined
  }
  if (space === PDFName.of('DeviceGray') || space === PDFName.of('CalGray')) return 1
  return space === PDFName.of('DeviceRGB') || space === PDFName.of('CalRGB') ? 3 : undefined
}

/** Rows as PNG prepares them: each begins with how its bytes were foretold from those left of and above them. */
function withoutPrediction(rows: Buffer, length: number, step: number): Buffer {
  const count = Math.floor(rows.length / (length + 1))
  const pixels = Buffer.alloc(count * length)
  for (let row = 0; row < count; row++) {
    const from = row * (length + 1)
    for (let x = 0; x < length; x++) {
      const at = row * length + x
      const left = x < step ? 0 : (pixels[at - step] ?? 0)
      const above = pixels[at - length] ?? 0
      const corner = x < step ? 0 : (pixels[at - length - step] ?? 0)
      pixels[at] = (rows[from + 1 + x] ?? 0) + foretold(rows[from], left, above, corner)
    }
  }
  return pixels
}

function foretold(kind: number | undefined, left: number, above: number, corner: number): number {
  if (kind === 1) return left
  if (kind === 2) return above
  if (kind === 3) return (left + above) >> 1
  if (kind !== 4) return 0
  const [a, b, c] = [Math.abs(above - corner), Math.abs(left - corner), Math.abs(left + above - 2 * corner)]
  if (a <= b && a <= c) return left
  return b <= c ? above : corner
}

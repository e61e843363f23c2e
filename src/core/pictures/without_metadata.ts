import { readJpegHeader } from './jpeg_header'

/**
 * The same picture without what camera and programs tell of it: place, time, thumbnail, words. Its pixels stay as they are
 * stored; a JPEG keeps how it has to be turned.
 */
export function withoutMetadata(bytes: Uint8Array): Uint8Array<ArrayBuffer> {
  const view = new DataView(bytes.buffer, bytes.byteOffset, bytes.byteLength)
  const partsOf = { 255: jpegParts, 137: pngParts, 82: webpParts }[view.getUint8(0)]
  const parts = partsOf ? [...partsOf(view)] : [bytes]
  const whole = new Uint8Array(parts.reduce((sum, { length }) => sum + length, 0))
  let at = 0
  for (const part of parts) {
    whole.set(part, at)
    at += part.length
  }
  // A WebP says at its beginning how long it is and what it holds.
  if (partsOf === webpParts) {
    const head = new DataView(whole.buffer)
    head.setUint32(4, whole.length - 8, true)
    if (textAt(head, 12, 4) === 'VP8X') head.setUint8(20, head.getUint8(20) & ~(exifFlag | xmpFlag))
  }
  return whole
}

function bytesOf(view: DataView, from: number, to: number): Uint8Array {
  return new Uint8Array(view.buffer, view.byteOffset + from, Math.min(to, view.byteLength) - from)
}

function textAt(view: DataView, at: number, length: number): string {
  return String.fromCharCode(...bytesOf(view, at, at + length))
}

const scan = 0xda
const end = 0xd9

function* jpegParts(view: DataView): Generator<Uint8Array> {
  yield Uint8Array.of(0xff, 0xd8)
  const { orientation = 1 } = readJpegHeader(view) ?? {}
  if (orientation !== 1) yield orientationAlone(orientation)
  let at = 2
  while (at + 4 <= view.byteLength) {
    const marker = view.getUint8(at + 1)
    if (view.getUint8(at) !== 0xff) {
      at++
      continue
    }
    // Behind its end phones hide a small picture or a film.
    if (marker === end) break
    let next = at + 2 + view.getUint16(at + 2)
    if (marker === scan) next = endOfScan(view, next)
    const isNeeded = marker < 0xe0 || (marker !== 0xfe && neededSegments.test(textAt(view, at + 4, 12)))
    if (isNeeded) yield bytesOf(view, at, next)
    at = next
  }
  yield Uint8Array.of(0xff, end)
}

/** Kinds of colours, without which they would change. */
const neededSegments = /^(JFIF|Adobe|ICC_PROFILE)/

/** The next marker that doesn't belong to the compressed pixels. */
function endOfScan(view: DataView, from: number): number {
  for (let at = from; at + 1 < view.byteLength; at++) {
    if (view.getUint8(at) !== 0xff) continue
    const next = view.getUint8(at + 1)
    if (next !== 0 && next !== 0xff && (next < 0xd0 || next > 0xd7)) return at
  }
  return view.byteLength
}

function orientationAlone(orientation: number): Uint8Array {
  const head = [0xff, 0xe1, 0, 34, ...new TextEncoder().encode('Exif\0\0MM')]
  return Uint8Array.of(...head, 0, 42, 0, 0, 0, 8, 0, 1, 1, 0x12, 0, 3, 0, 0, 0, 1, 0, orientation, 0, 0, 0, 0, 0, 0)
}

function* pngParts(view: DataView): Generator<Uint8Array> {
  yield bytesOf(view, 0, 8)
  for (let at = 8; at + 12 <= view.byteLength; ) {
    const next = at + 12 + view.getUint32(at)
    if (!['eXIf', 'tEXt', 'zTXt', 'iTXt', 'tIME'].includes(textAt(view, at + 4, 4))) yield bytesOf(view, at, next)
    at = next
  }
}

const exifFlag = 8
const xmpFlag = 4

function* webpParts(view: DataView): Generator<Uint8Array> {
  yield bytesOf(view, 0, 12)
  for (let at = 12; at + 8 <= view.byteLength; ) {
    const size = view.getUint32(at + 4, true)
    const next = at + 8 + size + (size % 2)
    if (!['EXIF', 'XMP '].includes(textAt(view, at, 4))) yield bytesOf(view, at, next)
    at = next
  }
}

import { bytesOf, joinBytes, textAt } from '../bytes'
import { readJpegHeader } from './jpeg_header'
import { notesInPart } from './notes_in_part'
import { orientationAlone } from './photo_notes'
import { picturePartsOf } from './picture_parts'
import { pngPart } from './png_file'

/**
 * The same picture without what camera and programs tell of it: place, time, thumbnail, words. Its pixels stay as they are
 * stored, and it is still told how they have to be turned.
 */
export function withoutMetadata(bytes: Uint8Array): Uint8Array<ArrayBuffer> {
  const view = new DataView(bytes.buffer, bytes.byteOffset, bytes.byteLength)
  const partsOf = { 255: jpegParts, 137: pngParts, 82: webpParts, 71: gifParts }[view.getUint8(0)]
  const whole = joinBytes(partsOf ? [...partsOf(view)] : [bytes])
  // A WebP says at its beginning how long it is and what it holds.
  if (partsOf === webpParts) {
    const head = new DataView(whole.buffer)
    head.setUint32(4, whole.length - 8, true)
    const unused = notesInPart(whole) ? xmpFlag : exifFlag | xmpFlag
    if (textAt(head, 12, 4) === 'VP8X') head.setUint8(20, head.getUint8(20) & ~unused)
  }
  return whole
}

const scan = 0xda
const end = 0xd9

function* jpegParts(view: DataView): Generator<Uint8Array> {
  yield Uint8Array.of(0xff, 0xd8)
  const { orientation = 1 } = readJpegHeader(view) ?? {}
  if (orientation !== 1) {
    yield Uint8Array.of(0xff, 0xe1, 0, 34, ...new TextEncoder().encode('Exif\0\0'), ...orientationAlone(orientation))
  }
  let at = 2
  while (at + 4 <= view.byteLength) {
    const marker = view.getUint8(at + 1)
    if (view.getUint8(at) !== 0xff || marker === 0xff) {
      at++
      continue
    }
    // Behind its end phones hide a small picture or a film.
    if (marker === end) break
    let next = at + 2 + view.getUint16(at + 2)
    if (marker === scan) next = endOfScan(view, next)
    const isNeeded = marker < 0xe0 || (marker !== 0xfe && neededSegments.test(textAt(view, at + 4, 12)))
    if (isNeeded) yield bytesOf(view, at, Math.min(next, view.byteLength))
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

/** Pixels, colours and the pictures of an animation. */
const neededInPng = /^(?:[A-Z]{4}|tRNS|gAMA|cHRM|sRGB|iCCP|cICP|sBIT|pHYs|acTL|fcTL|fdAT)$/
const neededInWebp = /^(?:VP8[ LX]|ALPH|ANIM|ANMF|ICCP)$/

function* pngParts(view: DataView): Generator<Uint8Array> {
  yield bytesOf(view, 0, 8)
  const [size = new Uint8Array(), ...others] = partsNamed(view, neededInPng)
  yield size
  const { orientation = 1 } = notesInPart(bytesOf(view, 0, view.byteLength))?.notes ?? {}
  if (orientation !== 1) yield* pngPart('eXIf', orientationAlone(orientation))
  yield* others
}

/** Words and what programs have added; how often an animation repeats stays. One that was cut off keeps what it has. */
function* gifParts(view: DataView): Generator<Uint8Array> {
  const bytes = bytesOf(view, 0, view.byteLength)
  const lengthOfPalette = (flags = 0) => (flags & 0x80 ? 3 * 2 ** ((flags & 7) + 1) : 0)
  let at = 13 + lengthOfPalette(bytes[10])
  yield bytes.subarray(0, at)
  while (at < bytes.length && bytes[at] !== 0x3b) {
    const isPicture = bytes[at] === 0x2c
    let next = at + (isPicture ? 11 + lengthOfPalette(bytes[at + 9]) : 2)
    for (let length = 1; length > 0 && next < bytes.length; next += 1 + length) length = bytes[next] ?? 0
    const label = isPicture ? 0 : bytes[at + 1]
    const isNeeded = label !== 0xfe && (label !== 0xff || /^(NETSCAPE|ANIMEXTS)/.test(textAt(view, at + 3, 8)))
    if (isNeeded) yield bytes.subarray(at, next)
    at = next
  }
  yield Uint8Array.of(0x3b)
}

const exifFlag = 8
const xmpFlag = 4

function* webpParts(view: DataView): Generator<Uint8Array> {
  yield bytesOf(view, 0, 12)
  yield* partsNamed(view, neededInWebp)
  const { orientation = 1 } = notesInPart(bytesOf(view, 0, view.byteLength))?.notes ?? {}
  if (orientation !== 1)
    yield Uint8Array.of(...new TextEncoder().encode('EXIF'), 26, 0, 0, 0, ...orientationAlone(orientation))
}

function* partsNamed(view: DataView, needed: RegExp): Generator<Uint8Array> {
  for (const { name, at, end } of picturePartsOf(bytesOf(view, 0, view.byteLength))) {
    if (needed.test(name)) yield bytesOf(view, at, Math.min(end, view.byteLength))
    // Some phones leave behind it what was cut off the picture.
    if (name === 'IEND') return
  }
}

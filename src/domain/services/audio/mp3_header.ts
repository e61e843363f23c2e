import { FormatError } from '@/core/errors'

interface Mp3Header {
  readonly codec: string
  readonly sampleRate: number
  readonly channels: number
  readonly bitRate: number
  /** From the first frame to the end, as if the bit rate never changed. */
  readonly durationSeconds: number
}

/** In kbit/s, by the header's index. */
const bitRates = {
  first: [0, 32, 40, 48, 56, 64, 80, 96, 112, 128, 160, 192, 224, 256, 320],
  later: [0, 8, 16, 24, 32, 40, 48, 56, 64, 80, 96, 112, 128, 144, 160],
}
const sampleRates = [44100, 48000, 32000]
/** By the header's version field: MPEG-2.5, none, MPEG-2, MPEG-1. */
const rateParts = [4, undefined, 2, 1]

export function isMp3(bytes: Uint8Array): boolean {
  if (bytes.length < 4) return false
  return hasTag(bytes) || (bytes[0] === 0xff && (bytes[1] as number) >= 0xe0)
}

/** What the first frame says of the whole. */
export function readMp3Header(bytes: Uint8Array): Mp3Header {
  const header = findMp3Header(bytes)
  if (!header) throw new FormatError('没有找到有效的 MP3 音频帧')
  return header
}

function findMp3Header(bytes: Uint8Array): Mp3Header | undefined {
  const view = new DataView(bytes.buffer, bytes.byteOffset, bytes.byteLength)
  for (let at = firstFrame(bytes); at + 4 <= bytes.length; at++) {
    if (bytes[at] !== 0xff) continue
    const header = view.getUint32(at)
    const field = (lowest: number, bits: number) => (header >>> lowest) & (2 ** bits - 1)
    const ratePart = rateParts[field(19, 2)]
    const sampleRate = sampleRates[field(10, 2)]
    const bitRate = 1000 * (bitRates[ratePart === 1 ? 'first' : 'later'][field(12, 4)] ?? 0)
    const isLayer3 = field(17, 2) === 1
    if (field(21, 11) !== 0x7ff || !isLayer3 || !ratePart || !sampleRate || !bitRate) continue
    return {
      codec: ratePart === 1 ? 'MPEG-1 Layer III' : 'MPEG-2/2.5 Layer III',
      sampleRate: sampleRate / ratePart,
      channels: field(6, 2) === 3 ? 1 : 2,
      bitRate,
      durationSeconds: ((bytes.length - at) * 8) / bitRate,
    }
  }
  return undefined
}

/** Room for titles and pictures behind the sound. */
const tags = 8192

/** As far behind its tags readers look for the first frame of a file. */
const farthest = 4096
/** The first frame tells its length so many bytes behind its start, or fewer. */
const farthestNote = 36

/**
 * Whether the first frame of an MP3 speaks of another length: downloads break off, and some files are several in a row. Without
 * a word of it, the first frame's rate tells the length, unless that changes.
 */
export async function isMisstatedMp3(file: Blob): Promise<boolean> {
  const read = async (from: number, length: number) =>
    new Uint8Array(await file.slice(from, from + length).arrayBuffer())
  let start = 0
  // Some programs put their tag before the one that is there.
  for (let tag = -1; tag !== 0; start += tag) tag = firstFrame(await read(start, 10))
  const frames = await read(start, farthest)
  const at = String.fromCharCode(...frames).search(/(Xing|Info)\0\0\0.{9}/s)
  if (at < 0) return changesItsRate(file.slice(start))
  const flags = frames[at + 7] ?? 0
  if (!(flags & 2)) return false
  // The number of frames may stand before that of bytes.
  const bytes = new DataView(frames.buffer).getUint32(at + (flags & 1 ? 12 : 8))
  const end = start + Math.max(0, at - farthestNote) + bytes
  return end > file.size || end + tags < file.size
}

/** As far as eight frames from all over the sound tell. */
async function changesItsRate(sound: Blob): Promise<boolean> {
  const rates = new Set<number>()
  for (let part = 0; part < 8; part++) {
    const place = Math.floor((sound.size * part) / 8)
    const frames = new Uint8Array(await sound.slice(place, place + 4096).arrayBuffer())
    const header = findMp3Header(frames)
    if (header) rates.add(header.bitRate)
  }
  return rates.size > 1
}

/** Titles and covers may stand before the sound, also of other kinds. Their size is written with seven bits a byte. */
export function firstFrame(bytes: Uint8Array): number {
  if (bytes.length < 10 || !hasTag(bytes)) return 0
  return 10 + bytes.subarray(6, 10).reduce((size, byte) => size * 128 + (byte & 127), 0)
}

function hasTag(bytes: Uint8Array): boolean {
  return String.fromCharCode(...bytes.subarray(0, 3)) === 'ID3'
}

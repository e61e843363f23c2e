import { FormatError } from '@/core/errors'

export interface PlainWav {
  readonly bytes: Uint8Array<ArrayBuffer>
  readonly durationSeconds: number
}

const headerLength = 44

/**
 * FFmpeg puts notes before the samples, and writes high rates in a form that many programs refuse. Here the samples stand
 * right behind the plain header, which is written over what stood before them.
 */
export function plainWav(file: Uint8Array<ArrayBuffer>): PlainWav {
  const view = new DataView(file.buffer, file.byteOffset, file.byteLength)
  const format = findChunk(view, 'fmt ')
  const data = findChunk(view, 'data')
  const [channels, rate, bits] = [
    view.getUint16(format + 2, true),
    view.getUint32(format + 4, true),
    view.getUint16(format + 14, true),
  ]
  const length = Math.min(view.getUint32(data - 4, true), file.length - data)
  const bytes = file.subarray(data - headerLength, data + length)

  const header = new DataView(bytes.buffer, bytes.byteOffset, headerLength)
  const text = (at: number, letters: string) =>
    bytes.set(
      [...letters].map((letter) => letter.charCodeAt(0)),
      at,
    )
  const frame = (channels * bits) / 8
  text(0, 'RIFF')
  header.setUint32(4, bytes.length - 8, true)
  text(8, 'WAVEfmt ')
  header.setUint32(16, 16, true)
  header.setUint16(20, 1, true)
  header.setUint16(22, channels, true)
  header.setUint32(24, rate, true)
  header.setUint32(28, rate * frame, true)
  header.setUint16(32, frame, true)
  header.setUint16(34, bits, true)
  text(36, 'data')
  header.setUint32(40, length, true)
  return { bytes, durationSeconds: length / frame / rate }
}

/** Where a chunk's content begins. */
function findChunk(view: DataView, name: string): number {
  for (let at = 12; at + 8 <= view.byteLength; ) {
    const found = String.fromCharCode(...[0, 1, 2, 3].map((letter) => view.getUint8(at + letter)))
    if (found === name) return at + 8
    const length = view.getUint32(at + 4, true)
    at += 8 + length + (length % 2)
  }
  throw new FormatError('请选择有效的 WAV 音频')
}

import { FormatError } from '@/core/errors'
import { eachBlock, type Sound } from './sound'

/** Twelve minutes of a compact disc. Some work takes five times as much memory, which phones don't have for more. */
export const maxBytes = 128 * 1024 * 1024
const headerBytes = 44
const noSamples = 'WAV 中没有音频采样'
const wrongLength = 'WAV 数据块长度无效'

/** What a WAV file says of its samples, and where they lie. */
export interface WavLayout {
  /** 1 is whole numbers, 3 real ones. */
  readonly formatTag: number
  readonly channels: number
  readonly sampleRate: number
  readonly byteRate: number
  /** Bytes of one frame. */
  readonly blockAlign: number
  readonly bits: number
  readonly dataAt: number
  readonly dataSize: number
}

export function isWav(bytes: Uint8Array): boolean {
  return bytes.length >= 12 && nameAt(bytes, 0) === 'RIFF' && nameAt(bytes, 8) === 'WAVE'
}

/**
 * Nothing when the file lacks its description or its samples. Of several ones the last count. With the whole file's size
 * its beginning is enough.
 */
export function findLayout(bytes: Uint8Array, fileSize = bytes.length): WavLayout | undefined {
  const view = viewOf(bytes)
  let format: Omit<WavLayout, 'dataAt' | 'dataSize'> | undefined
  let data: Pick<WavLayout, 'dataAt' | 'dataSize'> | undefined
  for (const { name, body, size } of chunksOf(bytes, fileSize)) {
    if (name === 'fmt ' && size >= 16) {
      format = {
        formatTag: view.getUint16(body, true),
        channels: view.getUint16(body + 2, true),
        sampleRate: view.getUint32(body + 4, true),
        byteRate: view.getUint32(body + 8, true),
        blockAlign: view.getUint16(body + 12, true),
        bits: view.getUint16(body + 14, true),
      }
    } else if (name === 'data') {
      data = { dataAt: body, dataSize: size }
    }
  }
  return format && data && { ...format, ...data }
}

export function* chunksOf(bytes: Uint8Array, fileSize: number) {
  const view = viewOf(bytes)
  for (let at = 12; at + 8 <= bytes.length; ) {
    const size = view.getUint32(at + 4, true)
    const body = at + 8
    if (body + size > fileSize) throw new FormatError(wrongLength)
    yield { name: nameAt(bytes, at), body, size }
    at = body + size + (size % 2)
  }
}

const longForm = 65534

/**
 * Many programs describe 24 bits, six channels or high rates in a longer form, with the encoding further on. Here it is
 * put, in the bytes given, where the short form has it.
 */
export function withShortForm(bytes: Uint8Array<ArrayBuffer>, fileSize = bytes.length): Uint8Array<ArrayBuffer> {
  if (!isWav(bytes)) return bytes
  const view = viewOf(bytes)
  for (const { name, body, size } of chunksOf(bytes, fileSize)) {
    const isLong = name === 'fmt ' && size >= 40 && view.getUint16(body, true) === longForm
    if (isLong) view.setUint16(body, view.getUint16(body + 24, true), true)
  }
  return bytes
}

export function decode(bytes: Uint8Array): Sound {
  if (bytes.length > maxBytes) throw new FormatError('WAV 文件不能超过 128 MB')
  if (bytes.length < headerBytes || !isWav(bytes)) throw new FormatError('请选择有效的 WAV 音频')
  const layout = findLayout(bytes)
  if (!layout) throw new FormatError('WAV 缺少必要的数据块')
  return soundOf(bytes, layout)
}

export function soundOf(bytes: Uint8Array, layout: WavLayout): Sound {
  const { formatTag, bits, channels, sampleRate, blockAlign, dataAt, dataSize } = layout
  const read = readers[`${formatTag} / ${bits}`]
  if (!read) throw new FormatError(`暂不支持 WAV 编码 ${formatTag} / ${bits}-bit`)
  if (channels === 0 || sampleRate === 0) throw new FormatError('WAV 声道数或采样率超出支持范围')
  const size = bits / 8
  if (blockAlign < channels * size) throw new FormatError(wrongLength)
  const frames = Math.floor(dataSize / blockAlign)
  if (frames === 0) throw new FormatError(noSamples)

  const view = viewOf(bytes)
  return {
    sampleRate,
    channels,
    frames,
    read(block, first) {
      const at = dataAt + first * blockAlign
      if (blockAlign === channels * size) return read(view, at, block)
      for (let frame = 0; frame * channels < block.length; frame++)
        read(view, at + frame * blockAlign, block.subarray(frame * channels, (frame + 1) * channels))
    },
  }
}

type Reader = (view: DataView, at: number, block: Float64Array) => void

/** By format tag and bits. A loop for each: asking for the encoding at every sample takes far longer. */
const readers: Record<string, Reader> = {
  '1 / 8': (view, at, block) => {
    for (let i = 0; i < block.length; i++) block[i] = (view.getUint8(at + i) - 128) / 128
  },
  '1 / 16': (view, at, block) => {
    for (let i = 0; i < block.length; i++) block[i] = view.getInt16(at + 2 * i, true) / 2 ** 15
  },
  '1 / 24': (view, at, block) => {
    for (let i = 0; i < block.length; i++)
      block[i] = (view.getInt16(at + 3 * i + 1, true) * 256 + view.getUint8(at + 3 * i)) / 2 ** 23
  },
  '1 / 32': (view, at, block) => {
    for (let i = 0; i < block.length; i++) block[i] = view.getInt32(at + 4 * i, true) / 2 ** 31
  },
  '3 / 32': (view, at, block) => {
    for (let i = 0; i < block.length; i++) block[i] = clamp(view.getFloat32(at + 4 * i, true))
  },
}

/** Writes whole-number samples behind the plain header that every player reads. `peak` is the loudest sample. */
export function encode(sound: Sound, bitDepth: 8 | 16 = 16) {
  const { frames, channels, sampleRate } = sound
  const bytes = new Uint8Array(headerBytes + frames * channels * (bitDepth / 8))
  bytes.set(headerOf({ channels, sampleRate, bits: bitDepth }, bytes.length - headerBytes))
  const samples = new (bitDepth === 8 ? Uint8Array : Int16Array)(bytes.buffer, headerBytes)
  const write = bitDepth === 8 ? writeBytes : writeShorts
  let peak = 0
  eachBlock(sound, (block, first) => {
    peak = Math.max(peak, peakOf(block))
    write(block, samples, first * channels)
  })
  return { bytes, peak, durationSeconds: frames / sampleRate }
}

export function peakOf(block: Float64Array): number {
  let peak = 0
  for (let i = 0; i < block.length; i++) {
    const size = Math.abs(block[i] as number)
    if (size > peak) peak = size
  }
  return peak
}

type Whole = Uint8Array | Int16Array

// The arrays cut off a fraction: with a half more this rounds, and an exact half goes away from zero.

function writeBytes(block: Float64Array, samples: Whole, from: number): void {
  for (let i = 0; i < block.length; i++) samples[from + i] = (clamp(block[i] as number) + 1) * 127.5 + 0.5
}

export function writeShorts(block: Float64Array, samples: Whole, from: number): void {
  for (let i = 0; i < block.length; i++) {
    const whole = clamp(block[i] as number) * 32767
    samples[from + i] = whole < 0 ? whole - 0.5 : whole + 0.5
  }
}

/**
 * For a file of which only the beginning is at hand: where its samples begin, and the plain header to put before them. Other
 * programs put notes there, and write high rates in a way that many players refuse.
 */
export function plainHeaderOf(beginning: Uint8Array, fileSize: number) {
  const layout = findLayout(beginning, fileSize)
  if (!layout) throw new FormatError('WAV 缺少必要的数据块')
  const { dataAt, byteRate } = layout
  const dataSize = fileSize - dataAt
  return { dataAt, header: headerOf(layout, dataSize), durationSeconds: dataSize / byteRate }
}

/** A WAV file counts its bytes with 32 bits. */
export function checkDataSize(dataSize: number): void {
  if (dataSize > 2 ** 32 - 1 - 36) throw new FormatError('结果超过 WAV 文件 4 GB 的上限，请减少文件')
}

/** What stands before so many bytes of samples. */
export function headerOf(
  { channels, sampleRate, bits }: Pick<WavLayout, 'channels' | 'sampleRate' | 'bits'>,
  dataSize: number,
): Uint8Array<ArrayBuffer> {
  checkDataSize(dataSize)
  const bytes = new Uint8Array(headerBytes)
  const view = viewOf(bytes)
  const write = (at: number, name: string) => new TextEncoder().encodeInto(name, bytes.subarray(at))
  const blockAlign = channels * (bits / 8)
  write(0, 'RIFF')
  view.setUint32(4, dataSize + 36, true)
  write(8, 'WAVEfmt ')
  view.setUint32(16, 16, true)
  view.setUint16(20, 1, true)
  view.setUint16(22, channels, true)
  view.setUint32(24, sampleRate, true)
  view.setUint32(28, sampleRate * blockAlign, true)
  view.setUint16(32, blockAlign, true)
  view.setUint16(34, bits, true)
  write(36, 'data')
  view.setUint32(40, dataSize, true)
  return bytes
}

/** What is no number is silence. */
function clamp(sample: number): number {
  if (sample >= -1 && sample <= 1) return sample
  return sample > 1 ? 1 : sample < -1 ? -1 : 0
}

function nameAt(bytes: Uint8Array, at: number): string {
  return String.fromCharCode(...bytes.subarray(at, at + 4))
}

function viewOf({ buffer, byteOffset, byteLength }: Uint8Array): DataView {
  return new DataView(buffer, byteOffset, byteLength)
}

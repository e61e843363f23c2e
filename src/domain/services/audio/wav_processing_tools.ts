import { FormatError } from '@/core/errors'
import { atSpeed, changed, joined, part, type Sound, withChannels, withRate } from './sound'
import { faded, levelOf, louder, ofBothSides } from './sound_changes'
import * as WavCodec from './wav_codec'

/** What `value` and `secondary` mean is said with each operation. */
export interface WavEditRequest {
  readonly bytes: Uint8Array
  readonly value: number
  readonly secondary: number
}

export interface WavEditResult {
  readonly bytes: Uint8Array<ArrayBuffer>
  readonly durationSeconds: number
  /** The loudest sample, from 0 to 1. */
  readonly peak: number
}

export interface WavEncodingRequest {
  readonly bytes: Uint8Array
  readonly sampleRate: number
  readonly channels: number
  readonly bitDepth: number
}

export interface WavMergeRequest {
  readonly inputs: readonly Uint8Array[]
}

export interface WavSeparationResult {
  readonly center: Uint8Array<ArrayBuffer>
  readonly side: Uint8Array<ArrayBuffer>
  readonly durationSeconds: number
}

export function duration(bytes: Uint8Array): number {
  return secondsOf(WavCodec.decode(bytes))
}

const outputRates = [8000, 16000, 22050, 32000, 44100, 48000]

export function convert(request: WavEncodingRequest): WavEditResult {
  if (!outputRates.includes(request.sampleRate)) throw new FormatError('请选择受支持的输出采样率')
  return reencode(request)
}

export function compress(request: WavEncodingRequest): WavEditResult {
  if (!isWithin(request.sampleRate, 8000, 48000)) throw new FormatError('压缩采样率必须在 8 kHz 到 48 kHz 之间')
  return reencode(request)
}

function reencode({ bytes, sampleRate, channels, bitDepth }: WavEncodingRequest): WavEditResult {
  if ((channels !== 1 && channels !== 2) || (bitDepth !== 8 && bitDepth !== 16))
    throw new FormatError('输出仅支持单/双声道与 8/16-bit PCM WAV')
  return WavCodec.encode(withRate(withChannels(WavCodec.decode(bytes), channels), sampleRate), bitDepth)
}

/** From `value` to `secondary`, in seconds. */
export function trim({ bytes, value: start, secondary: end }: WavEditRequest): WavEditResult {
  const sound = WavCodec.decode(bytes)
  const from = Math.floor(start * sound.sampleRate)
  const to = Math.min(Math.ceil(end * sound.sampleRate), sound.frames)
  if (!(start >= 0 && start < end && end <= secondsOf(sound) + 0.001 && from < to))
    throw new FormatError('裁剪范围必须位于音频时长内，且结束时间大于开始时间')
  return WavCodec.encode(part(sound, from, to))
}

/** `value` is the gain in dB. */
export function adjustVolume({ bytes, value: gain }: WavEditRequest): WavEditResult {
  const sound = WavCodec.decode(bytes)
  if (!isWithin(gain, -60, 24)) throw new FormatError('增益范围为 -60 dB 到 +24 dB')
  return WavCodec.encode(changed(sound, louder(gain)))
}

/** `value` times as fast: the pitch rises with the speed. */
export function changeSpeed({ bytes, value: factor }: WavEditRequest): WavEditResult {
  const sound = WavCodec.decode(bytes)
  if (!isWithin(factor, 0.25, 4)) throw new FormatError('速度范围为 0.25x 到 4x')
  return WavCodec.encode(atSpeed(sound, factor))
}

/** `value` seconds up from silence, `secondary` seconds down to it. */
export function fade({ bytes, value: fadeIn, secondary: fadeOut }: WavEditRequest): WavEditResult {
  const sound = WavCodec.decode(bytes)
  if (!(fadeIn >= 0 && fadeOut >= 0 && fadeIn + fadeOut <= secondsOf(sound)))
    throw new FormatError('淡入与淡出时长不能为负，且总和不能超过音频时长')
  return WavCodec.encode(changed(sound, faded(sound, fadeIn, fadeOut)))
}

/** A gate that closes on what is quieter than `value` dB, and takes `secondary` of it away, from 0 to 1. */
export function denoise({ bytes, value: threshold, secondary: reduction }: WavEditRequest): WavEditResult {
  const sound = WavCodec.decode(bytes)
  if (!isWithin(threshold, -60, -18)) throw new FormatError('噪声门阈值必须在 -60 dB 到 -18 dB 之间')
  if (!isWithin(reduction, 0, 1)) throw new FormatError('降噪强度必须在 0% 到 100% 之间')
  return WavCodec.encode(gated(sound, levelOf(threshold), 1 - reduction))
}

/** The blocks are read once, in their order: the gate goes on from one to the next. */
function gated(sound: Sound, threshold: number, closed: number): Sound {
  const { channels, sampleRate } = sound
  const attack = Math.exp(-1 / Math.max(0.004 * sampleRate, 1))
  const release = Math.exp(-1 / Math.max(0.06 * sampleRate, 1))
  const opening = 1 / Math.max(Math.round(0.008 * sampleRate), 1)
  const envelopes = new Float64Array(channels)
  const gains = new Float64Array(channels).fill(1)
  return changed(sound, (block) => {
    for (let channel = 0; channel < channels; channel++) {
      let envelope = envelopes[channel] as number
      let gain = gains[channel] as number
      for (let i = channel; i < block.length; i += channels) {
        const sample = block[i] as number
        const size = Math.abs(sample)
        const keeps = envelope < size ? attack : release
        envelope = keeps * envelope + (1 - keeps) * size
        const target = envelope < threshold ? closed : 1
        gain += (target - gain) * (gain > target ? 0.18 : opening)
        block[i] = sample * gain
      }
      envelopes[channel] = envelope
      gains[channel] = gain
    }
  })
}

/** One after the other, with the rate and channels of the first. */
export function merge({ inputs }: WavMergeRequest): WavEditResult {
  const [first, ...others] = inputs.length <= 20 ? inputs.map(WavCodec.decode) : []
  if (!first || others.length === 0) throw new FormatError('请选择 2 到 20 个 WAV 文件')
  const alike = others.map((sound) => withRate(withChannels(sound, first.channels), first.sampleRate))
  return WavCodec.encode(joined([first, ...alike]))
}

/** What both channels share, and what differs between them. */
export function separateCenterAndSide(bytes: Uint8Array): WavSeparationResult {
  const sound = WavCodec.decode(bytes)
  if (sound.channels !== 2) throw new FormatError('中央声道消除只支持双声道 WAV')
  const { bytes: center, durationSeconds } = WavCodec.encode(changed(sound, ofBothSides('center')))
  return { center, side: WavCodec.encode(changed(sound, ofBothSides('side'))).bytes, durationSeconds }
}

function secondsOf({ frames, sampleRate }: Sound): number {
  return frames / sampleRate
}

function isWithin(value: number, least: number, most: number): boolean {
  return value >= least && value <= most
}

import { FormatError } from '@/core/errors'
import { type JsonObject, type JsonValue, writeJson } from '@/core/json'
import { isMp3, readMp3Header } from './mp3_header'
import { eachBlock } from './sound'
import { type SoundLevels, soundMeter } from './sound_levels'
import { findLayout, isWav, maxBytes, soundOf } from './wav_codec'

export interface AudioMetadata {
  readonly format: string
  readonly codec: string
  readonly durationSeconds: number
  readonly sampleRate: number
  readonly channels: number
  readonly bitRate: number
  /** Compressed formats have none. */
  readonly bitDepth?: number
  readonly byteLength: number
}

export interface AudioAnalysis extends SoundLevels {
  readonly metadata: AudioMetadata
}

export function inspect(bytes: Uint8Array): AudioMetadata {
  if (bytes.length > maxBytes) throw new FormatError('音频文件不能超过 128 MB')
  if (isWav(bytes)) return openWav(bytes).metadata
  if (isMp3(bytes)) return { format: 'MP3', ...readMp3Header(bytes), byteLength: bytes.length }
  throw new FormatError('当前轻量分析支持 WAV 与 MP3；其他格式将在媒体运行时阶段开放')
}

export function analyzeWav(bytes: Uint8Array, waveformPoints = 900): AudioAnalysis {
  if (bytes.length > maxBytes) throw new FormatError('WAV 文件不能超过 128 MB')
  if (!isWav(bytes)) throw new FormatError('波形与响度分析当前支持 PCM/IEEE Float WAV')
  const { sound, metadata } = openWav(bytes)
  const meter = soundMeter(sound, Math.min(Math.max(waveformPoints, 64), 2400))
  eachBlock(sound, meter.add)
  return { metadata, ...meter.levels() }
}

function openWav(bytes: Uint8Array) {
  const layout = findLayout(bytes)
  if (!layout) throw new FormatError('WAV 缺少 fmt 或 data 数据块')
  const { channels, sampleRate, formatTag, bits, byteRate } = layout
  if (channels < 1 || channels > 8 || sampleRate < 8000 || sampleRate > 384_000)
    throw new FormatError('WAV 声道数或采样率超出支持范围')
  const sound = soundOf(bytes, layout)
  const metadata: AudioMetadata = {
    format: 'WAV',
    codec: formatTag === 3 ? 'IEEE Float PCM' : 'PCM',
    durationSeconds: sound.frames / sampleRate,
    sampleRate,
    channels,
    bitRate: byteRate * 8,
    bitDepth: bits,
    byteLength: bytes.length,
  }
  return { sound, metadata }
}

export function report(metadata: AudioMetadata, fileName?: string): string {
  return reportOf(metadataFields(metadata), fileName)
}

export function analysisReport(analysis: AudioAnalysis, fileName?: string): string {
  const { metadata, peakDbfs, rmsDbfs, integratedLufs, crestFactorDb, dcOffset } = analysis
  return reportOf(
    {
      ...metadataFields(metadata),
      peakDbfs: rounded(peakDbfs, 2),
      rmsDbfs: rounded(rmsDbfs, 2),
      integratedLufs: rounded(integratedLufs, 2),
      crestFactorDb: rounded(crestFactorDb, 2),
      dcOffset: rounded(dcOffset, 6),
    },
    fileName,
  )
}

/** Whole numbers are bigints, so that real ones keep their point: 3 seconds are "3.0". */
function metadataFields(metadata: AudioMetadata): Record<string, JsonValue> {
  return {
    format: metadata.format,
    codec: metadata.codec,
    durationSeconds: rounded(metadata.durationSeconds, 3),
    sampleRate: BigInt(metadata.sampleRate),
    channels: BigInt(metadata.channels),
    bitRate: BigInt(metadata.bitRate),
    bitDepth: metadata.bitDepth === undefined ? null : BigInt(metadata.bitDepth),
    byteLength: BigInt(metadata.byteLength),
  }
}

function reportOf(fields: Record<string, JsonValue>, fileName: string | undefined): string {
  const named: JsonObject = new Map(fileName === undefined ? [] : [['fileName', fileName]])
  for (const [name, value] of Object.entries(fields)) named.set(name, value)
  return writeJson(named, 2)
}

function rounded(value: number, decimals: number): number {
  return Number(value.toFixed(decimals))
}

import { expect, test } from 'vitest'
import { encodeUtf8 } from '@/core/bytes'
import * as Analysis from './audio_analysis_tools'
import type { Sound } from './sound'
import { encode } from './wav_codec'

const rate = 44_100
const sound = (frames: number, sampleAt: (frame: number) => number, channels = 2): Sound => ({
  sampleRate: rate,
  channels,
  frames,
  read: (block, first) => {
    for (let i = 0; i < block.length; i++) block[i] = sampleAt(first + Math.floor(i / channels))
  },
})
const analyze = (...args: Parameters<typeof sound>) => Analysis.analyzeWav(encode(sound(...args)).bytes)
const sine = (frame: number) => Math.sin((2 * Math.PI * 441 * frame) / rate)

test.each([
  ['silence', () => 0, { peakDbfs: -120, rmsDbfs: -120, integratedLufs: -120.69, crestFactorDb: 0, dcOffset: 0 }],
  ['a full sine', sine, { peakDbfs: 0, rmsDbfs: -3.01, integratedLufs: -3.7, crestFactorDb: 3.01, dcOffset: 0 }],
  ['an offset', () => 0.5, { peakDbfs: -6.02, rmsDbfs: -6.02, integratedLufs: -6.71, crestFactorDb: 0, dcOffset: 0.5 }],
  // The silence before it doesn't make a sound quieter.
  ['a late sound', (at: number) => (at < 4 * rate ? 0 : sine(at)), { integratedLufs: -3.7, rmsDbfs: -7.78 }],
])('measures %s', (_, sampleAt, levels) => {
  const report = JSON.parse(Analysis.analysisReport(analyze(6 * rate, sampleAt)))
  for (const [name, level] of Object.entries(levels)) expect(report[name], name).toBeCloseTo(level, 2)
})

test('the waveform shows each stretch by its loudest sample', () => {
  const { waveform } = analyze(9000, (frame) => (frame === 4500 ? -1 : 0.25))
  expect(waveform).toHaveLength(900)
  expect(waveform.indexOf(Math.max(...waveform))).toBe(450)
  expect(analyze(100, () => 0.25).waveform).toHaveLength(100)
})

test('the report of a WAV file keeps the point of whole seconds', () => {
  const { bytes } = encode(sound(3 * rate, sine))
  expect(Analysis.report(Analysis.inspect(bytes), '录音.wav')).toBe(`{
  "fileName": "录音.wav",
  "format": "WAV",
  "codec": "PCM",
  "durationSeconds": 3.0,
  "sampleRate": 44100,
  "channels": 2,
  "bitRate": 1411200,
  "bitDepth": 16,
  "byteLength": 529244
}`)
})

const mp3 = (header: number[], length = 1_000_000) => {
  const bytes = new Uint8Array(length)
  bytes.set(header)
  return bytes
}

test.each([
  [
    [0xff, 0xfb, 0x90, 0x64],
    { codec: 'MPEG-1 Layer III', bitRate: 128_000, sampleRate: 44_100, channels: 2, durationSeconds: 62.5 },
  ],
  [[0xff, 0xf3, 0x90, 0x64], { codec: 'MPEG-2/2.5 Layer III', bitRate: 80_000, sampleRate: 22_050 }],
  [[0xff, 0xe3, 0x90, 0xc4], { codec: 'MPEG-2/2.5 Layer III', bitRate: 80_000, sampleRate: 11_025, channels: 1 }],
  // No bit rate, no sample rate: the frame comes later.
  [[0xff, 0xfb, 0xf0, 0x64, 0xff, 0xfb, 0x9c, 0x64, 0xff, 0xfb, 0x90, 0x64], { durationSeconds: 62.4995 }],
  // A tag of 130 bytes that holds what looks like a frame.
  [
    [...encodeUtf8('ID3'), 4, 0, 0, 0, 0, 1, 2, 0xff, 0xfb, 0x10, 0x64, ...Array(126).fill(0), 0xff, 0xfb, 0x90, 0x64],
    { bitRate: 128_000 },
  ],
])('reads the MP3 header %#', (header, expected) => {
  expect(Analysis.inspect(mp3(header))).toMatchObject({ format: 'MP3', byteLength: 1_000_000, ...expected })
})

test.each([
  ['音频文件不能超过 128 MB', () => Analysis.inspect(new Uint8Array(128 * 1024 * 1024 + 1))],
  ['当前轻量分析支持 WAV 与 MP3；其他格式将在媒体运行时阶段开放', () => Analysis.inspect(encodeUtf8('text'))],
  ['没有找到有效的 MP3 音频帧', () => Analysis.inspect(encodeUtf8('ID3 text'))],
  ['波形与响度分析当前支持 PCM/IEEE Float WAV', () => Analysis.analyzeWav(mp3([0xff, 0xfb, 0x90, 0x64]))],
  ['WAV 声道数或采样率超出支持范围', () => analyze(10, () => 0, 9)],
])('says: %s', (sentence, run) => {
  expect(run).toThrow(sentence)
})

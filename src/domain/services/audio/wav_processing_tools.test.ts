import { describe, expect, test } from 'vitest'
import { encodeUtf8 } from '@/core/bytes'
import { part, type Sound } from './sound'
import { decode, encode, withShortForm } from './wav_codec'
import { duration, isRareWav, withItsLength } from './wav_file'
import * as Wav from './wav_processing_tools'

interface Format {
  tag?: number
  bits?: number
  channels?: number
  rate?: number
  blockAlign?: number
}

/** A file from its samples' bytes, written apart from the code under test. */
function wav(
  data: ArrayLike<number>,
  format: Format = {},
  before: number[] = [],
  longForm: number[] = [],
): Uint8Array<ArrayBuffer> {
  const { tag = 1, bits = 16, channels = 1, rate = 8000 } = format
  const { blockAlign = (channels * bits) / 8 } = format
  const u16 = (value: number) => [value & 255, value >> 8]
  const u32 = (value: number) => [...u16(value & 0xffff), ...u16(value >>> 16)]
  const chunk = (name: string, body: ArrayLike<number>) => [
    ...encodeUtf8(name),
    ...u32(body.length),
    ...Array.from(body),
  ]
  const fmt = [...u16(tag), ...u16(channels), ...u32(rate), ...u32(rate * blockAlign), ...u16(blockAlign), ...u16(bits)]
  return Uint8Array.from([
    ...encodeUtf8('RIFF'),
    0,
    0,
    0,
    0,
    ...encodeUtf8('WAVE'),
    ...chunk('fmt ', [...fmt, ...longForm]),
    ...before,
    ...chunk('data', data),
  ])
}

const ofSamples = (samples: number[], format: Format = {}) =>
  wav(new Uint8Array(Int16Array.from(samples).buffer), { ...format, bits: 16 })
const ofFloats = (samples: number[], format: Format = {}) =>
  wav(new Uint8Array(Float32Array.from(samples).buffer), { ...format, tag: 3, bits: 32 })

function samplesOf(sound: Sound): number[] {
  const samples = new Float64Array(sound.frames * sound.channels)
  sound.read(samples, 0)
  return [...samples]
}
/** What stands in a written file, as 16-bit numbers. */
const written = ({ bytes }: { bytes: Uint8Array<ArrayBuffer> }) => [...new Int16Array(bytes.buffer, 44)]
const second = (rate = 8000, channels = 1) => ofFloats(Array(rate * channels).fill(0.5), { rate, channels })
const edit = (bytes: Uint8Array, value: number, secondary = 0) => ({ bytes, value, secondary })

test.each([
  ['8 bits', wav([0, 128, 255], { bits: 8 }), [-1, 0, 0.9921875]],
  ['16 bits', ofSamples([-32768, 16384]), [-1, 0.5]],
  ['24 bits', wav([0, 0, 0x80, 1, 0, 0], { bits: 24 }), [-1, 1 / 2 ** 23]],
  ['32 bits', wav([0, 0, 0, 0x80, 0, 0, 0, 0x40], { bits: 32 }), [-1, 0.5]],
  ['real numbers', ofFloats([1.5, -0.25, Number.NaN, -Infinity]), [1, -0.25, 0, -1]],
  ['a cut-off last frame', wav([0, 64, 0, 64, 0, 64], { channels: 2 }), [0.5, 0.5]],
  ['frames with room between them', wav([0, 64, 9, 9, 0, 192, 9, 9], { blockAlign: 4 }), [0.5, -0.5]],
  ['an odd chunk before the data', wav([0, 64], {}, [...encodeUtf8('LIST'), 1, 0, 0, 0, 7, 0]), [0.5]],
])('reads %s', (_, bytes, samples) => {
  expect(samplesOf(decode(bytes))).toEqual(samples)
})

test.each([
  ['WAV 文件不能超过 128 MB', new Uint8Array(128 * 1024 * 1024 + 1)],
  ['请选择有效的 WAV 音频', encodeUtf8('no sound, but a text that was given another name')],
  ['WAV 数据块长度无效', ofSamples([1, 2, 3]).subarray(0, 48)],
  ['WAV 缺少必要的数据块', Uint8Array.from([...ofSamples([]).subarray(0, 36), ...encodeUtf8('junk'), 0, 0, 0, 0])],
  ['暂不支持 WAV 编码 65534 / 16-bit', wav([0, 0], { tag: 65534 })],
  ['暂不支持 WAV 编码 3 / 64-bit', wav(Array(8).fill(0), { tag: 3, bits: 64 })],
  ['WAV 中没有音频采样', ofSamples([])],
  ['WAV 声道数或采样率超出支持范围', ofSamples([1], { channels: 0, blockAlign: 2 })],
  ['WAV 声道数或采样率超出支持范围', ofSamples([1], { rate: 0 })],
  ['WAV 数据块长度无效', ofSamples([1, 1], { blockAlign: 0 })],
  ['WAV 数据块长度无效', ofSamples([1, 1], { channels: 2, blockAlign: 2 })],
])('says: %s', (sentence, bytes) => {
  expect(() => decode(bytes)).toThrow(sentence)
})

test('the long form of the description is read once it is made short', () => {
  const end = [22, 0, 24, 0, 3, 0, 0, 0, 1, 0, ...Array(14).fill(0)]
  const long = wav([0, 0, 64], { tag: 65534, bits: 24 }, [], end)
  expect(() => decode(long)).toThrow('65534 / 24-bit')
  expect(samplesOf(decode(withShortForm(long)))).toEqual([0.5])
  const text = encodeUtf8('a text')
  expect(withShortForm(text)).toBe(text)
})

test('writes a file that starts with the plain header', () => {
  const { bytes, durationSeconds } = encode(decode(ofFloats([0, 1, -1, 0.5, -0.5, Number.NaN], { channels: 2 })))
  expect([...bytes]).toEqual([
    ...Uint8Array.from([...encodeUtf8('RIFF'), 48, 0, 0, 0]),
    ...ofSamples([0, 32767, -32767, 16384, -16384, 0], { channels: 2 }).subarray(8),
  ])
  expect(durationSeconds).toBe(3 / 8000)
  expect([...encode(decode(ofFloats([-1, 0, 1])), 8).bytes.subarray(44)]).toEqual([0, 128, 255])
})

test('a long file tells its duration by its beginning, unless something follows its samples', async () => {
  const long = wav(new Uint8Array(80_000), { bits: 8 })
  const note = [...encodeUtf8('LIST'), 1, 0, 0, 0, 7, 0]
  const read = (...parts: (Uint8Array<ArrayBuffer> | number[])[]) =>
    duration(
      new File(
        parts.map((part) => Uint8Array.from(part)),
        'long.wav',
      ),
    )
  expect(await read(long)).toBe(10)
  expect(await read(long, note)).toBe(10)
  await expect(read(long, note.slice(0, 8))).rejects.toThrow('WAV 数据块长度无效')
  await expect(read(long.subarray(0, 70_000))).rejects.toThrow('WAV 数据块长度无效')
})

test('a recording that was never finished gets its length, an empty one stays empty', async () => {
  for (const [whole, data] of [
    [36, 0],
    [2 ** 32 - 1, 2 ** 32 - 1],
  ] as const) {
    const unfinished = ofSamples([1, 2, 3, 4])
    const sizes = new DataView(unfinished.buffer)
    sizes.setUint32(4, whole, true)
    sizes.setUint32(40, data, true)
    expect(await duration(await withItsLength(new File([unfinished], 'a.wav')))).toBe(4 / 8000)
  }
  const finished = ofSamples([])
  finished[4] = 46
  const empty = new File([finished, 'LIST\x01\0\0\0a\0'], 'a.wav')
  expect(await withItsLength(empty)).toBe(empty)
})

test('encodings of dictating machines are told from those that browsers know', async () => {
  const isRare = (tag: number) => isRareWav(new File([wav([0, 0], { tag })], 'a.wav'))
  expect([await isRare(17), await isRare(7)]).toEqual([true, false])
})

describe('edits', () => {
  test('trimming keeps the frames from start to end', () => {
    const file = ofSamples([1, 2, 3, 4, 5, 6, 7, 8], { channels: 2 })
    expect(written(Wav.trim(edit(file, 1 / 8000, 3 / 8000)))).toEqual([3, 4, 5, 6])
    expect(Wav.trim(edit(second(), 0, 1.0009)).durationSeconds).toBe(1)
    for (const [start, end] of [
      [0, 1.002],
      [-0.1, 1],
      [0.5, 0.5],
      [1.0002, 1.0005],
      [Number.NaN, 1],
    ] as const)
      expect(() => Wav.trim(edit(second(), start, end))).toThrow('裁剪范围必须位于音频时长内，且结束时间大于开始时间')
  })

  test('a louder sound is cut off at the loudest that a file can hold', () => {
    const louder = Wav.adjustVolume(edit(ofFloats([0.1, -0.01]), 24))
    expect(written(louder)).toEqual([32767, Math.round(-0.01 * 10 ** 1.2 * 32767)])
    expect(louder.peak).toBe(1)
    expect(() => Wav.adjustVolume(edit(second(), 25))).toThrow('增益范围为 -60 dB 到 +24 dB')
  })

  test('speed takes frames between the frames, over any number of blocks', () => {
    const ramp = Array.from({ length: 44101 }, (_, at) => at / 65536)
    const faster = written(Wav.changeSpeed(edit(ofFloats(ramp), 2)))
    expect(faster).toHaveLength(22051)
    expect(faster.slice(9998, 10001)).toEqual([9998, 9999, 10000].map((at) => Math.round((at / 32768) * 32767)))
    const slower = written(Wav.changeSpeed(edit(ofFloats([0, 0.5]), 0.25)))
    expect(slower).toEqual([0, 4096, 8192, 12288, 16384, 16384, 16384, 16384])
    expect(() => Wav.changeSpeed(edit(second(), 5))).toThrow('速度范围为 0.25x 到 4x')
  })

  test('fades begin and end in silence', () => {
    const faded = written(Wav.fade(edit(ofFloats(Array(10).fill(1), { rate: 10, channels: 1 }), 0.5, 0.5)))
    expect(faded).toEqual([0, 6553, 13107, 19660, 26214, 26214, 19660, 13107, 6553, 0])
    expect(() => Wav.fade(edit(second(), 0.6, 0.5))).toThrow('淡入与淡出时长不能为负，且总和不能超过音频时长')
  })

  test('the gate takes away what is quiet and leaves what is loud, each channel by itself', () => {
    const noisy = ofFloats(
      Array.from({ length: 16000 }, (_, at) => (at % 2 ? 0.001 : 0.5)),
      { channels: 2 },
    )
    const clean = written(Wav.denoise(edit(noisy, -42, 1)))
    expect(clean.slice(-2)).toEqual([16384, 0])
    expect(written(Wav.denoise(edit(noisy, -42, 0)))).toEqual(written(Wav.adjustVolume(edit(noisy, 0))))
    // By the first frame the gate has closed by 18 %.
    expect(written(Wav.denoise(edit(ofFloats([0.001]), -18, 1)))).toEqual([Math.round(0.00082 * 32767)])
    expect(() => Wav.denoise(edit(second(), -61, 1))).toThrow('噪声门阈值必须在 -60 dB 到 -18 dB 之间')
    expect(() => Wav.denoise(edit(second(), -42, 1.1))).toThrow('降噪强度必须在 0% 到 100% 之间')
  })
})

describe('other rates and channels', () => {
  test('are written as asked', () => {
    const file = ofSamples([100, 200, 300, 400], { channels: 2, rate: 16000 })
    const to = (channels: number, sampleRate = 16000) =>
      written(Wav.convert({ bytes: file, channels, sampleRate, bitDepth: 16 }))
    expect(to(1)).toEqual([150, 350])
    expect(to(2, 32000)).toEqual([100, 200, 200, 300, 300, 400, 300, 400])
    const { bytes } = encode(part(decode(second(48000)), 0, 1000))
    expect(written(Wav.compress({ bytes, channels: 1, sampleRate: 8000, bitDepth: 16 }))).toHaveLength(167)
    expect(to(2)).toEqual(written(Wav.trim(edit(file, 0, 2 / 16000))))
  })

  test.each([
    [15_000, 0],
    [1000, 0.5],
  ])('a tone of %d Hz has the loudness %d at 22,050 Hz', (pitch, loudness) => {
    const tone = Array.from({ length: 44_100 }, (_, at) => 0.5 * Math.sin((2 * Math.PI * pitch * at) / 44_100))
    const settings = { bytes: ofFloats(tone, { rate: 44_100 }), channels: 1, sampleRate: 22_050, bitDepth: 16 }
    const made = written(Wav.convert(settings)).slice(1000, -1000)
    expect(Math.max(...made) / 32_768).toBeCloseTo(loudness, 2)
  })

  test('are refused before the file is read', () => {
    const settings = { bytes: new Uint8Array(), channels: 1, sampleRate: 8000, bitDepth: 16 }
    expect(() => Wav.convert({ ...settings, sampleRate: 11025 })).toThrow('请选择受支持的输出采样率')
    expect(() => Wav.compress({ ...settings, sampleRate: 7999 })).toThrow('压缩采样率必须在 8 kHz 到 48 kHz 之间')
    for (const wrong of [{ channels: 3 }, { bitDepth: 24 }])
      expect(() => Wav.convert({ ...settings, ...wrong })).toThrow('输出仅支持单/双声道与 8/16-bit PCM WAV')
  })

  test('follow the first file when several are joined', () => {
    const mono = ofSamples([10, 20], { rate: 8000 })
    const stereo = ofSamples([10, 30, 20, 40, 30, 50, 40, 60], { rate: 16000, channels: 2 })
    expect(written(Wav.merge({ inputs: [mono, stereo] }))).toEqual([10, 20, 22, 40])
    const added = [10, 10, 15, 15, 20, 20, 20, 20]
    expect(written(Wav.merge({ inputs: [stereo, mono] }))).toEqual([10, 30, 20, 40, 30, 50, 40, 60, ...added])
    for (const inputs of [[mono], Array(21).fill(mono)])
      expect(() => Wav.merge({ inputs })).toThrow('请选择 2 到 20 个 WAV 文件')
  })
})

test('centre and side are what both channels share and what they do not', () => {
  const { center, side, durationSeconds } = Wav.separateCenterAndSide(ofSamples([300, 100, 50, 50], { channels: 2 }))
  expect(written({ bytes: center })).toEqual([200, 200, 50, 50])
  expect(written({ bytes: side })).toEqual([100, 100, 0, 0])
  expect(durationSeconds).toBe(2 / 8000)
  expect(() => Wav.separateCenterAndSide(second())).toThrow('中央声道消除只支持双声道 WAV')
})

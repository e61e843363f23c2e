import { readFileSync } from 'node:fs'
import { deflateSync } from 'node:zlib'
import { expect, test } from 'vitest'
import { cutFlacSeconds } from '@/domain/services/audio/flac_length'
import { isOggChain } from '@/domain/services/audio/ogg_chain'
import type { MediaRequest } from '@/domain/services/media/media_model'
import { mendedClip } from './browser_codecs/mended_clip'
import { readInfo } from './browser_codecs/read_info'
import { coreInNode, fileInNode } from './core_in_node'
import { AndroidFfmpegRunner, inOurWords } from './ffmpeg_runner'
import { needsCore } from './needs_core'
import { reverseClip } from './reverse_clip'
import { runMediaTask, takePictures } from './run_media_task'
import { takenOutput } from './taken_output'

/** 64 × 48 pixels, ten pictures and 8,000 samples in a second. */
const clip = fileInNode('clip.mp4', readFileSync(new URL('second_with_sound.mp4', import.meta.url)))
const turned = await made('mp4', '-i', '/in/0.mp4', '-c', 'copy', '-metadata:s:v:0', 'rotate=90')
const silent = await made('mp4', '-f', 'lavfi', '-i', 'testsrc2=s=40x80:r=25:d=2')
const phone = await made(
  'mp4',
  ...['-f', 'lavfi', '-i', 'color=red:s=64x36:r=10:d=1', '-f', 'lavfi', '-i', 'anoisesrc=d=1'],
  ...['-pix_fmt', 'yuv420p', '-b:a', '192k'],
  ...['-color_primaries', 'bt2020', '-color_trc', 'arib-std-b67', '-colorspace', 'bt2020nc'],
)
const odd = await made('mp4', '-f', 'lavfi', '-i', 'testsrc2=s=61x47:r=10:d=1', '-pix_fmt', 'yuv444p')
const disc = await made('mp4', '-f', 'lavfi', '-i', 'testsrc2=s=40x30:r=10:d=1,setsar=2', '-pix_fmt', 'yuv420p')
const resting = await made(
  'mov',
  ...['-i', '/in/0.mp4', '-itsoffset', '0.5', '-i', '/in/0.mp4', '-map', '0:v', '-map', '1:a'],
  ...['-c', 'copy', '-bsf:v', 'setts=duration=3/TB-PTS'],
)
const mark = await made('png', '-f', 'lavfi', '-i', 'color=red:s=20x10', '-frames:v', '1')

async function made(format: string, ...command: string[]): Promise<File> {
  return fileInNode(`made.${format}`, await written(format, ...command))
}

async function written(format: string, ...command: string[]): Promise<Uint8Array<ArrayBuffer>> {
  const runner = new AndroidFfmpegRunner(await coreInNode())
  runner.mount([clip])
  const output = `/made.${format}`
  runner.execute([...command, output])
  return runner.read(output)
}

/** What FFprobe says about a request's result. */
async function run(request: MediaRequest) {
  const { bytes, durationSeconds } = runMediaTask(await coreInNode(), request, () => {})
  const content = new Uint8Array(await bytes.arrayBuffer())
  const runner = new AndroidFfmpegRunner(await coreInNode())
  const [path = ''] = runner.mount([fileInNode(`out.${request.outputFormat}`, content)])
  return { ...runner.probe(path, content.length), toldSeconds: durationSeconds }
}

type Video = Omit<MediaRequest, 'outputFormat'>

const videos: [string, Video, size: string, seconds: number, hasAudio: boolean][] = [
  ['made small', { file: clip, operation: 'compressVideo', arguments: { width: 33, height: 25 } }, '32×24', 1, true],
  [
    'cut',
    { file: clip, operation: 'trimVideo', arguments: { startSeconds: 0.2, endSeconds: 0.7 } },
    '64×48',
    0.5,
    true,
  ],
  ['odd sides, cut', { file: odd, operation: 'trimVideo', arguments: { endSeconds: 5 } }, '60×46', 1, false],
  [
    'whose last picture rests',
    { file: resting, operation: 'convertVideo', arguments: { width: 64, height: 48 } },
    '64×48',
    3,
    true,
  ],
  ['muted', { file: turned, operation: 'muteVideo' }, '48×64', 1, false],
  ['turned back', { file: turned, operation: 'rotateVideo', arguments: { degrees: 270 } }, '64×48', 1, true],
  [
    'cropped',
    { file: turned, operation: 'cropVideo', arguments: { width: 50, height: 50, cover: true } },
    '50×50',
    1,
    true,
  ],
  ['with bars', { file: clip, operation: 'cropVideo', arguments: { width: 50, height: 50 } }, '50×50', 1, true],
  ['fast', { file: turned, operation: 'speedVideo', arguments: { playbackRate: 2 } }, '48×64', 0.5, true],
  ['silent, slow', { file: silent, operation: 'speedVideo', arguments: { playbackRate: 0.5 } }, '40×80', 4, false],
  ['loud', { file: clip, operation: 'adjustVideoVolume', arguments: { gainDb: 6 } }, '64×48', 1, true],
  ['silent, loud', { file: silent, operation: 'adjustVideoVolume', arguments: { gainDb: 6 } }, '40×80', 2, false],
  ['bright', { file: odd, operation: 'adjustVideoColor', arguments: { brightness: 0.2 } }, '60×46', 1, false],
  ['marked', { file: turned, operation: 'watermarkVideo', auxiliary: mark }, '48×64', 1, true],
  ['merged', { file: turned, operation: 'mergeVideo', additional: [silent, clip, odd] }, '40×80', 5, true],
  ['reversed', { file: turned, operation: 'reverseVideo', arguments: { reverseAudio: true } }, '48×64', 1, true],
  ['whose last picture rests, reversed', { file: resting, operation: 'reverseVideo' }, '64×48', 3, false],
  ['of a disc, cut', { file: disc, operation: 'trimVideo' }, '80×30', 1, false],
  ['of a disc, merged', { file: disc, operation: 'mergeVideo', additional: [disc] }, '80×30', 2, true],
  ['silent, reversed', { file: silent, operation: 'reverseVideo' }, '40×80', 2, false],
]

test.each(videos)('a clip %s', async (_, request, size, seconds, hasAudio) => {
  const result = await run({ ...request, outputFormat: 'mp4' })
  expect(`${result.width}×${result.height}`).toBe(size)
  expect(Math.abs(result.durationSeconds - seconds)).toBeLessThan(0.15)
  expect(result).toMatchObject({ codec: 'h264', hasAudio })
})

test.each<Video>([
  { file: phone, operation: 'trimVideo' },
  { file: phone, operation: 'compressVideo' },
  { file: phone, operation: 'cropVideo' },
  { file: phone, operation: 'watermarkVideo', auxiliary: mark },
  { file: phone, operation: 'mergeVideo', additional: [clip, phone] },
])('$operation gives bright colours of phones as all screens show them, with sound as good', async (request) => {
  const { isHdr, audioBitRate } = await run({ ...request, outputFormat: 'mp4' })
  expect(isHdr).toBe(false)
  expect(audioBitRate).toBeGreaterThan(150_000)
})

test('a long clip is reversed in pieces without a picture lost or doubled', async () => {
  const runner = new AndroidFfmpegRunner(await coreInNode())
  const source = runner.probe(runner.mount([clip])[0] ?? '', clip.size)
  const task = {
    sources: [source],
    arguments: { reverseAudio: true },
    outputFormat: 'mp4',
    output: '/out.mp4',
  } as const
  reverseClip(runner, { ...task, operation: 'reverseVideo' }, () => {}, 64 * 48 * 3)
  runner.execute(['-i', '/out.mp4', '-vsync', 'passthrough', '/%d.png'])
  expect([30, 31].map((picture) => runner.has(`/${picture}.png`))).toEqual([true, false])
})

test('progress is what FFmpeg has written, not what it says before', async () => {
  const core = await coreInNode()
  let tell: Parameters<typeof core.setProgress>[0] = () => {}
  core.setProgress = (listen) => {
    tell = listen
  }
  core.exec = () => {
    for (const time of [0, 2 ** 63, 1_500_000]) tell({ time })
    return 0
  }
  const told: number[] = []
  new AndroidFfmpegRunner(core).execute([], (seconds) => told.push(seconds))
  expect(told).toEqual([0, 1.5])
})

const sounds: [outputFormat: string, sampleRate: number][] = [
  ['wav', 96_000],
  ['mp3', 8000],
  ['m4a', 192_000],
  ['aac', 22_050],
  ['flac', 44_100],
  ['ogg', 44_100],
  ['opus', 44_100],
]

test.each(sounds)('sound as %s', async (outputFormat, sampleRate) => {
  const result = await run({ file: clip, operation: 'convertAudio', outputFormat, arguments: { sampleRate } })
  expect(result).toMatchObject({ hasAudio: true, width: 0 })
  expect(Math.abs(result.durationSeconds - 1)).toBeLessThan(0.3)
  if (outputFormat === 'wav') expect(result.toldSeconds).toBeCloseTo(result.durationSeconds, 3)
})

test.each([
  ['convertAudio', 'm4a'],
  ['convertAudio', 'mp3'],
  ['convertAudio', 'ogg'],
  ['speedAudio', 'wav'],
] as const)('a sound of nine samples is there after %s as %s', async (operation, outputFormat) => {
  const click = await made('wav', '-f', 'lavfi', '-i', 'anoisesrc=r=8000', '-af', 'atrim=end_sample=9')
  const request = { file: click, operation, outputFormat, arguments: { speed: '2' } }
  expect((await run(request)).durationSeconds).toBeGreaterThan(0)
})

test('a file that is taken over in parts is the same as in one', async () => {
  const core = await coreInNode()
  const runner = new AndroidFfmpegRunner(core)
  runner.mount([clip])
  const taken = takenOutput(core, '/parts.m4a', 1000)
  for (const output of ['/parts.m4a', '/whole.m4a']) runner.execute(['-i', '/in/0.mp4', '-vn', output])
  expect(taken.size()).toBeGreaterThan(3000)
  expect(new Uint8Array(await taken.content().arrayBuffer())).toEqual(runner.read('/whole.m4a'))
})

test('a single channel is as loud when it becomes two', async () => {
  const mono = await made('wav', '-f', 'lavfi', '-i', 'sine=d=1')
  const peakOf = async (request: Pick<MediaRequest, 'operation' | 'arguments' | 'additional'>) => {
    const { bytes } = runMediaTask(await coreInNode(), { file: mono, outputFormat: 'wav', ...request }, () => {})
    return Math.max(...new Int16Array(await bytes.slice(44).arrayBuffer()))
  }
  const [one = 0, two = 0] = await Promise.all(
    [1, 2].map((channels) => peakOf({ operation: 'convertAudio', arguments: { channels } })),
  )
  expect(one).toBeGreaterThan(3000)
  expect(Math.abs(one - two)).toBeLessThan(3)
})

test('the sound of a film with six channels stays as loud in two, and is not cut off where they are too loud', async () => {
  const samplesOf = async (volume: number) => {
    const waves = [300, 400, 500, 60, 700, 800].map((pitch) => `${volume}*sin(2*PI*t*${pitch})`)
    const film = await made('wav', '-f', 'lavfi', '-i', `aevalsrc=${waves.join('|')}:c=5.1:s=48000:d=1`)
    const { bytes } = runMediaTask(
      await coreInNode(),
      { file: film, operation: 'convertAudio', outputFormat: 'wav' },
      () => {},
    )
    return new Int16Array(await bytes.slice(44).arrayBuffer())
  }
  // The front one, and the middle and the back 3 dB quieter.
  expect(Math.max(...(await samplesOf(0.1))) / 32_768).toBeCloseTo(0.1 * (1 + Math.SQRT2), 1)
  expect((await samplesOf(0.9)).filter((sample) => sample === 32_767).length).toBeLessThan(20)
})

test('a voice is whole, though a phone put five frames into each packet', async () => {
  const frame = new Uint8Array(32).fill(0x3c, 0, 1)
  const message = new Blob(['#!AMR\n', ...Array(50).fill(frame)])
  const runner = new AndroidFfmpegRunner(await coreInNode())
  runner.mount([fileInNode('a.amr', new Uint8Array(await message.arrayBuffer()))])
  runner.execute(['-i', '/in/0.amr', '-c', 'copy', '/a.3gp'])
  const film = Buffer.from(runner.read('/a.3gp'))
  const write = (table: string, ...numbers: number[]) => {
    for (const [at, value] of numbers.entries()) film.writeUInt32BE(value, film.indexOf(table) + 8 + 4 * at)
  }
  write('stsz', 5 * frame.length, 10)
  write('stts', 1, 10, 5 * 160)
  write('stsc', 1, 1, 10)
  const request = { file: fileInNode('a.3gp', film), operation: 'convertAudio', outputFormat: 'wav' } as const
  expect((await run(request)).toldSeconds).toBeCloseTo(1, 1)
})

test('a film from before 2005, whose index is compressed, is read by the core', async () => {
  const film = Buffer.from(await written('mov', '-i', '/in/0.mp4', '-c', 'copy', '-movflags', 'faststart'))
  const box = (name: string, ...parts: Uint8Array[]) => {
    const head = Buffer.from(`....${name}`)
    head.writeUInt32BE(parts.reduce((size, part) => size + part.length, head.length))
    return Buffer.concat([head, ...parts])
  }
  const at = film.indexOf('moov') - 4
  const index = film.subarray(at, at + film.readUInt32BE(at))
  const size = Buffer.alloc(4)
  size.writeUInt32BE(index.length)
  const packed = box('moov', box('cmov', box('dcom', Buffer.from('zlib')), box('cmvd', size, deflateSync(index))))
  const room = box('free', Buffer.alloc(index.length - packed.length - 8))
  const old = Buffer.concat([packed, room, film.subarray(at + index.length)])
  expect([await needsCore(new Blob([film])), await needsCore(new Blob([old]))]).toEqual([false, true])
  const runner = new AndroidFfmpegRunner(await coreInNode())
  const [path = ''] = runner.mount([fileInNode('old.mov', old)])
  expect(runner.probe(path, old.length).width).toBe(64)
})

test('where a length has to be counted, it has the last packet too', async () => {
  const runner = new AndroidFfmpegRunner(await coreInNode())
  const [path = ''] = runner.mount([await made('wv', '-i', '/in/0.mp4', '-vn')])
  expect(runner.countSeconds(path, true)).toBeCloseTo(1, 1)
})

test('a FLAC file that breaks off tells how much of it is there', async () => {
  const runner = new AndroidFfmpegRunner(await coreInNode())
  runner.execute(['-f', 'lavfi', '-i', 'anoisesrc=d=2', '/a.flac'])
  const bytes = runner.read('/a.flac')
  expect(await cutFlacSeconds(new Blob([bytes]))).toBeUndefined()
  const seconds = await cutFlacSeconds(new Blob([bytes.subarray(0, bytes.length * 0.6)]))
  expect(Math.abs((seconds ?? 0) - 1.2)).toBeLessThan(0.15)

  const endsInSilence = await written('flac', '-f', 'lavfi', '-i', 'anullsrc=cl=mono:d=0.85')
  expect(await cutFlacSeconds(new Blob([endsInSilence]))).toBeUndefined()
})

test('a part of slides begins with the one that is seen there', async () => {
  // Each is seen for four seconds: black, then white.
  const slides = "negate=enable='gte(t,4)',select='not(mod(n,40))'"
  const source = ['-f', 'lavfi', '-i', 'color=black:s=64x48:r=10:d=12', '-vf', slides, '-vsync', 'passthrough']
  const film = fileInNode('slides.mkv', await written('mkv', ...source))
  const request = { file: film, operation: 'trimVideo', arguments: { startSeconds: 2, endSeconds: 6 } } as const
  const { bytes } = runMediaTask(await coreInNode(), { ...request, outputFormat: 'mp4' }, () => {})
  const part = fileInNode('part.mp4', new Uint8Array(await bytes.arrayBuffer()))
  const pictures = takePictures(await coreInNode(), part, [0, 1.5, 2.5, 3.5])
  expect(pictures.map((picture) => pictures.findIndex((other) => Buffer.compare(picture, other) === 0))).toEqual([
    0, 0, 2, 2,
  ])
})

test('a part of a film from a disc begins where asked', async () => {
  const turnsWhite = "color=black:s=64x48:d=5,negate=enable='gte(t,2)'"
  const source = ['-f', 'lavfi', '-i', turnsWhite, '-f', 'lavfi', '-i', 'anoisesrc=d=5', '-bf', '2']
  const film = fileInNode('disc.vob', await written('vob', ...source))
  const request = { file: film, operation: 'trimVideo', arguments: { startSeconds: 2.03, endSeconds: 4 } } as const
  const { bytes } = runMediaTask(await coreInNode(), { ...request, outputFormat: 'mp4' }, () => {})
  const part = fileInNode('part.mp4', new Uint8Array(await bytes.arrayBuffer()))
  const [first, later] = takePictures(await coreInNode(), part, [0, 1])
  expect(first).toEqual(later)
})

test('a picture from the middle of an old film is whole, though it only changes the ones before', async () => {
  const source = ['-f', 'lavfi', '-i', 'testsrc2=s=64x48:r=10:d=14']
  const film = fileInNode('film.ogv', await written('ogv', ...source, '-c:v', 'libtheora', '-g', '200'))
  const runner = new AndroidFfmpegRunner(await coreInNode())
  runner.mount([film])
  runner.execute(['-i', '/in/0.ogv', '-vf', "select='gte(t,12)'", '-frames:v', '1', '/seen.png'])
  expect(takePictures(await coreInNode(), film, [12])[0]).toEqual(runner.read('/seen.png'))
})

test('a recording of web radio is whole, though each title is a stream of its own', async () => {
  const title = (stream: string) => written('ogg', '-i', '/in/0.mp4', '-vn', '-serial_offset', stream)
  const [first, second] = [await title('1'), await title('2')]
  const radio = new Blob([first, second])
  const forms = [new Blob([first]), radio, new Blob([first, first])]
  expect(await Promise.all(forms.map(isOggChain))).toEqual([false, true, true])
  const file = fileInNode('radio.ogg', new Uint8Array(await radio.arrayBuffer()))
  const range = { startSeconds: 0.5, endSeconds: 1.5 }
  const { toldSeconds } = await run({ file, operation: 'trimAudio', outputFormat: 'wav', arguments: range })
  expect(toldSeconds).toBeCloseTo(1, 1)
})

test('a piece of a recording, whose time begins after its length, is a clip like others', async () => {
  const piece = Buffer.from(await written('mkv', '-i', '/in/0.mp4', '-c', 'copy', '-output_ts_offset', '2'))
  piece.writeDoubleBE(1000, piece.indexOf('\x44\x89\x88', 'latin1') + 3)
  const mended = (await mendedClip(new Blob([piece]))) ?? new Blob()
  expect((await readInfo(mended)).durationSeconds).toBeCloseTo(1, 0)
  expect(await mendedClip(mended)).toBeUndefined()
})

test('a film that the core would mix up, because it begins before its own start, is refused with a sentence', async () => {
  const film = Buffer.from(await written('mkv', '-i', '/in/0.mp4', '-c:v', 'mpeg4', '-an'))
  expect(await mendedClip(new Blob([film]))).toBeUndefined()
  film.writeInt16BE(-2000, film.indexOf('\x81\0\0\x80', 'latin1') + 1)
  await expect(mendedClip(new Blob([film]))).rejects.toThrow(/^文件不完整或已损坏/)
})

test('full colours in the way of an old encoder bear its name wherever decoders may begin', async () => {
  const source = ['-f', 'lavfi', '-i', 'testsrc2=s=64x48:r=10:d=1', '-pix_fmt', 'yuv444p', '-g', '5']
  const film = Buffer.from(await written('mp4', ...source))
  const name = 'x264 - core '
  expect(await mendedClip(new Blob([film]))).toBeUndefined()
  film.write('142', film.indexOf(name) + name.length)
  const mended = await mendedClip(new Blob([film]))
  // The first of its two has it already.
  expect((await mended?.text())?.split(`${name}142`)).toHaveLength(1 + 1 + 2)
})

test('a clip with a lock is refused with a sentence', async () => {
  const key = '0123456789abcdef'.repeat(2)
  const lock = ['-encryption_scheme', 'cenc-aes-ctr', '-encryption_key', key, '-encryption_kid', key]
  const locked = new Blob([await written('mp4', '-i', '/in/0.mp4', '-c', 'copy', ...lock)])
  await expect(readInfo(locked)).rejects.toThrow('受版权保护')
})

test.each([
  ['mergeAudio', 'loud to loud', 2, { additional: [turned] }],
  ['trimAudio', 'loud to loud', 0.25, { arguments: { startSeconds: 0.5, endSeconds: 0.75 } }],
  ['speedAudio', 'loud to loud', 0.5, { arguments: { speed: '2' } }],
  ['fadeAudio', 'loud to loud', 1, { arguments: { fadeInSeconds: 0, fadeOutSeconds: 0 } }],
  ['fadeAudio', 'quiet to loud', 1, { arguments: { fadeInSeconds: 0.5, fadeOutSeconds: 0 } }],
  ['fadeAudio', 'loud to quiet', 1, { arguments: { fadeInSeconds: 0, fadeOutSeconds: 0.5 } }],
  ['denoiseAudio', 'loud to loud', 1, { arguments: { noiseThresholdDb: -10, noiseReduction: 1 } }],
] as const)('%s, %s', async (operation, ends, seconds, options) => {
  const request = { file: clip, operation, outputFormat: 'wav', ...options }
  const { bytes, durationSeconds = 0 } = runMediaTask(await coreInNode(), request, () => {})
  expect(Math.abs(durationSeconds - seconds)).toBeLessThan(0.1)
  const samples = new Int16Array(await bytes.slice(44).arrayBuffer())
  const end = samples.length / 20
  const heard = [samples.subarray(0, end), samples.subarray(-end)]
  expect(heard.map((part) => (Math.max(...part) > 1000 ? 'loud' : 'quiet')).join(' to ')).toBe(ends)
})

test('behind the last picture there is still the last one', async () => {
  const pictures = takePictures(await coreInNode(), clip, [0, 0.9, 1, 50], 32)
  expect(pictures.map((picture) => picture.length > 100)).toEqual([true, true, true, true])
  expect(pictures[2]).toEqual(pictures[1])
  expect(pictures[1]).not.toEqual(pictures[0])
})

test('where only the sound goes on, the last picture is still seen', async () => {
  const source = ['-f', 'lavfi', '-i', 'testsrc2=s=64x48:r=10:d=1', '-f', 'lavfi', '-i', 'anoisesrc=d=5']
  const song = fileInNode('song.avi', await written('avi', ...source))
  const [last, later] = takePictures(await coreInNode(), song, [1, 3])
  expect(later).toEqual(last)
  const range = { startSeconds: 2, endSeconds: 4 }
  const part = await run({ file: song, operation: 'trimVideo', outputFormat: 'mp4', arguments: range })
  expect(part).toMatchObject({ width: 64, durationSeconds: expect.closeTo(2, 1) })
})

test('the start of a film whose picture comes a little later is that picture', async () => {
  const late = fileInNode('late.flv', readFileSync(new URL('late_picture.flv', import.meta.url)))
  const [first, alone, last] = await Promise.all(
    [[0, 0.1], [0], [9]].map(async (positions) => takePictures(await coreInNode(), late, positions)[0]),
  )
  expect(alone).toEqual(first)
  expect(alone).not.toEqual(last)
})

const sound = await made('m4a', '-i', '/in/0.mp4', '-vn')
const noClip = fileInNode('text.mp4', new TextEncoder().encode('hello'))
const beyond = { startSeconds: 3, endSeconds: 4 }
test.each<[string, MediaRequest]>([
  ['文件不完整或已损坏', { file: noClip, operation: 'muteVideo', outputFormat: 'mp4' }],
  ['媒体文件没有视频轨道', { file: sound, operation: 'muteVideo', outputFormat: 'mp4' }],
  ['没有声音', { file: silent, operation: 'extractAudio', outputFormat: 'wav' }],
  ['没有生成有效输出文件', { file: clip, operation: 'trimVideo', outputFormat: 'mp4', arguments: beyond }],
])('%s', async (reason, request) => {
  await expect(run(request)).rejects.toThrow(reason)
})

test('of a part without anything, and of a sound that is spoiled inside, the user reads a sentence', async () => {
  const part = { file: clip, operation: 'trimVideo', outputFormat: 'mp4', arguments: beyond } as const
  await expect(inOurWords(() => run(part))).rejects.toThrow(/^这里没有可以读出的内容/)

  const bytes = readFileSync(new URL('second_with_sound.mp4', import.meta.url))
  const data = bytes.indexOf('mdat')
  const spoiled = fileInNode('a.mp4', bytes.fill(0xff, data + 4, data + bytes.readUInt32BE(data - 4) - 4))
  const request = { file: spoiled, operation: 'convertAudio', outputFormat: 'wav' } as const
  await expect(run(request)).rejects.toThrow('Android FFmpeg failed')
  await expect(inOurWords(() => run(request))).rejects.toThrow(/^文件不完整或已损坏/)
})

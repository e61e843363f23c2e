import {
  BufferTarget,
  CanvasSource,
  EncodedAudioPacketSource,
  EncodedVideoPacketSource,
  InputVideoTrack,
  Mp4OutputFormat,
  MpegTsOutputFormat,
  Output,
  type OutputFormat,
  VideoSample,
  VideoSampleSink,
  WebMOutputFormat,
} from 'mediabunny'
import { expect, test, vi } from 'vitest'
import type { MediaArguments } from '@/domain/services/media/media_model'
import { canvasOf } from '@/platform/images/canvas'
import { extractAudio, process } from '../audio_media_service'
import { readMediaInfo, readPictures } from '../media_reader'
import { openedClip } from '../opened_clip'
import clipAddress from '../second_with_sound.mp4?url'
import { capture } from '../video_frame_service'
import { copyPackets, type Range } from './copy_packets'
import { drawnPictures } from './draw_pictures'
import { withClip } from './open_clip'
import { planePictures } from './plane_pictures'
import { type ClipOperation, processWithBrowserCodecs } from './process'
import { decodedForm, readSamples } from './read_samples'

const bytes = await (await fetch(clipAddress)).arrayBuffer()
const clip = new File([bytes], 'clip.mp4')
const mark = await canvasOf(4, 2).canvas.convertToBlob()

async function edited(file: File, operation: ClipOperation, given: MediaArguments): Promise<File> {
  const auxiliary = new File([mark], 'mark.png')
  const request = { file, operation, outputFormat: 'mp4', arguments: given, auxiliary }
  const result = await processWithBrowserCodecs(request)
  return new File(result ? [result.bytes] : [], 'edited.mp4')
}

/** The same clip with its tracks cut, moved or at another speed, and a pause in the middle of its sound. */
async function remade(
  name: string,
  picture: Range,
  sound?: Range,
  pause = 0,
  format: OutputFormat = new Mp4OutputFormat(),
): Promise<File> {
  const target = new BufferTarget()
  await withClip(clip, async ({ input }) => {
    const output = new Output({ format, target })
    const [pictures, sounds] = [new EncodedVideoPacketSource('avc'), new EncodedAudioPacketSource('aac')]
    output.addVideoTrack(pictures)
    if (sound) output.addAudioTrack(sounds)
    await output.start()
    const paused: Pick<EncodedAudioPacketSource, 'add' | 'close'> = {
      add: (packet, meta) =>
        sounds.add(packet.clone({ timestamp: packet.timestamp + (packet.timestamp > 0.5 ? pause : 0) }), meta),
      close: () => sounds.close(),
    }
    const [video, audio] = [await input.getPrimaryVideoTrack(), await input.getPrimaryAudioTrack()]
    if (video)
      await Promise.all([copyPackets(video, pictures, picture), audio && sound && copyPackets(audio, paused, sound)])
    await output.finalize()
  })
  return new File([target.buffer ?? ''], name)
}

/** What the browser's own player finds in it. */
async function played(file: File) {
  const video = document.createElement('video')
  video.src = URL.createObjectURL(file)
  await new Promise((resolve, reject) => Object.assign(video, { onloadeddata: resolve, onerror: reject }))
  const sound = await new OfflineAudioContext(1, 1, 44_100).decodeAudioData(await file.arrayBuffer()).catch(() => null)
  return { size: [video.videoWidth, video.videoHeight], seconds: video.duration, soundSeconds: sound?.duration ?? 0 }
}

test('60 pictures a second take no more room than was chosen', async () => {
  const { canvas, context } = canvasOf(320, 240)
  const target = new BufferTarget()
  const output = new Output({ format: new Mp4OutputFormat(), target })
  const source = new CanvasSource(canvas, { codec: 'avc', bitrate: 8_000_000 })
  output.addVideoTrack(source)
  await output.start()
  for (let at = 0; at < 120; at++) {
    for (let box = 0; box < 40; box++) {
      context.fillStyle = `hsl(${(at * 37 + box * 91) % 360} 80% 50%)`
      context.fillRect((at * 53 + box * 71) % 320, (at * 29 + box * 43) % 240, 24, 24)
    }
    await source.add(at / 60, 1 / 60)
  }
  await output.finalize()
  const size = { width: 320, height: 240 }
  const result = await edited(new File([target.buffer ?? ''], 'a.mp4'), 'resizeVideo', { ...size, videoBitrate: 2e6 })
  expect(result.size / 500_000).toBeCloseTo(1, 0)
})

test('a recording of a browser becomes a clip that phones play', async () => {
  const target = new BufferTarget()
  const output = new Output({ format: new WebMOutputFormat(), target })
  const source = new CanvasSource(canvasOf(64, 48).canvas, { codec: 'vp8', bitrate: 100_000 })
  output.addVideoTrack(source)
  await output.start()
  for (let at = 0; at < 5; at++) await source.add(at / 10, 0.1)
  await output.finalize()
  const file = new File([target.buffer ?? ''], 'a.webm')
  const turned = await process({ file, operation: 'rotateVideo', outputFormat: 'mp4', arguments: { degrees: 90 } })
  expect((await readMediaInfo(turned.bytes)).video).toMatchObject({ codec: 'h264', width: 48, height: 64 })
})

test.each<[ClipOperation, MediaArguments, size: number[], seconds: number]>([
  ['trimVideo', { startSeconds: 0.3, endSeconds: 0.8 }, [48, 64], 0.5],
  ['resizeVideo', { width: 96, height: 128 }, [96, 128], 1],
  ['rotateVideo', { degrees: 90 }, [64, 48], 1],
  ['cropVideo', { width: 80, height: 80, cover: true }, [80, 80], 1],
  ['watermarkVideo', { position: 'center' }, [48, 64], 1],
  ['adjustVideoColor', { saturation: 0 }, [48, 64], 1],
])('%s keeps a turned clip upright, with its sound', async (operation, given, size, seconds) => {
  const turned = await edited(clip, 'rotateVideo', { degrees: 90 })
  expect((await played(turned)).size).toEqual([48, 64])
  const result = await played(await edited(turned, operation, given))
  expect(result.size).toEqual(size)
  // This clip's packets of sound last an eighth of a second.
  for (const length of [result.seconds, result.soundSeconds]) expect(Math.abs(length - seconds)).toBeLessThan(0.14)
})

test('a sound that begins later than the picture still does with another speed', async () => {
  const late = await remade('late.mp4', { start: 0, end: 2 }, { start: -0.5, end: 2 })
  const begins = (file: File) =>
    withClip(file, async ({ input }) => (await input.getPrimaryAudioTrack())?.getFirstTimestamp())
  // Encoders begin one packet early.
  const lead = 1024 / 8000
  const start = 0.5 - lead
  expect(await begins(late)).toBeCloseTo(start)
  expect(await begins(await edited(late, 'adjustVideoVolume', { gainDb: 3 }))).toBeCloseTo(start - lead)
  expect(await begins(await edited(late, 'speedVideo', { playbackRate: 2 }))).toBeCloseTo(start / 2 - lead)
})

test('a pause in a sound is silence, and what follows comes as late as it did', async () => {
  const all = { start: 0, end: 2 }
  const recording = await remade('paused.mp4', all, all, 3)
  expect((await extractAudio(recording)).durationSeconds).toBeCloseTo(1 + 3, 0)
})

test('the colours are those that players show, also after another encoding', async () => {
  const colours = (picture: CanvasImageSource) => {
    const { context } = canvasOf(4, 3)
    context.imageSmoothingQuality = 'high'
    context.drawImage(picture, 0, 0, 4, 3)
    return [...context.getImageData(0, 0, 4, 3).data]
  }
  const shown = async (file: File) => {
    const video = document.createElement('video')
    video.src = URL.createObjectURL(file)
    await new Promise((resolve) => video.requestVideoFrameCallback(resolve))
    return colours(video)
  }
  const wanted = await shown(clip)
  const [picture] = (await readPictures(clip, [0])) ?? []
  const found = [
    colours(await createImageBitmap(picture?.bytes ?? new Blob())),
    await shown(await edited(clip, 'convertVideo', { width: 64, height: 48, videoBitrate: 4_000_000 })),
  ]
  for (const result of found) {
    expect(Math.max(...result.map((value, at) => Math.abs(value - (wanted[at] ?? 0))))).toBeLessThan(7)
  }
})

test('a part of a picture that rests lasts no longer than asked for', async () => {
  const resting = await remade('screen.mp4', { start: 0, end: 2, rate: 0.1 })
  const part = await edited(resting, 'trimVideo', { startSeconds: 2.5, endSeconds: 4.25 })
  expect((await played(part)).seconds).toBeCloseTo(1.75)
})

test('in a part where only the sound goes on, the last picture is seen', async () => {
  const song = await remade('song.mp4', { start: 0, end: 0.3 }, { start: 0, end: 2 })
  const part = await played(await edited(song, 'trimVideo', { startSeconds: 0.5, endSeconds: 0.9 }))
  expect(part.size).toEqual([64, 48])
  expect(Math.abs(part.seconds - 0.4)).toBeLessThan(0.14)
})

test('a clip whose sound track is empty can be worked on', async () => {
  const hollow = bytes.slice(0)
  const text = new TextDecoder('latin1').decode(hollow)
  const soundTrack = text.indexOf('smhd')
  for (const [table, place] of Object.entries({ stts: 8, stsc: 8, stsz: 12, stco: 8 })) {
    new DataView(hollow).setUint32(text.indexOf(table, soundTrack) + place, 0)
  }
  const louder = await edited(new File([hollow], 'clip.mp4'), 'adjustVideoVolume', { gainDb: 3 })
  expect((await played(louder)).size).toEqual([64, 48])
})

test('a silent clip stays one', async () => {
  const silent = await edited(clip, 'muteVideo', {})
  expect(await played(silent)).toMatchObject({ size: [64, 48], soundSeconds: 0 })
  expect((await played(await edited(silent, 'compressVideo', { width: 32, height: 24 }))).size).toEqual([32, 24])
})

test('a clip tells about itself, shows its pictures and gives its sound', async () => {
  const turned = await edited(clip, 'rotateVideo', { degrees: 90 })
  expect(await readMediaInfo(turned)).toMatchObject({
    container: 'MP4',
    durationSeconds: expect.closeTo(1, 1),
    video: { codec: 'h264', width: 48, height: 64 },
    audio: { codec: 'aac' },
  })
  const pictures = (await readPictures(turned, [99, 0], { width: 24 })) ?? []
  const [last, first] = await Promise.all(pictures.map((picture) => createImageBitmap(picture.bytes)))
  expect([first?.width, first?.height, last?.height]).toEqual([24, 32, 32])

  let seconds = 0
  const onPiece = ({ channels: [samples], sampleRate }: { channels: readonly Float32Array[]; sampleRate: number }) => {
    seconds += (samples?.length ?? 0) / sampleRate
  }
  expect(await readSamples(turned, onPiece)).toBe(true)
  expect(seconds).toBeCloseTo(1, 1)
})

test('what the browser gives up on, because a packet is damaged, the media core reads', async () => {
  const damaged = new Uint8Array(bytes.slice(0))
  const index = new TextDecoder('latin1').decode(damaged).indexOf('moov')
  // The last packets of sound, or nearly all pictures.
  const clipWith = (from: number, to: number) => new File([damaged.slice().fill(0xff, from, to)], 'clip.mp4')
  expect((await extractAudio(clipWith(index - 150, index - 20))).durationSeconds).toBeCloseTo(1, 0)
  expect(await decodedForm(clipWith(1055, 1600))).toBeUndefined()
  const [frame] = (await capture(clipWith(900, 1500), [0.9])).frames
  expect((await createImageBitmap(frame?.bytes ?? new Blob())).width).toBe(64)
})

test('a piece of a stream, which begins at any time of the day, is a clip like others', async () => {
  const noon = { start: -12 * 3600, end: 2 }
  const film = await remade('film.ts', noon, noon, 0, new MpegTsOutputFormat())
  const stream = await openedClip(film)
  expect((await readMediaInfo(stream)).durationSeconds).toBeCloseTo(1, 0)
  expect(await played(stream)).toMatchObject({ size: [64, 48], soundSeconds: expect.closeTo(1, 0) })

  // A later piece may lack what decoders have to know first.
  const piece = new Uint8Array(await film.arrayBuffer())
  piece[new TextDecoder('latin1').decode(piece).indexOf('\0\0\x01\x67') + 3] = 12
  await expect(openedClip(new File([piece], 'film.ts'))).rejects.toThrow('文件不完整或已损坏')
})

test('a recording that broke off is as long as what is there', async () => {
  const all = { start: 0, end: 2 }
  const recording = await remade('a.mp4', all, all, 0, new Mp4OutputFormat({ fastStart: 'fragmented' }))
  // Without its last picture and most of its sound.
  const broken = new File([recording.slice(0, 0.65 * recording.size)], 'a.mp4')
  const { durationSeconds, statedSeconds } = await readMediaInfo(broken)
  expect([durationSeconds, statedSeconds]).toEqual([expect.closeTo(0.9, 1), Number.POSITIVE_INFINITY])
  const part = await played(await edited(broken, 'trimVideo', { startSeconds: 0.2, endSeconds: 0.7 }))
  expect(part.seconds).toBeCloseTo(0.5)
})

test('of an MP3 that breaks off, is two in a row or changes its rate, the length that is there is told', async () => {
  const frame = new Uint8Array(417)
  frame.set([0xff, 0xfb, 0x90])
  // The first one speaks of 100 frames with 41,700 bytes.
  const first = frame.slice()
  first.set([...new TextEncoder().encode('Info'), 0, 0, 0, 3, 0, 0, 0, 100, 0, 0, 0xa2, 0xe4], 36)
  const sound = (frames: number) => new File([first, ...Array.from({ length: frames }, () => frame)], 'a.mp3')
  expect((await readMediaInfo(sound(100))).durationSeconds).toBeCloseTo((100 * 1152) / 44_100)
  for (const frames of [30, 200]) {
    expect((await readMediaInfo(sound(frames))).durationSeconds).toBeCloseTo((frames * 1152) / 44_100)
  }
  const smaller = new Uint8Array(208)
  smaller.set([0xff, 0xfb, 0x50])
  const tag = Uint8Array.of(...new TextEncoder().encode('ID3'), 3, 0, 0, 0, 0, 0, 0)
  for (const before of [[], [tag, tag], [tag, new Uint8Array(3000)]]) {
    const changing = new File([...before, ...Array(100).fill(frame), ...Array(100).fill(smaller)], 'a.mp3')
    expect((await readMediaInfo(changing)).durationSeconds).toBeCloseTo((200 * 1152) / 44_100)
  }
})

test.each([
  ['text', new File(['no clip at all'], 'clip.mp4'), '无法识别该文件，请选择视频或音频文件'],
  ['the beginning of a clip', new File([bytes.slice(0, 1000)], 'clip.mp4'), '文件不完整或已损坏，请重新选择'],
])('%s is refused with a sentence', async (_, file, sentence) => {
  await expect(readMediaInfo(file)).rejects.toThrow(sentence)
  await expect(edited(file, 'muteVideo', {})).rejects.toThrow(sentence)
})

test('an abort ends the work at once', async () => {
  const stop = new AbortController()
  const request = { file: clip, operation: 'convertVideo', outputFormat: 'mp4' } as const
  const work = processWithBrowserCodecs(request, { signal: stop.signal })
  stop.abort()
  await expect(work).rejects.toThrow(DOMException)
})

test.each(['I420', 'NV12', 'drawn without filters'] as const)('a picture is recoloured and marked: %s', async (way) => {
  const size = { width: 64, height: 48 }
  const sampleOfRed = () => {
    // Its brightness, then its colours: blue 102, red 240.
    const data = new Uint8Array(64 * 72)
      .fill(63, 0, 64 * 48)
      .fill(102, 64 * 48)
      .fill(240, 64 * 60)
    if (way === 'NV12') for (let at = 64 * 48; at < data.length; at++) data[at] = at % 2 ? 240 : 102
    const colorSpace = { matrix: 'bt709', primaries: 'bt709', transfer: 'bt709', fullRange: false } as const
    const format = way === 'NV12' ? 'NV12' : 'I420'
    const frame = { format, codedWidth: 64, codedHeight: 48, timestamp: 0, colorSpace } as const
    return new VideoSample(new VideoFrame(data, frame))
  }
  const { canvas, context } = canvasOf(10, 10)
  context.fillStyle = 'blue'
  context.fillRect(0, 0, 10, 10)
  const settings = { position: 'topLeft', widthRatio: 0.25, marginRatio: 0, opacity: 1 } as const
  const wanted = {
    size,
    colours: { brightness: 0.1, contrast: 1, saturation: 0 },
    mark: { ...settings, bitmap: await createImageBitmap(canvas) },
  }
  vi.spyOn(VideoSampleSink.prototype, 'getSample').mockResolvedValue(sampleOfRed())
  const track = Object.assign(Object.create(InputVideoTrack.prototype), { getFirstTimestamp: async () => 0 })
  // As in WebKit.
  if (way.startsWith('drawn')) Reflect.deleteProperty(OffscreenCanvasRenderingContext2D.prototype, 'filter')
  const make = way.startsWith('drawn') ? drawnPictures(wanted) : await planePictures(track, wanted)
  const made = await make?.(sampleOfRed())
  const shown = canvasOf(64, 48).context
  made?.draw(shown, 0, 0)
  const at = (x: number, y: number) => [...shown.getImageData(x, y, 1, 1).data].slice(0, 3)
  // Grey as light as the red was, and a little more.
  for (const part of at(50, 40)) expect(Math.abs(part - 84)).toBeLessThan(4)
  expect(at(6, 6)[2]).toBeGreaterThan(240)
  expect(at(6, 6)[0]).toBeLessThan(15)
})

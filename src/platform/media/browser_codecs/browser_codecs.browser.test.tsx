import { expect, test } from 'vitest'
import type { MediaArguments } from '@/domain/services/media/media_model'
import { canvasOf } from '@/platform/images/canvas'
import { readMediaInfo, readPictures, readSamples } from '../media_reader'
import clipAddress from '../second_with_sound.mp4?url'
import { type ClipOperation, processWithBrowserCodecs } from './process'

const bytes = await (await fetch(clipAddress)).arrayBuffer()
const clip = new File([bytes], 'clip.mp4')
const mark = await canvasOf(4, 2).canvas.convertToBlob()

async function edited(file: File, operation: ClipOperation, given: MediaArguments): Promise<File> {
  const auxiliary = new File([mark], 'mark.png')
  const request = { file, operation, outputFormat: 'mp4', arguments: given, auxiliary }
  const result = await processWithBrowserCodecs(request)
  return new File(result ? [result.bytes] : [], 'edited.mp4')
}

/** What the browser's own player finds in it. */
async function played(file: File) {
  const video = document.createElement('video')
  video.src = URL.createObjectURL(file)
  await new Promise((resolve, reject) => Object.assign(video, { onloadeddata: resolve, onerror: reject }))
  const sound = await new OfflineAudioContext(1, 1, 44_100).decodeAudioData(await file.arrayBuffer()).catch(() => null)
  return { size: [video.videoWidth, video.videoHeight], seconds: video.duration, soundSeconds: sound?.duration ?? 0 }
}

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

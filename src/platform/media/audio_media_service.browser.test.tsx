import { expect, test } from 'vitest'
import { encode } from '@/domain/services/audio/wav_codec'
import * as AudioMediaService from './audio_media_service'
import { readMediaInfo } from './media_reader'
import aviAddress from './second.avi?url'
import clipAddress from './second_with_sound.mp4?url'
import * as VideoFrameService from './video_frame_service'

const clip = new File([await (await fetch(clipAddress)).arrayBuffer()], 'clip.mp4')

/** What the browser's own player sees. */
async function played(bytes: Blob): Promise<HTMLVideoElement> {
  const video = document.createElement('video')
  video.src = URL.createObjectURL(bytes)
  await new Promise((resolve, reject) => Object.assign(video, { onloadeddata: resolve, onerror: reject }))
  return video
}

test('the core works on picked clips, again and again, and tells how far it is', async () => {
  const reports: number[] = []
  const request = { file: clip, outputFormat: 'mp4', operation: 'speedVideo' } as const
  for (const playbackRate of [0.5, 2]) {
    const { bytes } = await AudioMediaService.process(
      { ...request, arguments: { playbackRate } },
      { report: (done) => reports.push(done) },
    )
    const { videoWidth, duration } = await played(bytes)
    expect(videoWidth).toBe(64)
    expect(duration).toBeCloseTo(1 / playbackRate, 0)
    expect((await readMediaInfo(bytes)).audio).toMatchObject({ codec: 'aac' })
  }
  expect(reports.at(-1)).toBeGreaterThan(0.9)
})

test('clips that only the core reads are seen, cut and heard like others, whatever their names say', async () => {
  const file = new File([await (await fetch(aviAddress)).arrayBuffer()], 'film.MP4')
  const { metadata, frames } = await VideoFrameService.capture(file, [0.5])
  expect(metadata).toMatchObject({ width: 64, height: 48, codec: 'mpeg4', hasAudio: true })
  expect(frames[0]?.bytes.size).toBeGreaterThan(100)
  for (const operation of ['trimVideo', 'muteVideo'] as const) {
    const { bytes } = await AudioMediaService.process({ file, outputFormat: 'mp4', operation })
    expect((await played(bytes)).videoWidth).toBe(64)
  }
  const { audio, durationSeconds } = await readMediaInfo((await AudioMediaService.extractAudio(file)).bytes)
  expect([audio?.sampleRate, Math.round(durationSeconds)]).toEqual([8000, 1])

  const part = await readMediaInfo(new File([file.slice(0, 0.8 * file.size)], 'film.avi'))
  expect(part.durationSeconds).toBeLessThan(0.9)
  expect(part.statedSeconds).toBeGreaterThan(0.9)
})

test('of a voice message the length is counted, not guessed by its first moment', async () => {
  const spoken = new Uint8Array(32).fill(0x3c, 0, 1)
  const pause = new Uint8Array([0x7c])
  const message = new File(['#!AMR\n', ...Array(50).fill(spoken), ...Array(150).fill(pause)], 'voice.amr')
  expect((await readMediaInfo(message)).durationSeconds).toBeCloseTo(4, 1)
})

test('the voices in the middle of a film are heard from two loudspeakers', async () => {
  const read = (block: Float64Array) => {
    for (let at = 0; at < block.length; at++) block[at] = at % 6 === 2 ? 0.5 : 0
  }
  const { bytes } = encode({ sampleRate: 16_000, channels: 6, frames: 16_000, read })
  const wanted = { targetFormat: 'wav', sampleRate: 16_000, channels: 2, bitDepth: 16 }
  const made = await AudioMediaService.convertAudio({ file: new File([bytes], 'film.wav'), ...wanted })
  const heard = await new OfflineAudioContext(2, 1, 16_000).decodeAudioData(await made.bytes.arrayBuffer())
  expect([0, 1].map((channel) => heard.getChannelData(channel)[8000]?.toFixed(1))).toEqual(['0.4', '0.4'])
})

test('any picture can be a watermark', async () => {
  const auxiliary = new File(['<svg xmlns="http://www.w3.org/2000/svg"/>'], 'mark.svg')
  const drawn = new OffscreenCanvas(8, 8)
  drawn.getContext('2d')?.fillRect(0, 0, 8, 8)
  const webp = new File([await drawn.convertToBlob({ type: 'image/webp' })], 'mark.webp')
  const request = { file: clip, outputFormat: 'mp4', operation: 'watermarkVideo' } as const
  const { bytes } = await AudioMediaService.process({ ...request, auxiliary: webp })
  expect((await played(bytes)).videoHeight).toBe(48)
  await expect(AudioMediaService.process({ ...request, auxiliary })).rejects.toThrow('无法识别该图片格式')
})

test('an abort ends the work at once', async () => {
  const stop = new AbortController()
  const work = AudioMediaService.extractAudio(clip, { signal: stop.signal })
  stop.abort()
  await expect(work).rejects.toThrow(DOMException)
})

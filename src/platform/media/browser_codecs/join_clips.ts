import { EncodedAudioPacketSource, Mp4OutputFormat, Output, type Rotation } from 'mediabunny'
import { optionsOf } from '@/domain/services/media/media_arguments'
import type { MediaRequest } from '@/domain/services/media/media_model'
import { encodableSize, largestOf, type Size } from '@/domain/services/media/video_size'
import { BlobFile } from './blob_file'
import type { ClipPictures } from './clip_edits'
import { copyPackets } from './copy_packets'
import { drawnPictures } from './draw_pictures'
import { encodePictures, h264Source, turned } from './encode_pictures'
import { durationOf, withClip } from './open_clip'
import { planePictures } from './plane_pictures'

const frameRate = 30

/** How many seconds each clip lasts. Undefined: this browser can't decode them all. */
export async function lengthsToJoin(files: readonly File[]): Promise<number[] | undefined> {
  const lengths: number[] = []
  for (const file of files) {
    const length = await withClip(file, async ({ input }) => {
      const track = await input.getPrimaryVideoTrack()
      return track && (await track.canDecode()) ? durationOf(input) : undefined
    })
    if (!length) return undefined
    lengths.push(length)
  }
  return lengths
}

/** Joins clips into an MP4 file, whole and upright in the largest one's size, beside their sound, which is joined already. */
export async function joinClips(
  { file, additional = [], arguments: given }: MediaRequest,
  lengths: readonly number[],
  sound: Blob,
  report: (done: number) => void,
): Promise<Blob | undefined> {
  const clips = [file, ...additional].map((clip, at) => ({ clip, seconds: lengths[at] ?? 0 }))
  const whole = lengths.reduce((sum, seconds) => sum + seconds, 0)
  const sizes = [await shownSize(file), ...(await Promise.all(additional.map(shownSize)))] as const
  const fitted = { size: encodableSize(largestOf(sizes)), fit: 'contain' } as const
  const rotation = await storedRotation([file, ...additional], fitted)
  const size = (rotation ?? 0) % 180 === 0 ? fitted.size : turned(fitted.size)
  const bitrate = optionsOf(given).videoBitrate(
    Math.max(...clips.map(({ clip, seconds }) => (clip.size * 8) / seconds)),
  )
  const pictures = await h264Source(size, bitrate, frameRate)
  if (!pictures) return undefined

  const written = new BlobFile()
  const output = new Output({ format: new Mp4OutputFormat({ fastStart: false }), target: written.target })
  output.addVideoTrack(pictures, { frameRate, rotation })
  const packets = new EncodedAudioPacketSource('aac')
  output.addAudioTrack(packets)
  await output.start()

  const writePictures = async () => {
    let before = 0
    for (const { clip, seconds } of clips) {
      await withClip(clip, async ({ input }) => {
        const track = await input.getPrimaryVideoTrack()
        if (!track) return
        const inPlanes = rotation === undefined ? undefined : await planePictures(track, fitted)
        const make = inPlanes ?? drawnPictures(fitted)
        const range = { start: 0, end: seconds }
        await encodePictures(track, pictures, range, (at) => report(Math.min(1, at / whole)), make, before)
      })
      before += seconds
    }
    pictures.close()
  }
  const writeSound = () =>
    withClip(sound, async ({ input }) => {
      const track = await input.getPrimaryAudioTrack()
      if (track) await copyPackets(track, packets, { start: 0, end: whole })
    })
  // Both at once: the file holds them side by side.
  await Promise.all([writePictures(), writeSound()])
  await output.finalize()
  return written.asType('video/mp4')
}

function shownSize(file: File): Promise<Size> {
  return withClip(file, async ({ input }) => {
    const track = await input.getPrimaryVideoTrack()
    return { width: (await track?.getDisplayWidth()) ?? 0, height: (await track?.getDisplayHeight()) ?? 0 }
  })
}

/**
 * How all clips lie on their side, where their pictures can stay as they are stored. Undefined: they differ in that or in
 * how they tell colours, and have to be drawn.
 */
async function storedRotation(clips: readonly File[], fitted: ClipPictures): Promise<Rotation | undefined> {
  const forms = new Set<string>()
  let rotation: Rotation | undefined
  for (const clip of clips) {
    const isInPlanes = await withClip(clip, async ({ input }) => {
      const track = await input.getPrimaryVideoTrack()
      if (!track || !(await planePictures(track, fitted))) return false
      rotation = await track.getRotation()
      forms.add(JSON.stringify([rotation, await track.getColorSpace()]))
      return true
    })
    if (!isInPlanes) return undefined
  }
  return forms.size === 1 ? rotation : undefined
}

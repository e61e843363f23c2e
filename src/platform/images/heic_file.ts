import { type HeicPhoto, readHeicPhoto } from '@/core/pictures/heic_photo'
import type { ImageSize } from '@/core/pictures/image_size'
import { orientationAlone } from '@/core/pictures/photo_notes'
import { compiledCore } from '@/platform/media/compiled_core'
import { workerRunner } from '@/platform/workers/run_in_worker'
import { withoutNotes } from './without_notes'

/** Not the service: in a worker its module would answer in that worker's place. */
const runInCore = workerRunner(
  () => new Worker(new URL('../media/ffmpeg_worker.ts', import.meta.url), { type: 'module' }),
  true,
)

interface ReadableHeic {
  readonly jpeg: Blob
  /** The photo's own size, as stored. */
  readonly size: ImageSize
}

/** The photos of many phones as a JPEG, for browsers that don't read them. Nothing for other files. */
export async function heicAsJpeg(
  file: Blob,
  sizeFor: (photo: ImageSize) => ImageSize,
): Promise<ReadableHeic | undefined> {
  const photo = readHeicPhoto(new Uint8Array(await file.arrayBuffer()))
  if (!photo) return undefined
  const size = { width: photo.seen.width, height: photo.seen.height }
  const jpeg = (await runInCore('readHeic', [await compiledCore(), photo, sizeFor(size)])) as Uint8Array<ArrayBuffer>
  const plain = await withoutNotes(jpeg)
  const parts = new Blob([plain.subarray(0, 2), ...notesOf(photo), plain.subarray(2)])
  // Firefox doesn't recognise a picture whose first piece is so small.
  return { jpeg: new Blob([await parts.arrayBuffer()]), size }
}

function notesOf({ orientation, profile }: HeicPhoto): BlobPart[] {
  const part = (marker: number, name: string, content: Uint8Array) => {
    const length = 2 + name.length + content.length
    return [Uint8Array.of(0xff, marker, length >> 8, length & 255), name, new Uint8Array(content)]
  }
  return [
    ...part(0xe1, 'Exif\0\0', orientationAlone(orientation)),
    ...(profile && profile.length < 65_000 ? part(0xe2, 'ICC_PROFILE\0\x01\x01', profile) : []),
  ]
}

import { FormatError } from '@/core/errors'
import { readImageSize } from '@/core/pictures/image_size'
import { readJpegHeader } from '@/core/pictures/jpeg_header'
import { notesInPart } from '@/core/pictures/notes_in_part'
import { pictureKindOf } from '@/core/pictures/picture_kind'
import { withoutMetadata } from '@/core/pictures/without_metadata'
import { shortened } from '@/core/text'
import { openPicture } from './open_picture'
import { countFrames, typeOf } from './picture_type'
import { withoutNotes } from './without_notes'
import { type ImageTransformResult, writePicture } from './write_picture'

type Details = readonly (readonly [name: string, value: string])[]

/** Some programs store whole tables of numbers. */
const longestValue = 5000

/** What a photo's file says of it, beside its pixels. */
export async function exifInfo(file: Blob): Promise<Details> {
  if (file.size > 40 * 1024 * 1024) throw new FormatError('图片文件不能超过 40 MB')
  const bytes = new Uint8Array(await file.arrayBuffer())
  const size = readImageSize(bytes)
  if (!size) throw new FormatError('无法读取图片')
  const tags = await exifTags(bytes)
  return [
    ['Width', String(size.width)],
    ['Height', String(size.height)],
    ['Frames', String(await countFrames(file))],
    ['Has EXIF', tags.length > 0 ? '是' : '否'],
    ...tags,
  ]
}

async function exifTags(bytes: Uint8Array<ArrayBuffer>): Promise<Details> {
  const isBitmap = bytes[0] === 0x42 && bytes[1] === 0x4d
  if (isBitmap) return []
  const { load, errors } = await import('exifreader')
  try {
    // Some programs pack the notes of a PNG, which takes a moment to open.
    const { exif = {}, gps = {} } = await load(bytes.buffer, { expanded: true, async: true })
    // South and west are negative, as maps want them.
    const signed = { GPSLatitude: degrees(gps.Latitude), GPSLongitude: degrees(gps.Longitude) }
    return Object.entries(exif).flatMap(([name, tag]) => {
      const described = tag && 'description' in tag ? tag.description : ''
      const text = name === 'UserComment' ? commentIn(tag) : String(signed[name as keyof typeof signed] ?? described)
      const shown = text.replaceAll('\0', ' ').trim()
      // Phones without a place write 0/0. Where in the file the next notes stand tells nobody anything.
      const tells = shown && !/^NaN\b/.test(shown) && !name.endsWith('IFD Pointer')
      return tells ? [[name, shortened(shown, longestValue)] as const] : []
    })
  } catch (error) {
    if (error instanceof errors.MetadataMissingError) return []
    throw error
  }
}

/** To a tenth of a metre: "116.39150000000001" comes of the sum of degrees, minutes and seconds. */
function degrees(sum: number | undefined): number | undefined {
  return sum === undefined ? undefined : Number(sum.toFixed(6))
}

/** Behind eight bytes that name its encoding, which says nothing of the order of a character's two bytes. */
function commentIn(tag: unknown): string {
  const { value } = tag as { value?: unknown }
  if (!Array.isArray(value)) return ''
  const bytes = Uint8Array.from(value)
  const text = bytes.subarray(8)
  if (!new TextDecoder().decode(bytes).startsWith('UNICODE')) return new TextDecoder().decode(text)
  const readings = ['utf-16le', 'utf-16be'].map((order) => new TextDecoder(order).decode(text))
  const usual = (reading: string) => reading.match(/[ -~\u3000-\u30ff\u4e00-\u9fff\uff00-\uffef]/g)?.length ?? 0
  return readings.toSorted((one, other) => usual(other) - usual(one))[0] ?? ''
}

/** The same picture without anything but its pixels: no place, no time, no camera. They stay as they are stored. */
export async function clearExif(file: Blob): Promise<ImageTransformResult> {
  const bytes = new Uint8Array(await file.arrayBuffer())
  const kind = pictureKindOf(bytes)
  const size = readImageSize(bytes)
  // A photo that lies on its side would fall over without its notes.
  if (kind && size && orientationOf(bytes) === 1) return { ...size, ...kind, bytes: withoutMetadata(bytes) }
  const { bitmap, full } = await openPicture(file)
  const type = await typeOf(file)
  const written = await writePicture(bitmap, type)
  bitmap.close()
  const copy = type === 'image/jpeg' ? { ...written, bytes: await withoutNotes(written.bytes) } : written
  if (copy.width === full.width) return copy
  return { ...copy, notice: `照片 ${full.width} × ${full.height} 较大，副本为 ${copy.width} × ${copy.height}` }
}

function orientationOf(bytes: Uint8Array): number {
  const isJpeg = bytes[0] === 0xff
  const notes = isJpeg ? readJpegHeader(new DataView(bytes.buffer, bytes.byteOffset)) : notesInPart(bytes)?.notes
  return notes?.orientation ?? 1
}

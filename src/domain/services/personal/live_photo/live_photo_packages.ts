import { unzipSync } from 'fflate'
import { textAt } from '@/core/bytes'
import { FormatError } from '@/core/errors'

/** A live photo in its two parts, as some albums want it. */
export interface LivePhotoPackage {
  /** A JPEG. */
  readonly photo: Uint8Array
  /** A QuickTime movie or an MP4. */
  readonly video: Uint8Array
}

/** Takes apart a livp file: a ZIP archive with "live.jpg" and "live.mov". */
export function unpackLivp(bytes: Uint8Array): LivePhotoPackage {
  if (textAt(bytes, 0, 2) !== 'PK') throw new FormatError('实况包不是有效的 ZIP 文件')
  const { photo, video } = entriesOf(bytes)
  if (!photo) throw new FormatError('实况包里没有封面图')
  if (!video) throw new FormatError('实况包里没有动态视频')
  if (!isWholeJpeg(photo)) throw new FormatError('实况封面不是有效的 JPG')
  return { photo, video }
}

const parts = new Map([
  ['live.jpg', { name: 'photo', twice: '实况包里有重复的封面文件' }],
  ['live.mov', { name: 'video', twice: '实况包里有重复的视频文件' }],
])

function entriesOf(archive: Uint8Array): Partial<LivePhotoPackage> {
  const found = new Map<string, string>()
  try {
    const contents = unzipSync(archive, {
      filter({ name, originalSize }) {
        const path = name.replaceAll('\\', '/')
        if (path.endsWith('/')) return false
        if (path.includes('/') || path.includes('..')) throw new FormatError('实况包结构异常')
        const part = parts.get(path.toLowerCase())
        if (!part || originalSize === 0) return false
        if (found.has(part.name)) throw new FormatError(part.twice)
        found.set(part.name, name)
        return true
      },
    })
    return Object.fromEntries([...found].map(([part, name]) => [part, contents[name]]))
  } catch (error) {
    throw error instanceof FormatError ? error : new FormatError('实况包解压失败，请重新生成')
  }
}

const markerBytes = 20
const trailerBytes = 40 + markerBytes

/**
 * Takes apart a moving photo: a JPEG, an MP4, and 60 bytes that end in "LIVE_" with the number of bytes from the MP4 to the
 * first third of these.
 */
export function splitHarmonyMovingPhoto(bytes: Uint8Array): LivePhotoPackage {
  if (bytes.length <= trailerBytes + 2) throw new FormatError('动态照片文件不完整')
  const marker = textAt(bytes, bytes.length - markerBytes, markerBytes)
    .replaceAll('\0', ' ')
    .trim()
  const [, digits] = /^LIVE_(\d+)$/.exec(marker) ?? []
  if (digits === undefined) throw new FormatError('动态照片缺少 LIVE 长度标记')
  const length = Number(digits)
  if (length === 0 || !Number.isSafeInteger(length)) throw new FormatError('动态照片的长度标记无效')
  const videoStart = bytes.length - length - 40
  if (videoStart <= 0 || length <= markerBytes) throw new FormatError('动态照片的长度标记不正确')
  const photo = bytes.slice(0, videoStart)
  const video = bytes.slice(videoStart, bytes.length - trailerBytes)
  if (!isWholeJpeg(photo)) throw new FormatError('动态照片的封面不是有效的 JPG')
  if (video.length < 12 || textAt(video, 4, 4) !== 'ftyp') throw new FormatError('动态照片里没有有效的 MP4 视频')
  return { photo, video }
}

function isWholeJpeg(bytes: Uint8Array): boolean {
  return bytes.length >= 4 && textAt(bytes, 0, 2) === '\xff\xd8' && textAt(bytes, bytes.length - 2, 2) === '\xff\xd9'
}

import { type JsonObject, type JsonValue, plainText } from '@/core/json'
import { chunkCodePoints } from '@/core/text'
import { toUrl } from '@/core/uri'

/** One picture, live photo or clip of a post. */
export interface ParsedMedia {
  /** A picture that stands for it, where there is one. */
  readonly preview: string
  /** What is opened and saved: of a live photo its clip. */
  readonly address: string
  readonly label: string
  readonly isLive: boolean
  readonly isVideo: boolean
}

const videoExtensions = new Set(['mp4', 'mov', 'm4v', 'm3u8', 'webm', 'mkv', 'avi'])
const pictureExtensions = new Set(['jpg', 'jpeg', 'png', 'webp', 'gif', 'bmp', 'heic', 'heif', 'avif'])
const videoWords = /mime_type=video|video_mp4|\/video\/|douyinvod|\/playwm|\/play\//i
const pictureWords = /imageview|\/img\/|\/image\/|jpeg/i

/** The first link of a share text. It ends at a blank. */
export function linkIn(text: string): string | undefined {
  return /https?:\/\/\S+/.exec(text)?.[0]
}

function extensionOf(address: string): string {
  return /\.([a-z\d]{2,5})$/i.exec(toUrl(address)?.pathname ?? '')?.[1]?.toLowerCase() ?? ''
}

export function kindByExtension(address: string): 'video' | 'image' | undefined {
  const extension = extensionOf(address)
  if (videoExtensions.has(extension)) return 'video'
  return pictureExtensions.has(extension) ? 'image' : undefined
}

/** What lies at an address, by its extension or else by words that the big sites use. */
export function mediaKindOf(address: string): 'video' | 'image' | 'unknown' {
  const kind = kindByExtension(address)
  if (kind) return kind
  if (videoWords.test(address)) return 'video'
  return pictureWords.test(address) ? 'image' : 'unknown'
}

/** A clip in pieces, which only a player can follow. */
export function isStreamPlaylist(address: string): boolean {
  return address.toLowerCase().includes('.m3u8')
}

/** The ending of a file's name, when the address has one that suits the file. */
export function fileExtension(address: string, isVideo: boolean): string {
  const extension = extensionOf(address)
  const known = isVideo ? videoExtensions : pictureExtensions
  return known.has(extension) ? extension : isVideo ? 'mp4' : 'jpg'
}

/** What the files of a post are called, by its title. */
export function fileBase(title: string, untitled: string): string {
  const name = title
    .replace(/[\\/:*?"<>|]+/g, '-')
    .replace(/\s+/g, ' ')
    .trim()
  return chunkCodePoints(name, 40)[0] ?? untitled
}

/** An address in a list stays in its place: there the motion clips find their pictures. Empty and repeated ones are "". */
export function addressesIn<T>(list: readonly T[], read: (entry: T) => string): string[] {
  const seen = new Set<string>()
  return list.map(read).map((address) => {
    if (seen.has(address)) return ''
    seen.add(address)
    return address
  })
}

export interface Pair {
  readonly picture: string
  readonly clip: string
}

/** Each picture with its motion clip; places that hold neither are left out. */
export function pairsOf(pictures: readonly string[], clips: readonly string[]): Pair[] {
  const longer = pictures.length > clips.length ? pictures : clips
  const pairs = longer.map((_, at) => ({ picture: pictures[at] ?? '', clip: clips[at] ?? '' }))
  return pairs.filter(({ picture, clip }) => picture || clip)
}

/** All that a post holds, as its tiles show it. */
export function mediaItems(post: JsonObject): ParsedMedia[] {
  const pictures = post.get('images') ?? post.get('imageAtlas') ?? post.get('medias')
  const pairs = pairsOf(listOf(pictures), listOf(post.get('stream')))
  const cover = addressOf(post.get('cover'))
  const video = addressOf(post.get('video'))

  const items = pairs.map(({ picture, clip }, at): ParsedMedia => {
    const kind = clip ? (picture ? '动图' : '视频') : '图片'
    const address = clip || picture
    const isVideo = clip !== '' || mediaKindOf(picture) === 'video'
    return { preview: picture, address, label: `${kind} ${at + 1}`, isLive: clip !== '' && picture !== '', isVideo }
  })
  if (cover) items.unshift({ preview: cover, address: cover, label: '封面', isLive: false, isVideo: false })
  const isNew = video && !items.some(({ address }) => address === video)
  return isNew ? [...items, { preview: '', address: video, label: '视频', isLive: false, isVideo: true }] : items
}

export function titleOf(post: JsonObject): string | undefined {
  const title = post.get('title') ?? undefined
  return title === undefined ? undefined : plainText(title)
}

function listOf(value: JsonValue | undefined): string[] {
  const inside = (entry: JsonValue) => (entry instanceof Map ? (entry.get('url') ?? entry.get('src')) : entry)
  return Array.isArray(value) ? addressesIn(value, (entry) => addressOf(inside(entry))) : []
}

function addressOf(value: JsonValue | undefined): string {
  const text = typeof value === 'string' ? value.trim() : ''
  return text.startsWith('http') ? text : ''
}

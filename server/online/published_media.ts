import { pipeline } from 'node:stream'
import { setImmediate } from 'node:timers/promises'
import { createUnzip } from 'node:zlib'
import { Tokenizer, TokenizerMode } from 'parse5'
import { baseName } from '@/core/file_names'
import { readablePercent, toUrl } from '@/core/uri'
import { bodyText } from '@/platform/http/body_text'
import { giveUp } from '../answer_body'
import { openFairQueue } from '../fair_queue'
import { userAgent } from '../headers'
import { type FollowedAnswer, follow } from '../relay/follow'
import { type AddressRule, guardedAgent, isPublicAddress } from '../relay/guarded_agent'
import { failure } from '../relay/relay'
import { askOutside } from '../visitor_turns'

/** What a post shows, as the pages for share links read it. */
interface PublishedMedia {
  readonly title?: string
  readonly cover?: string
  readonly images?: readonly string[]
  readonly video?: string
}

/** Why there is nothing, with a status as code. */
interface NothingPublished {
  readonly code: number
  readonly message: string
}

/** `owner` is the visitor who asks. */
export type FindMedia = (link: string, owner: string) => Promise<PublishedMedia | NothingPublished>

const reading = openFairQueue(2)
/** A page that hears nothing for 8 seconds is a page that doesn't work. */
const patience = 7000
const maxBytes = 2 * 1024 * 1024
const partLength = 32 * 1024
/** Of a page; real ones have some dozens. */
const mostProperties = 1000
const headers = {
  accept: 'text/html,image/*,video/*;q=0.9,*/*;q=0.5',
  'accept-encoding': 'identity',
  'accept-language': 'zh-CN,zh;q=0.9',
  'user-agent': userAgent,
}

/** People copy "http://site.com/a，打开看看": a link ends where no address goes on. */
export function linkIn(text: string): string {
  return /https?:\/\/[\x21-\x7e]+/i.exec(text)?.[0] ?? text
}

/** Reads what the page at a link publishes for previews of it, or finds that the link leads to a picture or video itself. */
export function publishedMedia(isAllowed: AddressRule = isPublicAddress): FindMedia {
  const dispatcher = guardedAgent(isAllowed, {})
  const read = async (link: URL, owner: string) => {
    const answer = await follow(link.href, { dispatcher, headers, signal: AbortSignal.timeout(patience) })
    const { statusCode: status, body } = answer
    try {
      if (status < 200 || status > 299) return { code: 502, message: `网站返回 ${status}` }
      return (await mediaOf(answer, owner)) ?? { code: 404, message: '这个页面没有公开的视频或图片地址' }
    } finally {
      giveUp(body)
    }
  }
  return async (text, owner) => {
    const link = toUrl(linkIn(text))
    if (!link || !/^https?:$/.test(link.protocol)) return { code: 400, message: '仅支持 HTTP 和 HTTPS 地址' }
    try {
      return await askOutside(() => read(link, owner))
    } catch (error) {
      const [code, message] = failure(error)
      return { code, message }
    }
  }
}

async function mediaOf(answer: FollowedAnswer, owner: string): Promise<PublishedMedia | undefined> {
  const type = String(answer.headers['content-type'] ?? '')
  const path = readablePercent(new URL(answer.url).pathname)
  // Stores of files often call everything a stream of bytes.
  const isUnnamed = /^(application|binary)\/octet-stream|^$/i.test(type)
  if (/^video\//i.test(type) || (isUnnamed && /\.(mp4|mov|m4v|webm)$/i.test(path))) {
    return { title: baseName(path) || undefined, video: answer.url }
  }
  if (/^image\/(?!svg)/i.test(type) || (isUnnamed && /\.(jpe?g|png|gif|webp|avif|heic|bmp)$/i.test(path))) {
    return { title: baseName(path) || undefined, images: [answer.url] }
  }
  if (!/html/i.test(type)) return undefined
  const page = await beginningOf(answer)
  return mediaIn(await reading(() => propertiesIn(bodyText(page, type)), { owner }), answer.url)
}

/** What is meant for previews stands at the top. */
async function beginningOf({ headers, body }: FollowedAnswer): Promise<Uint8Array> {
  // Some sites pack their pages although they were asked not to.
  const isPacked = /gzip|deflate/i.test(String(headers['content-encoding']))
  const content = isPacked ? pipeline(body, createUnzip(), () => {}) : body
  const parts: Uint8Array[] = []
  let size = 0
  for await (const part of content) {
    parts.push(part)
    size += part.length
    if (size >= maxBytes) break
  }
  return Buffer.concat(parts)
}

type Property = readonly [name: string, value: string]

interface Entry {
  readonly kind: string
  address: string
  type: string
}

/** By the rules of Open Graph: one entry after another, each followed by what else is known of it. */
function mediaIn(properties: readonly Property[], base: string): PublishedMedia | undefined {
  const entries: Entry[] = []
  let title: string | undefined
  for (const [name, value] of properties) {
    if (name === 'og:title') title ??= value
    const [, kind, part = 'url'] = /^og:(image|video)(?::(url|secure_url|type))?$/.exec(name) ?? []
    if (!kind) continue
    const last = entries.findLast((entry) => entry.kind === kind)
    if (last && part === 'type') last.type = value
    else if (last && part === 'secure_url') last.address = value
    else if (part !== 'type') entries.push({ kind, address: value, type: '' })
  }

  const addresses = (wanted: string) => {
    // Some sites name the page with their player as the video.
    const files = entries.filter(({ kind, type }) => kind === wanted && !/html|flash/i.test(type))
    const found = files.map(({ address }) => (URL.canParse(address, base) ? new URL(address, base).href : ''))
    return [...new Set(found)].filter((address) => /^https?:/.test(address))
  }
  const images = addresses('image')
  const [video] = addresses('video')
  if (!video && images.length === 0) return undefined
  // A single picture beside a video is its first frame.
  return video && images.length === 1 ? { title, cover: images[0], video } : { title, images, video }
}

async function propertiesIn(html: string): Promise<readonly Property[]> {
  const found: Property[] = []
  const skip = () => {}
  // Tags alone: building the tree of a page whose tags are never closed takes minutes.
  const tokenizer = new Tokenizer(
    { sourceCodeLocationInfo: false },
    {
      onStartTag({ tagName, attrs }) {
        if (tagName === 'script' || tagName === 'style') tokenizer.state = TokenizerMode.RAWTEXT
        if (tagName !== 'meta') return
        const { property, name = '', content } = Object.fromEntries(attrs.map(({ name, value }) => [name, value]))
        if (content?.trim()) found.push([(property ?? name).toLowerCase(), content.trim()])
      },
      onEndTag: skip,
      onComment: skip,
      onDoctype: skip,
      onEof: skip,
      onCharacter: skip,
      onNullCharacter: skip,
      onWhitespaceCharacter: skip,
    },
  )
  // In parts, between which the server answers others.
  for (let at = 0; at < html.length && found.length < mostProperties; at += partLength) {
    tokenizer.write(html.slice(at, at + partLength), at + partLength >= html.length)
    await setImmediate()
  }
  return found.slice(0, mostProperties)
}

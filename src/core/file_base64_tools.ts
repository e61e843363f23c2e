import { fromBase64, toBase64 } from './bytes'
import { FormatError, readOr } from './errors'
import { pictureKindOf } from './pictures/picture_kind'
import { trim, withoutWhiteSpace } from './text'

export interface EncodedFileBase64 {
  readonly name: string
  readonly mimeType: string
  /** In bytes. */
  readonly size: number
  readonly base64: string
}

export interface DecodedFileBase64 {
  readonly bytes: Uint8Array<ArrayBuffer>
  readonly mimeType: string
  /** Without the dot. */
  readonly extension: string
}

const largestFile = 20 * 1024 * 1024
const longestText = 27_962_032

/** By the file name's ending. The first ending of a type is the one that its files get. */
const mimeTypes = new Map([
  ['txt', 'text/plain'],
  ['json', 'application/json'],
  ['html', 'text/html'],
  ['css', 'text/css'],
  ['js', 'text/javascript'],
  ['png', 'image/png'],
  ['jpg', 'image/jpeg'],
  ['jpeg', 'image/jpeg'],
  ['gif', 'image/gif'],
  ['webp', 'image/webp'],
  ['svg', 'image/svg+xml'],
  ['pdf', 'application/pdf'],
  ['zip', 'application/zip'],
  ['mp3', 'audio/mpeg'],
  ['mp4', 'video/mp4'],
])
export const unknownType = 'application/octet-stream'

/** To be asked before the file is read. */
export function requireSize(size: number): void {
  if (size === 0) throw new FormatError('文件内容为空')
  if (size > largestFile) throw new FormatError('文件不能超过 20 MB')
}

export function encode(name: string, bytes: Uint8Array): EncodedFileBase64 {
  requireSize(bytes.length)
  const extension = name.toLowerCase().split('.').at(-1) ?? ''
  return { name, mimeType: mimeTypes.get(extension) ?? unknownType, size: bytes.length, base64: toBase64(bytes) }
}

export function dataUri({ mimeType, base64 }: EncodedFileBase64): string {
  return `data:${mimeType};base64,${base64}`
}

/**
 * Base64 as people find it: in a data URI of a page, a style sheet or JSON, between quotation marks, in lines, URL-safe,
 * escaped, or without its "=".
 */
export function decode(text: string): DecodedFileBase64 {
  if (trim(text) === '') throw new FormatError('请输入 Base64 内容')
  const [, type, content] = /data:([^:;,\s"'()]+)?(?:;[^:,\s"'()]*)?;base64,([^"'()<>]*)/i.exec(text) ?? []
  const digits = withoutWhiteSpace(content ?? text.replace(/^\s*["'`]|["'`][,;\s]*$/g, ''))
  const tooLarge = '还原后的文件不能超过 20 MB'
  if (digits.length > longestText) throw new FormatError(tooLarge)
  const unescaped = digits.replace(/%([0-9a-f]{2})/gi, (_, code: string) =>
    String.fromCharCode(Number.parseInt(code, 16)),
  )
  const filled = unescaped.padEnd(4 * Math.ceil(unescaped.length / 4), '=')
  const bytes = readOr('Base64 格式无效，请检查内容是否完整', () => fromBase64(filled))
  if (bytes.length === 0) throw new FormatError('Base64 内容为空')
  if (bytes.length > largestFile) throw new FormatError(tooLarge)
  const mimeType = type?.toLowerCase() ?? pictureKindOf(bytes)?.mimeType ?? unknownType
  const [extension = 'bin'] = [...mimeTypes].find(([, known]) => known === mimeType) ?? []
  return { bytes, mimeType, extension }
}

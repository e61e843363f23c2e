import { FormatError } from '@/core/errors'

export interface FileSignatureInfo {
  readonly extension: string
  readonly mime: string
  readonly description: string
}

type Kind = readonly [start: string, extension: string, mime: string, description: string]

/** By the first bytes, each one a character; "." stands for any. The first that fits counts. */
const kinds: readonly Kind[] = [
  ['\x89PNG', 'png', 'image/png', 'PNG 图片'],
  ['\xff\xd8\xff', 'jpg', 'image/jpeg', 'JPEG 图片'],
  ['GIF8', 'gif', 'image/gif', 'GIF 图片'],
  ['PK\x03\x04', 'zip', 'application/zip', 'ZIP 或基于 ZIP 的办公文档'],
  ['%PDF', 'pdf', 'application/pdf', 'PDF 文档'],
  ['RIFF....WEBP', 'webp', 'image/webp', 'WebP 图片'],
  ['ID3', 'mp3', 'audio/mpeg', 'MP3 音频'],
  ['\xff\xfb', 'mp3', 'audio/mpeg', 'MP3 音频'],
  ['\x1f\x8b', 'gz', 'application/gzip', 'GZip 压缩文件'],
]

/** What a file is by its content, whatever its name says. */
export async function identify(file: Blob): Promise<FileSignatureInfo> {
  if (file.size < 4) throw new FormatError('文件内容过短，无法识别')
  const head = new Uint8Array(await file.slice(0, 12).arrayBuffer())
  const fits = ([start]: Kind) =>
    Array.from(start).every((character, at) => character === '.' || character.charCodeAt(0) === head[at])
  const [, extension, mime, description] =
    kinds.find(fits) ??
    ((await isIn('utf-8', file))
      ? ['', 'txt', 'text/plain;charset=utf-8', 'UTF-8 文本']
      : ['', 'bin', 'application/octet-stream', '未知二进制文件'])
  return { extension, mime, description }
}

/** Which code a text file is written in, as far as its bytes tell. */
export async function detectEncoding(file: Blob): Promise<string> {
  const [first, second, third] = new Uint8Array(await file.slice(0, 3).arrayBuffer())
  if (first === 0xef && second === 0xbb && third === 0xbf) return 'UTF-8 BOM'
  if (first === 0xff && second === 0xfe) return 'UTF-16 LE'
  if (first === 0xfe && second === 0xff) return 'UTF-16 BE'
  if (await isIn('utf-8', file)) return (await isAscii(file)) ? 'ASCII / UTF-8' : 'UTF-8'
  return (await isIn('gb18030', file)) ? 'GBK / GB18030（推测）' : '未知二进制编码'
}

const pieceSize = 1024 * 1024

async function* piecesOf(file: Blob): AsyncGenerator<Uint8Array> {
  for (let at = 0; at < file.size; at += pieceSize) {
    yield new Uint8Array(await file.slice(at, at + pieceSize).arrayBuffer())
  }
}

/** Whether the whole file reads as a text in this code. */
async function isIn(encoding: 'utf-8' | 'gb18030', file: Blob): Promise<boolean> {
  const decoder = new TextDecoder(encoding, { fatal: true })
  try {
    for await (const piece of piecesOf(file)) if (decoder.decode(piece, { stream: true }).includes('\0')) return false
    decoder.decode()
    return true
  } catch (error) {
    if (error instanceof TypeError) return false
    throw error
  }
}

async function isAscii(file: Blob): Promise<boolean> {
  for await (const piece of piecesOf(file)) if (piece.some((byte) => byte >= 0x80)) return false
  return true
}

import { FormatError } from '../errors'
import { likelyEncodings, type TextEncoding } from '../text_encoding'
import { archives, type Kind, namedArchives, olderOffice, signatures, textStarts } from './file_signatures'
import { inspectZip } from './zip_directory'

export interface FileSignatureInfo {
  readonly extension: string
  readonly mime: string
  readonly description: string
}

/** An image of a disc says only behind its first 32 KB what it is. */
const headLength = 32_774

/** What a file is by its content, whatever its name says. */
export async function identify(file: Blob): Promise<FileSignatureInfo> {
  if (file.size < 4) throw new FormatError('文件内容过短，无法识别')
  const head = await charactersIn(file.slice(0, headLength))
  const [extension, mime, description] = await kindOf(file, head)
  return { extension, mime, description }
}

async function kindOf(file: Blob, head: string): Promise<Kind> {
  if (head.startsWith('PK\x03\x04') || head.startsWith('PK\x05\x06')) return archiveKind(file, head)
  if (head.startsWith('\xd0\xcf\x11\xe0')) return olderOfficeKind(file)
  return firstFitting(signatures, head) ?? textKind(file, head)
}

function firstFitting(rows: readonly (readonly [RegExp, ...Kind])[], text: string): Kind | undefined {
  const [, ...kind] = rows.find(([pattern]) => pattern.test(text)) ?? []
  return kind.length > 0 ? (kind as Kind) : undefined
}

/** Each byte as one character. */
async function charactersIn(file: Blob): Promise<string> {
  const bytes = new Uint8Array(await file.arrayBuffer())
  return Array.from(bytes, (byte) => String.fromCharCode(byte)).join('')
}

async function archiveKind(file: Blob, head: string): Promise<Kind> {
  const named = namedArchives.find(([, mime]) => head.startsWith(`mimetype${mime}`, 30))
  if (named) return named
  const entries = await inspectZip(file).catch(() => [])
  const paths = entries.map(({ path }) => path.replaceAll('\\', '/'))
  const [, ...kind] = archives.find(([entry]) => paths.some((path) => entry.test(path))) ?? []
  return kind.length > 0 ? (kind as Kind) : ['zip', 'application/zip', 'ZIP 压缩文件']
}

/** Such a file is a small disk; its list of contents says what is in it. */
async function olderOfficeKind(file: Blob): Promise<Kind> {
  const header = new DataView(await file.slice(0, 52).arrayBuffer())
  const list = (header.getUint32(48, true) + 1) * 2 ** header.getUint16(30, true)
  const names = new TextDecoder('utf-16le').decode(await file.slice(list, list + 4096).arrayBuffer())
  const streams = names.match(/.{1,64}/gs)?.map((entry) => entry.slice(0, entry.indexOf('\0')))
  const [, ...kind] = olderOffice.find(([stream]) => streams?.includes(stream)) ?? []
  return kind.length > 0 ? (kind as Kind) : ['doc', 'application/x-ole-storage', '旧版 Office 文档']
}

async function textKind(file: Blob, head: string): Promise<Kind> {
  const [, code] = /^(?:ASCII \/ )?([\w-]+)/.exec(await detectEncoding(file)) ?? []
  if (!code) return ['bin', 'application/octet-stream', '未知二进制文件']
  const text = head.replace(/^\xef\xbb\xbf/, '').trimStart()
  return firstFitting(textStarts, text) ?? ['txt', `text/plain;charset=${code.toLowerCase()}`, `${code} 文本`]
}

const unknown = '未知二进制编码'

const names: Readonly<Record<TextEncoding, string>> = {
  'utf-8': 'UTF-8',
  gb18030: 'GBK / GB18030',
  big5: 'Big5',
  shift_jis: 'Shift-JIS',
  'euc-jp': 'EUC-JP',
  'euc-kr': 'EUC-KR',
  'utf-16le': 'UTF-16 LE',
  'utf-16be': 'UTF-16 BE',
  'windows-1252': 'Windows-1252',
}

/** Which code a text file is written in, as far as its bytes tell. */
export async function detectEncoding(file: Blob): Promise<string> {
  const [first, second, third] = new Uint8Array(await file.slice(0, 3).arrayBuffer())
  if (first === 0xef && second === 0xbb && third === 0xbf) return 'UTF-8 BOM'
  if (first === 0xff && second === 0xfe) return 'UTF-16 LE'
  if (first === 0xfe && second === 0xff) return 'UTF-16 BE'
  const foreign = await foreignPart(file)
  if (await isIn('utf-8', file)) return foreign ? 'UTF-8' : 'ASCII / UTF-8'
  // An English text in UTF-16 has none.
  const part = foreign ?? new Uint8Array(await file.slice(0, headLength).arrayBuffer())
  for (const encoding of likelyEncodings(part)) {
    if (await isIn(encoding, file)) return `${names[encoding]}（推测）`
  }
  return unknown
}

const pieceSize = 1024 * 1024

async function* piecesOf(file: Blob): AsyncGenerator<Uint8Array> {
  for (let at = 0; at < file.size; at += pieceSize) {
    yield new Uint8Array(await file.slice(at, at + pieceSize).arrayBuffer())
  }
}

/** Whether the whole file reads as a text in this code. */
async function isIn(encoding: string, file: Blob): Promise<boolean> {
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

/** The first part with other characters than those of ASCII. */
async function foreignPart(file: Blob): Promise<Uint8Array | undefined> {
  for await (const piece of piecesOf(file)) if (piece.some((byte) => byte >= 0x80)) return piece
  return undefined
}

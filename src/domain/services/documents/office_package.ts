import { strToU8, unzipSync, zipSync } from 'fflate'
import { markedEncoding } from '@/core/bytes'
import { FormatError } from '@/core/errors'
import { trimStart } from '@/core/text'
import { xmlParser } from '@/core/xml'

/** Word and Excel files are ZIP archives of XML texts. */
export type OfficeParts = Readonly<Record<string, Uint8Array | undefined>>

/** Files with a password and those of the programs before 2007 begin so. */
const olderPackage = [0xd0, 0xcf, 0x11, 0xe0]
const archive = [0x50, 0x4b]
const largestParts = 200 * 1024 * 1024

/**
 * Only the wanted parts are unpacked, and none of a file that would fill the phone's memory. Office knows them in any
 * case, and with the backslashes that some programs write.
 */
export function readPackage(bytes: Uint8Array, wanted: readonly string[], unreadable: string): OfficeParts {
  if (olderPackage.every((byte, at) => byte === bytes[at])) {
    throw new FormatError(`${unreadable}：文件有密码保护或是旧版格式，请用 Office 或 WPS 去掉密码，另存为新版格式`)
  }
  // Many systems export a web page or a text under the name of a workbook.
  if (!archive.every((byte, at) => byte === bytes[at])) {
    throw new FormatError(`${unreadable}：内容不是新版 Office 格式，请用 Office 或 WPS 打开，另存为新版格式`)
  }
  const names = new Map(wanted.map((name) => [name.toLowerCase(), name]))
  const wantedName = (stored: string) => names.get(stored.replaceAll('\\', '/').toLowerCase())
  let declared = 0
  const filter = ({ name, originalSize }: { name: string; originalSize: number }) => {
    if (wantedName(name) === undefined) return false
    declared += originalSize
    if (declared > largestParts) throw new FormatError(unreadable)
    return true
  }
  try {
    return Object.fromEntries(
      Object.entries(unzipSync(bytes, { filter })).map(([stored, part]) => [wantedName(stored), part]),
    )
  } catch {
    throw new FormatError(unreadable)
  }
}

export type Attributes = Readonly<Record<string, string>>

interface Reader {
  /** Names come without their prefixes, attributes with theirs. */
  readonly open: (name: string, attributes: Attributes) => void
  readonly close?: (name: string) => void
  readonly text?: (text: string) => void
}

/** Tells of one element after the other: the text or the tree of a whole part would not fit into a phone. */
export function readElements(part: Uint8Array, damaged: string, { open, close, text }: Reader): void {
  const parser = xmlParser()
  const localName = (name: string) => name.slice(name.indexOf(':', 1) + 1)
  parser.on('opentag', ({ name, attributes }) => open(localName(name), attributes))
  if (close) parser.on('closetag', ({ name }) => close(localName(name)))
  if (text) {
    parser.on('text', text)
    parser.on('cdata', text)
  }
  try {
    const decoder = new TextDecoder(markedEncoding(part) ?? 'utf-8', { fatal: true })
    for (let at = 0; at < part.length; at += 65_536) {
      const text = decoder.decode(part.subarray(at, at + 65_536), { stream: true })
      parser.write(at === 0 ? trimStart(text) : text)
    }
    parser.write(decoder.decode()).close()
  } catch (error) {
    // What the reader itself refuses has its own reason.
    throw error instanceof FormatError ? error : new FormatError(damaged)
  }
}

export function writePackage(parts: Readonly<Record<string, string>>): Uint8Array<ArrayBuffer> {
  const files = Object.entries(parts).map(([name, text]) => [name, strToU8(text)] as const)
  return zipSync(Object.fromEntries(files), { level: 3 }) as Uint8Array<ArrayBuffer>
}

const references: Readonly<Record<string, string>> = {
  '&': '&amp;',
  '<': '&lt;',
  '>': '&gt;',
  '"': '&quot;',
  '\r': '&#13;',
}

/** For texts and attributes. What XML forbids even as a reference is left out. */
export function escapeXml(text: string): string {
  // biome-ignore lint/suspicious/noControlCharactersInRegex: they are what is looked for
  if (!/[&<>"\x00-\x1f\ufffe\uffff]/.test(text)) return text
  return (
    text
      // biome-ignore lint/suspicious/noControlCharactersInRegex: the same
      .replace(/[\x00-\x08\x0b\x0c\x0e-\x1f\ufffe\uffff]/g, '')
      .replace(/[&<>"\r]/g, (character) => references[character] ?? '')
  )
}

export const declaration = '<?xml version="1.0" encoding="UTF-8" standalone="yes"?>'

const openPackaging = 'http://schemas.openxmlformats.org/package/2006'
export const officeRelationships = 'http://schemas.openxmlformats.org/officeDocument/2006/relationships'

/** The list of what each part is. */
export function contentTypes(parts: Readonly<Record<string, string>>): string {
  const overrides = Object.entries(parts).map(([name, type]) => {
    return `<Override PartName="/${name}" ContentType="application/vnd.openxmlformats-officedocument.${type}+xml"/>`
  })
  return `${declaration}<Types xmlns="${openPackaging}/content-types"><Default Extension="rels" ContentType="application/vnd.openxmlformats-package.relationships+xml"/><Default Extension="xml" ContentType="application/xml"/>${overrides.join('')}</Types>`
}

export interface Relationship {
  readonly id: string
  /** Such as "styles" or "hyperlink". */
  readonly type: string
  readonly target: string
  readonly isExternal?: boolean
}

export function relationships(all: readonly Relationship[]): string {
  const written = all.map(({ id, type, target, isExternal }) => {
    const mode = isExternal ? ' TargetMode="External"' : ''
    return `<Relationship Id="${id}" Type="${officeRelationships}/${type}" Target="${escapeXml(target)}"${mode}/>`
  })
  return `${declaration}<Relationships xmlns="${openPackaging}/relationships">${written.join('')}</Relationships>`
}

import { decodeText, decodeUtf8, encodeUtf8, fromBase64, toBase64 } from '@/core/bytes'
import { FormatError, readOr } from '@/core/errors'
import { narrow } from '@/core/number_text'
import { wellFormed, withoutQuotes, withoutWhiteSpace } from '@/core/text'
import { percentDecode } from '@/core/uri'

export function encodeBase64(text: string): string {
  return toBase64(encodeUtf8(text))
}

/**
 * As mails, pages and programs write it: in lines, between quotation marks, without its "=", or with signs that came through
 * an address as "%3D" and the like.
 */
export function decodeBase64(text: string): string {
  // The source of a mail has its subject and names in such pieces.
  if (mailWord.test(text)) return text.replace(mailWords, (_, piece) => decodeBase64(piece))
  const digits = withoutQuotes(withoutWhiteSpace(text))
    .replace(/^data:[^,]*;base64,/i, '')
    .replace(/%(?:2b|2f|3d)/gi, percentDecode)
    .replace(/={1,2}$/, '')
  const whole = digits.padEnd(Math.ceil(digits.length / 4) * 4, '=')
  const bytes = readOr('请输入有效的 Base64 文本', () => fromBase64(whole))
  return readOr('解码后不是文本，可能是图片或文件，请用“文件 Base64 互转”', () => decodeText(bytes))
}

const mailWord = /=\?[\w-]+\?b\?([^?]*)\?=/i
/** The line breaks between two of them mean nothing. */
const mailWords = new RegExp(`${mailWord.source}(?:\\s+(?==\\?))?`, 'gi')

/** A whole address keeps the signs that separate its parts. */
export function encodeUrl(text: string, keepStructure: boolean): string {
  const encode = keepStructure ? encodeURI : encodeURIComponent
  return encode(wellFormed(text))
}

/** Address bars show some letters as they are beside escaped ones. */
export function decodeUrl(text: string): string {
  return readOr('输入包含不完整或无效的百分号编码', () => text.replace(/[\0-\x7f]+/g, percentDecode))
}

/** "你A" → "\u4f60\u0041" */
export function encodeUnicodeEscapes(text: string): string {
  const escapes = new Uint8Array(6 * text.length)
  for (let at = 0; at < text.length; at++) {
    const unit = text.charCodeAt(at)
    escapes.set(backslashU, 6 * at)
    for (let digit = 0; digit < 4; digit++)
      escapes[6 * at + 2 + digit] = hexDigits[(unit >> (12 - 4 * digit)) & 15] ?? 0
  }
  return decodeUtf8(escapes)
}

const backslashU = encodeUtf8('\\u')
const hexDigits = encodeUtf8('0123456789abcdef')

/**
 * What is no escape stays as it is. Older pages write "%u4f60", JavaScript also "\\u{1f600}", Python and C "\\U0001f600",
 * HTML "&#x4f60;" and "&#20320;", and tables "U+4F60". In logs the "\\" is often doubled.
 */
export function decodeUnicodeEscapes(typed: string): string {
  const text = typed
    .replace(/%(?=u[\da-f]{4})/gi, '\\')
    .replace(/(?<!\\)\\{2,}(?=u[\da-fA-F]{4})/g, '\\')
    .replace(/\\U([\da-fA-F]{8})/g, '\\u{$1}')
    .replace(/\bU\+([\da-f]{4,6})\b|&#x([\da-f]{1,6});/gi, '\\u{$1$2}')
    .replace(/&#(\d{1,7});/g, (_, code) => `\\u{${Number(code).toString(16)}}`)
    .replace(/\\u\{0*([\da-f]{1,5}|10[\da-f]{4})\}/gi, (_, code) =>
      encodeUnicodeEscapes(String.fromCodePoint(Number.parseInt(code, 16))),
    )
  const sequences = /(?:\\u[0-9a-fA-F]{4}){1,1000}/g
  if (text.search(sequences) < 0) throw new FormatError('未找到有效的 \\uXXXX 转义序列')
  return text.replace(sequences, (found) => {
    const units = found.split('\\u').slice(1)
    return String.fromCharCode(...units.map((digits) => Number.parseInt(digits, 16)))
  })
}

const radixes: Readonly<Record<number, { label: string; prefix: string; digits: RegExp }>> = {
  2: { label: '二进制', prefix: '0b', digits: /^[01]+$/ },
  8: { label: '八进制', prefix: '0o', digits: /^[0-7]+$/ },
  10: { label: '十进制', prefix: '', digits: /^[0-9]+$/ },
  16: { label: '十六进制', prefix: '0x', digits: /^[0-9a-f]+$/i },
}

export function radixLabel(radix: number): string {
  return radixes[radix]?.label ?? `${radix} 进制`
}

/** Whole numbers of any length; their digits may be grouped by commas, "_" and blanks. */
export function convertRadix(text: string, from: number, to: number, upperCase: boolean): string {
  const source = radixes[from]
  if (!source || !radixes[to]) throw new FormatError('仅支持二、八、十、十六进制')
  const number = withoutWhiteSpace(narrow(text)).replace(/[,_]/g, '').replace(/^[−–]/, '-')
  if (number === '') throw new FormatError('请输入要转换的数值')
  const [, sign = '', digits = ''] = /^([+-]?)(.*)$/.exec(number) ?? []
  const bare = source.prefix && digits.toLowerCase().startsWith(source.prefix) ? digits.slice(2) : digits
  if (!source.digits.test(bare)) throw new FormatError(`输入不是有效的 ${source.label}数值`)
  const size = BigInt(source.prefix + bare)
  const converted = (sign === '-' ? -size : size).toString(to)
  return upperCase ? converted.toUpperCase() : converted
}

import { FormatError } from '@/core/errors'
import { writeJson } from '@/core/json'
import { trim, withoutUnseen } from '@/core/text'
import { percentDecode } from '@/core/uri'

export interface CookieEntry {
  readonly name: string
  readonly value: string
}

/** What stands behind a name, made of the values of all its cookies. */
const policies = {
  lastWins: (values: string[]) => values.at(-1) ?? '',
  firstWins: ([first = '']: string[]) => first,
  collectValues: (values: string[]) => values,
}
export type CookieDuplicatePolicy = keyof typeof policies

interface CookieJsonOptions {
  readonly policy: CookieDuplicatePolicy
  readonly decode: boolean
  readonly pretty: boolean
}

export interface CookieJsonResult {
  /** In their order, repeated names too. */
  readonly entries: readonly CookieEntry[]
  readonly json: string
}

export function cookieToJson(text: string, { policy, decode, pretty }: CookieJsonOptions): CookieJsonResult {
  const entries = parseCookies(text, decode)
  const values = new Map<string, string[]>()
  for (const { name, value } of entries) {
    const earlier = values.get(name)
    if (earlier) earlier.push(value)
    else values.set(name, [value])
  }
  const object = new Map(Array.from(values, ([name, all]) => [name, policies[policy](all)]))
  return { entries, json: writeJson(object, pretty ? 2 : 0) }
}

/** A line of a cookie file, as programs that download export them. */
const savedCookie = /^[^\t\n]+\t(?:TRUE|FALSE)\t[^\t\n]*\t(?:TRUE|FALSE)\t[\d.]+\t([^\t\r\n]*)\t([^\t\r\n]*)/gim

/** A row of the table in which browsers show a site's cookies. */
const copiedCookie = /^([^\s=;]+)\t([^\t\r\n]*)\t.*/gm

/** Reads what a browser sends in its Cookie header, with or without the header's name, cookie files, and what is copied from a browser's table. */
function parseCookies(text: string, decode: boolean): CookieEntry[] {
  // Phones put signs in between that nobody sees, or that look alike.
  const visible = trim(withoutUnseen(text).replace(/；(?=\s*[\w.-]+=|\s*$)/g, ';'))
  // Consoles show the whole text between quotation marks.
  const typed = visible.replace(/^(['"])(.*)\1$/s, '$2')
  if (typed === '') throw new FormatError('请输入 Cookie 内容')
  const files = [...typed.matchAll(savedCookie)]
  const saved = files.length > 0 ? files : [...typed.matchAll(copiedCookie)]
  if (saved.length > 0) return saved.map(([, name, value], at) => parsePair(`${name}=${value}`, at + 1, decode))
  // Of what a site sets, the attributes behind the first pair are no cookies.
  const sent = typed.replace(/^set-cookie\s*[:：]([^;\r\n]*).*/gim, '$1;')
  const header = trim(sent.replace(/^cookie[:：]/i, ''))
  if (header === '') throw new FormatError('Cookie 请求头中没有键值')
  const entries = splitSegments(header).flatMap((segment, index) => {
    const pair = trim(segment)
    return pair === '' ? [] : [parsePair(pair, index + 1, decode)]
  })
  if (entries.length === 0) throw new FormatError('没有找到有效 Cookie 键值')
  return entries
}

/** At the semicolons and line breaks outside quotation marks. */
function splitSegments(header: string): string[] {
  const segments: string[] = []
  let start = 0
  for (const { 0: found, 1: end, index } of header.matchAll(/[;\n]|"[^"\\]*(?:\\.[^"\\]*)*("?)/gs)) {
    if (end === '') throw new FormatError('Cookie 值中的引号没有闭合')
    if (found.startsWith('"')) continue
    segments.push(header.slice(start, index))
    start = index + 1
  }
  return [...segments, header.slice(start)]
}

function parsePair(pair: string, number: number, decode: boolean): CookieEntry {
  const equals = pair.indexOf('=')
  if (equals <= 0) throw new FormatError(`第 ${number} 项缺少“名称=值”结构`)
  const name = trim(pair.slice(0, equals))
  if (!/^[\w!#$%&'*+.^`|~-]+$/.test(name)) {
    throw new FormatError(`第 ${number} 项的 Cookie 名称“${name.slice(0, 60)}”无效`)
  }
  const value = unquote(trim(pair.slice(equals + 1)), number)
  if (!decode) return { name, value }
  try {
    return { name, value: percentDecode(value) }
  } catch {
    throw new FormatError(`第 ${number} 项包含无效的 URL 编码`)
  }
}

function unquote(value: string, number: number): string {
  if (!value.startsWith('"')) return value
  if (value.length < 2 || !value.endsWith('"')) throw new FormatError(`第 ${number} 项的引号值没有闭合`)
  return value.slice(1, -1).replace(/\\(["\\])/g, '$1')
}

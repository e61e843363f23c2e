import { decodeText, encodeUtf8 } from './bytes'
import { FormatError } from './errors'

/**
 * An address by the rules of RFC 3986. The browser's `URL` repairs what must be refused ("https:/host", "http:host")
 * and knows hosts only for its own schemes.
 */
export interface Uri {
  /** In lower case; empty in a relative reference. */
  readonly scheme: string
  /** Undefined when there is no "//" part, as in "mailto:"; its host may still be empty, as in "file:///". */
  readonly authority?: { readonly userInfo: string; readonly host: string; readonly port: number | undefined }
  readonly path: string
  readonly query?: string
  readonly fragment?: string
}

const parts = /^(?:([^:/?#]*):)?(?:\/\/([^/?#]*))?([^?#]*)(?:\?([^#]*))?(?:#(.*))?$/s
const authorityParts = /^(?:([^@]*)@)?(\[[0-9a-f:.]+\]|[^:@[\]]*)(?::(\d*))?$/i
const defaultPorts: Readonly<Record<string, number>> = { http: 80, https: 443 }

/**
 * Undefined when the text is no address. Characters that a path, query or fragment may not hold are escaped, Chinese
 * included; a host keeps them, in lower case. A port that the scheme has anyway is left out.
 */
export function parseUri(text: string): Uri | undefined {
  const [, scheme, authorityText, path = '', query, fragment] = parts.exec(text) ?? []
  if (scheme !== undefined && !/^[a-z][a-z0-9+.-]*$/i.test(scheme)) return undefined
  const authority = authorityText === undefined ? undefined : parseAuthority(authorityText, scheme?.toLowerCase())
  if (authorityText !== undefined && !authority) return undefined
  const escaped = escapeStray(path)
  return {
    scheme: scheme?.toLowerCase() ?? '',
    ...(authority && { authority }),
    path: scheme === undefined ? escaped : removeDotSegments(escaped),
    ...(query !== undefined && { query: escapeStray(query) }),
    ...(fragment !== undefined && { fragment: escapeStray(fragment) }),
  }
}

function parseAuthority(text: string, scheme = ''): Uri['authority'] {
  const [found, userInfo = '', host = '', portText] = authorityParts.exec(text) ?? []
  const port = portText ? Number(portText) : undefined
  // A blank, a backslash or a quote here would name another host to the next reader.
  if (found === undefined || (port ?? 0) > 65535 || /[\0-\x20"<>\\^`{|}\x7f]|%(?![0-9a-f]{2})/i.test(text))
    return undefined
  return { userInfo, host: host.toLowerCase(), port: port === defaultPorts[scheme] ? undefined : port }
}

export function uriText({ scheme, authority, path, query, fragment }: Uri): string {
  const user = authority?.userInfo ? `${authority.userInfo}@` : ''
  const port = authority?.port === undefined ? '' : `:${authority.port}`
  return [
    scheme && `${scheme}:`,
    authority && `//${user}${authority.host}${port}`,
    path,
    query !== undefined && `?${query}`,
    fragment !== undefined && `#${fragment}`,
  ]
    .filter(Boolean)
    .join('')
}

/**
 * "%E4%BD%A0" → "你", and also "%u4f60" and "%C4%E3", as scripts of older pages and older Chinese sites write it. Refuses raw
 * characters above U+007F, broken escapes and bytes that are no text.
 */
export function percentDecode(text: string): string {
  const isAscii = /^[\0-\x7f]*$/.test(text)
  if (isAscii && /%u[\da-f]{4}/i.test(text)) return unescape(text)
  if (!isAscii || /%(?![\da-f]{2})/i.test(text)) throw new FormatError('百分号编码无效')
  try {
    return decodeURIComponent(text)
  } catch {
    return decodeText(Uint8Array.from(unescape(text), (byte) => byte.charCodeAt(0)))
  }
}

/** What can't be read stays as it is. */
export function readablePercent(text: string): string {
  try {
    return percentDecode(text)
  } catch {
    return text
  }
}

/** Names and values in order, decoded as forms write them ("+" is a blank); empty pieces are skipped. */
export function queryParameters(query: string): [name: string, value: string][] {
  const decode = (text: string) => percentDecode(text.replaceAll('+', ' '))
  return query
    .split('&')
    .filter((piece) => piece !== '')
    .map((piece) => {
      const equals = piece.indexOf('=')
      return equals < 0 ? [decode(piece), ''] : [decode(piece.slice(0, equals)), decode(piece.slice(equals + 1))]
    })
}

/** Escapes what may not stand in a path, query or fragment, a "%" that starts no escape too. */
export function escapeStray(text: string): string {
  return text.replace(/%(?![0-9a-f]{2})|[^\w%!$&'()*+,\-./:;=?@~]+/gi, (stray) =>
    Array.from(encodeUtf8(stray), (byte) => `%${byte.toString(16).toUpperCase().padStart(2, '0')}`).join(''),
  )
}

/** Names and values as our services want them: with "*" escaped and "~" as it is, unlike `URLSearchParams`. */
export function queryText(values: Readonly<Record<string, string>>): string {
  return String(new URLSearchParams(values)).replaceAll('*', '%2A').replaceAll('%7E', '~')
}

/** RFC 3986, section 5.2.4. */
function removeDotSegments(path: string): string {
  const kept: string[] = []
  const segments = path.split('/')
  for (const [at, segment] of segments.entries()) {
    const isLast = at === segments.length - 1
    if (segment === '..' && kept.length > 1) kept.pop()
    if (segment !== '.' && segment !== '..') kept.push(segment)
    else if (isLast) kept.push('')
  }
  return kept.join('/')
}

/** The address as the browser reads it. `URL.canParse` and `URL.parse` are newer than some phones. */
export function toUrl(text: string | URL): URL | undefined {
  try {
    return new URL(text)
  } catch {
    return undefined
  }
}

/** As in "https://… 提取码：x8y9" and "https://…/作业.docx 请下载"; in "https://…/我的 作业.docx" the name goes on. */
const wordsBehind =
  /^(\w+:\/\/.*?)(?:\s+[（(【]?(?=\p{Script=Han})(?!.{0,200}\.[a-z\d]{2,4}(?:\s|$))|[，,；;（(]?(?:提取码|密码)[：:]).*$/iu

/** A line that begins with a link, as people copy it. */
export function withoutWordsBehind(line: string): string {
  return line.replace(wordsBehind, '$1')
}

import { FormatError } from '@/core/errors'
import { trim } from '@/core/text'
import { parseUri, type Uri, withoutWordsBehind } from '@/core/uri'

const mostLinks = 500

/** As in "1. https://…" and "官网：https://…"; not in "www.a.example?to=https://…". */
const wordsBefore = /^(?!https?:).*?[\s：:、)）】」>](?=https?:\/\/)/i

/** Before another link of the same line, as cells of a sheet and chats have them. */
const betweenLinks = /(?<![\s：:、,，;；])[\s：:、,，;；]+(?=https?:\/\/)/i

/** The lines of a list of links, without blanks and words around them and without empty ones. */
export function linkLines(text: string, action: string): string[] {
  const lines = text
    .split(/[\r\n]+/)
    .flatMap((line) => trim(line).replace(wordsBefore, '').split(betweenLinks))
    .map(withoutWordsBehind)
    .filter((line) => line !== '')
  if (lines.length === 0) throw new FormatError('请至少输入一条链接')
  if (lines.length > mostLinks) throw new FormatError(`单次最多${action} ${mostLinks} 条链接`)
  return lines
}

/** An address that names a host. */
export interface Link extends Uri {
  readonly host: string
  /** Still percent-encoded; empty when the path ends in "/". */
  readonly lastSegment: string
}

export function parseLink(line: string): Link | undefined {
  const uri = parseUri(line)
  if (!uri?.scheme || !uri.authority?.host) return undefined
  return { ...uri, host: uri.authority.host, lastSegment: uri.path.slice(uri.path.lastIndexOf('/') + 1) }
}

import { FormatError } from '@/core/errors'
import { trim } from '@/core/text'
import { parseUri, type Uri } from '@/core/uri'

const mostLinks = 500

/** As in "1. https://…" and "官网：https://…"; not in "www.a.example?to=https://…". */
const wordsBefore = /^(?!https?:).*?[\s：:、)）】」>](?=https?:\/\/)/i

/** Before another link of the same line, as cells of a sheet and chats have them. */
const betweenLinks = /(?<![\s：:、,，;；])[\s：:、,，;；]+(?=https?:\/\/)/i

/** As in "https://… 提取码：x8y9" and "https://…/作业.docx 请下载"; in "https://…/我的 作业.docx" the name goes on. */
const wordsAfter =
  /^(\w+:\/\/.*?)(?:\s+[（(【]?(?=\p{Script=Han})(?!.{0,200}\.[a-z\d]{2,4}(?:\s|$))|[，,；;（(]?(?:提取码|密码)[：:]).*$/iu

/** The lines of a list of links, without blanks and words around them and without empty ones. */
export function linkLines(text: string, action: string): string[] {
  const lines = text
    .split(/[\r\n]+/)
    .flatMap((line) => trim(line).replace(wordsBefore, '').split(betweenLinks))
    .map((link) => link.replace(wordsAfter, '$1'))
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

import { FormatError } from '@/core/errors'

export interface RegexOptions {
  readonly pattern: string
  readonly caseSensitive: boolean
  /** `.` also matches line breaks. */
  readonly dotAll: boolean
  /** `^` and `$` also match at line breaks. */
  readonly multiLine: boolean
}

export interface RegexMatchResult {
  readonly text: string
  /** Offsets count UTF-16 units. */
  readonly start: number
  readonly end: number
  /** A group that took no part in the match is undefined. */
  readonly groups: readonly (string | undefined)[]
}

const mostMatches = 500

/** The first matches of a pattern typed by the user, which may take for ever: call it through `runRegex` of its service. */
export function testRegex(text: string, options: RegexOptions): RegexMatchResult[] {
  const results = matchesOf(text, options)
  // Copied from code, as in "/\d+/g". A path such as "/a/" is written the same way.
  const [, inCode] = /^\/(.+)\/[dgimsuvy]*$/s.exec(options.pattern) ?? []
  return results.length === 0 && inCode ? matchesOf(text, { ...options, pattern: inCode }) : results
}

function matchesOf(text: string, options: RegexOptions): RegexMatchResult[] {
  const results: RegexMatchResult[] = []
  for (const match of text.matchAll(compile(options))) {
    const [found, ...groups] = match
    results.push({ text: found, start: match.index, end: match.index + found.length, groups })
    if (results.length === mostMatches) break
  }
  return results
}

function compile({ pattern, caseSensitive, dotAll, multiLine }: RegexOptions): RegExp {
  if (pattern === '') throw new FormatError('请输入正则表达式')
  // Python names its groups so.
  const source = pattern.replaceAll('(?P<', '(?<')
  const flags = `g${caseSensitive ? '' : 'i'}${dotAll ? 's' : ''}${multiLine ? 'm' : ''}`
  // Only with "u" does "\\p{L}" mean letters, and is an emoji one character. It refuses escapes that aren't needed.
  const ways = /\\[pu]\{/i.test(pattern) ? ['u'] : /[\ud800-\udbff]/.test(pattern) ? ['u', ''] : ['']
  for (const unicode of ways) {
    try {
      return new RegExp(source, flags + unicode)
    } catch {}
  }
  throw new FormatError('正则表达式格式无效')
}

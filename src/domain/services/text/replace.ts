import { FormatError } from '@/core/errors'
import { literalPattern } from '@/core/text'

export interface ReplaceOptions {
  readonly search: string
  readonly replacement: string
  readonly useRegex: boolean
  readonly caseSensitive: boolean
}

const escapes: Readonly<Record<string, string>> = { n: '\n', t: '\t', '\\': '\\' }

/**
 * Replaces every match. The replacement is inserted as it stands, "$1" and "$&" mean nothing; only beside a pattern, where
 * people expect it, "\n" breaks the line.
 */
export function replace(text: string, options: ReplaceOptions): string {
  const { search, replacement, useRegex, caseSensitive } = options
  if (search === '') throw new FormatError('请输入查找内容')
  if (!useRegex && caseSensitive) return text.replaceAll(search, () => replacement)
  const flags = caseSensitive ? 'g' : 'gi'
  const pattern = useRegex ? compile(search, `${flags}m`) : new RegExp(literalPattern(search), flags)
  const inserted = useRegex ? replacement.replace(/\\([nt\\])/g, (_, sign: string) => escapes[sign] ?? '') : replacement
  return text.replace(pattern, () => inserted)
}

/** With the flag `u` a match never cuts an emoji in half; patterns that only work without it still do. */
function compile(pattern: string, flags: string): RegExp {
  for (const allFlags of [`${flags}u`, flags]) {
    try {
      return new RegExp(pattern, allFlags)
    } catch {}
  }
  throw new FormatError('正则表达式格式无效')
}

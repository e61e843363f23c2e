import { FormatError } from '@/core/errors'
import { narrow } from '@/core/number_text'
import { trim } from '@/core/text'

/** Each character at the place of its code, a blank where a number means none. */
export type TelegraphCharacters = string

export interface TelegraphConversionResult {
  readonly text: string
  /** The characters without a code, each once. */
  readonly unmapped: readonly string[]
}

export function encode(text: string, characters: TelegraphCharacters): TelegraphConversionResult {
  if (trim(text) === '') throw new FormatError('请输入需要编码的中文')
  const codeOf = new Map(Array.from(characters, (character, code) => [character, String(code).padStart(4, '0')]))
  const codes: string[] = []
  const unmapped = new Set<string>()
  for (const character of text) {
    if (trim(character) === '') continue
    const code = codeOf.get(character)
    if (code) codes.push(code)
    else unmapped.add(character)
  }
  if (codes.length === 0) throw new FormatError('输入内容中没有可编码的收录汉字')
  return { text: codes.join(' '), unmapped: [...unmapped] }
}

export function decode(text: string, characters: TelegraphCharacters): TelegraphConversionResult {
  const groups = narrow(text)
    .split(/[\s\u0085,、;]+/)
    .filter(Boolean)
  if (groups.length === 0) throw new FormatError('请输入四位电报码')
  const malformed = groups.filter((group) => !/^\d{4}$/.test(group))
  if (malformed.length > 0) throw new FormatError(`码组必须为四位数字：${malformed.join('、')}`)
  const characterOf = [...characters]
  const found = groups.map((group) => trim(characterOf[Number(group)] ?? ''))
  const unknown = groups.filter((_, at) => !found[at])
  if (unknown.length > 0) throw new FormatError(`未收录的电报码：${unknown.join('、')}`)
  return { text: found.join(''), unmapped: [] }
}

import { FormatError } from '@/core/errors'
import { placeText, trim } from '@/core/text'

/** A statement without its semicolon, or a block. */
export type ScssEntry = string | ScssBlock

export interface ScssBlock {
  readonly selector: string
  readonly entries: readonly ScssEntry[]
}

/** Where no character has a meaning of its own: quoted texts, and one behind a backslash. */
export const quoted = String.raw`\\[\s\S]|"[^"\\]*(?:\\[\s\S][^"\\]*)*(?:"|$)|'[^'\\]*(?:\\[\s\S][^'\\]*)*(?:'|$)`

/** "#{$name}", also with another one inside. */
export const interpolation = String.raw`#\{(?:[^{}]|#\{[^{}]*\})*\}`

/** Whoever walks through the blocks calls itself for each level. */
const deepest = 200

export function parseBlocks(source: string): readonly ScssEntry[] {
  const text = withoutComments(source)
  const top: ScssEntry[] = []
  const open: { readonly entries: ScssEntry[]; readonly at: number }[] = [{ entries: top, at: 0 }]
  let start = 0
  const refuse = (fault: string, at: number) => new FormatError(fault + placeText(source, at))
  for (const { character, index } of [...outside(text, ';{}'), { character: '', index: text.length }]) {
    const written = trim(text.slice(start, index).replaceAll(hole, ''))
    start = index + 1
    const { entries } = open.at(-1) ?? { entries: top }
    if (character === '{') {
      if (!written) throw refuse('选择器不能为空', index)
      if (open.length > deepest) throw new FormatError('SCSS 嵌套层级过深')
      const block = { selector: written, entries: [] }
      entries.push(block)
      open.push({ entries: block.entries, at: index })
      continue
    }
    if (written) entries.push(written)
    if (character === '}' && open.length === 1) throw refuse('存在多余的右大括号', index)
    if (character === '}') open.pop()
  }
  const unclosed = open.at(-1)
  if (unclosed && open.length > 1) throw refuse('SCSS 缺少右大括号', unclosed.at)
  return top
}

/** Stands for each character of a comment, so that all others stay at their places. */
export const hole = '\0'

export function withoutComments(text: string): string {
  // Addresses hold "//" too.
  const parts = new RegExp(String.raw`(${quoted}|\burl\(\s*[^\s"'()]*)|//[^\n]*|/\*[\s\S]*?(\*/|$)`, 'gi')
  return text.replace(parts, (found: string, kept: string | undefined, end: string | undefined, at: number) => {
    if (end === '') throw new FormatError(`块注释未闭合${placeText(text, at)}`)
    return kept ?? hole.repeat(found.length)
  })
}

/** Where these characters stand outside quotes and brackets. */
export function outside(text: string, characters: string): { character: string; index: number }[] {
  const found = []
  let depth = 0
  for (const { 0: character, index } of text.matchAll(
    new RegExp(`${quoted}|${interpolation}|[()[\\]${characters}]`, 'g'),
  )) {
    if (character === '(' || character === '[') depth++
    else if (character === ')' || character === ']') depth = Math.max(depth - 1, 0)
    else if (depth === 0 && characters.includes(character)) found.push({ character, index })
  }
  return found
}

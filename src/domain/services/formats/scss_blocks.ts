import { FormatError } from '@/core/errors'
import { trim } from '@/core/text'

/** A statement without its semicolon, or a block. */
export type ScssEntry = string | ScssBlock

export interface ScssBlock {
  readonly selector: string
  readonly entries: readonly ScssEntry[]
}

/** Where no character has a meaning of its own: quoted texts, and one behind a backslash. */
export const quoted = String.raw`\\[\s\S]|"[^"\\]*(?:\\[\s\S][^"\\]*)*(?:"|$)|'[^'\\]*(?:\\[\s\S][^'\\]*)*(?:'|$)`

/** Whoever walks through the blocks calls itself for each level. */
const deepest = 200

export function parseBlocks(source: string): readonly ScssEntry[] {
  const text = withoutComments(source)
  const top: ScssEntry[] = []
  const open = [top]
  let start = 0
  for (const { character, index } of [...outside(text, ';{}'), { character: '', index: text.length }]) {
    const written = trim(text.slice(start, index))
    start = index + 1
    const level = open.at(-1) ?? top
    if (character === '{') {
      if (!written) throw new FormatError('选择器不能为空')
      if (open.length > deepest) throw new FormatError('SCSS 嵌套层级过深')
      const entries: ScssEntry[] = []
      level.push({ selector: written, entries })
      open.push(entries)
      continue
    }
    if (written) level.push(written)
    if (character === '}' && open.length === 1) throw new FormatError('存在多余的右大括号')
    if (character === '}') open.pop()
  }
  if (open.length > 1) throw new FormatError('SCSS 缺少右大括号')
  return top
}

function withoutComments(text: string): string {
  // Addresses hold "//" too.
  const parts = new RegExp(String.raw`(${quoted}|\burl\(\s*[^\s"'()]*)|//[^\n]*|/\*[\s\S]*?(\*/|$)`, 'gi')
  return text.replace(parts, (_, kept: string | undefined, end: string | undefined) => {
    if (end === '') throw new FormatError('块注释未闭合')
    return kept ?? ''
  })
}

/** Where these characters stand outside quotes and brackets. */
export function outside(text: string, characters: string): { character: string; index: number }[] {
  const found = []
  let depth = 0
  for (const { 0: character, index } of text.matchAll(new RegExp(`${quoted}|[()[\\]${characters}]`, 'g'))) {
    if (character === '(' || character === '[') depth++
    else if (character === ')' || character === ']') depth = Math.max(depth - 1, 0)
    else if (depth === 0 && characters.includes(character)) found.push({ character, index })
  }
  return found
}

import { FormatError } from '@/core/errors'
import { trim, trimEnd } from '@/core/text'
import { capitalize } from './letter_case'

export type CssOutputStyle = 'domJavaScript' | 'reactObject'

interface Declaration {
  /** As in the style sheet. */
  readonly property: string
  readonly name: string
  readonly value: string
  readonly isImportant: boolean
}

const writers: Readonly<Record<CssOutputStyle, (declarations: Declaration[]) => string>> = {
  domJavaScript: (declarations) => declarations.map(assignment).join('\n'),
  reactObject: (declarations) => `{\n${declarations.map(member).join('\n')}\n}`,
}

const quotedText = /"(?:[^"\\]|\\.)*"?|'(?:[^'\\]|\\.)*'?/s.source
const quotedTextOrComment = new RegExp(`(${quotedText})|/\\*.*?(?:\\*/|$)`, 'gs')
const quotedTextOrMark = new RegExp(`${quotedText}|[:;(){}]`, 'gs')
const identifier = /^[\p{ID_Start}$_][\p{ID_Continue}$]*$/u

/** The declarations of one rule, with or without its selector and braces. */
export function cssToJavaScript(css: string, style: CssOutputStyle): string {
  const declarations = splitDeclarations(insideBraces(trim(onOneLine(css))))
  if (declarations.length === 0) throw new FormatError('没有找到有效的 CSS 属性声明')
  return writers[style](declarations)
}

/** A comment separates words as a line break does; either becomes one blank, with the blanks around it. */
function onOneLine(css: string): string {
  return css
    .replace(quotedTextOrComment, (_, text?: string) => text ?? '\n')
    .replace(/\s+/g, (blanks) => (/[\n\r\u2028\u2029]/.test(blanks) ? ' ' : blanks))
}

function insideBraces(css: string): string {
  const start = css.indexOf('{')
  const end = css.lastIndexOf('}')
  return start >= 0 && start < end ? css.slice(start + 1, end) : css
}

function splitDeclarations(css: string): Declaration[] {
  const declarations: Declaration[] = []
  let start = 0
  let colon = -1
  let depth = 0
  const endAt = (end: number) => {
    const text = css.slice(start, end)
    if (trim(text) !== '') declarations.push(parseDeclaration(text, colon - start))
    start = end + 1
    colon = -1
  }
  for (const { 0: mark, index } of css.matchAll(quotedTextOrMark)) {
    // Of another rule: this is no declaration.
    if (mark === '{' || mark === '}') colon = Number.POSITIVE_INFINITY
    if (mark === '(') depth++
    else if (mark === ')') depth = Math.max(0, depth - 1)
    else if (depth === 0 && mark === ':' && colon < 0) colon = index
    else if (depth === 0 && mark === ';') endAt(index)
  }
  endAt(css.length)
  return declarations
}

function parseDeclaration(text: string, colon: number): Declaration {
  const isPair = colon > 0 && colon < text.length - 1
  const property = trim(text.slice(0, colon))
  const name = isPair ? propertyName(property) : ''
  if (!isCustom(name) && !identifier.test(name)) throw new FormatError(`无法解析 CSS 声明：${trim(text)}`)
  const written = trim(text.slice(colon + 1))
  const value = trimEnd(written.replace(/!\s*important$/i, ''))
  return { property, name, value, isImportant: value !== written }
}

/** "background-color" is `backgroundColor` in JavaScript; custom properties keep their names. */
function propertyName(name: string): string {
  if (isCustom(name)) return name
  const [first, ...others] = name.split('-').filter((part) => part !== '')
  if (first === undefined) throw new FormatError('CSS 属性名称无效')
  return first + others.map(capitalize).join('')
}

function isCustom(name: string): boolean {
  return name.startsWith('--')
}

function assignment({ property, name, value, isImportant }: Declaration): string {
  if (isImportant) return `element.style.setProperty(${quote(property)}, ${quote(value)}, 'important');`
  if (isCustom(name)) return `element.style.setProperty(${quote(name)}, ${quote(value)});`
  return `element.style.${name} = ${quote(value)};`
}

/** React can't say what is important, and takes no notice of a value that does. */
function member({ name, value }: Declaration): string {
  return `  ${isCustom(name) ? quote(name) : name}: ${quote(value)},`
}

function quote(text: string): string {
  return `'${text.replace(/[\\']/g, '\\$&')}'`
}

import { compileString, Exception, Logger } from 'sass'
import { FormatError } from '@/core/errors'
import { signAdvice } from '@/core/foreign_signs'
import { placeText, trim, trimStart } from '@/core/text'
import {
  hole,
  interpolation,
  outside,
  parseBlocks,
  quoted,
  type ScssBlock,
  type ScssEntry,
  withoutComments,
} from './scss_blocks'

export interface ScssCompileResult {
  readonly css: string
  /** Those of the top level. */
  readonly ruleCount: number
  readonly variableCount: number
}

/** Those of web pages are letters to CSS. */
const oddBlanks = new RegExp(`(${quoted})|[\u00a0\u3000]+`, 'g')

/** Short texts of nested selectors and variables can make very long ones. */
const longestCss = 5_000_000
const mostSelectors = 100_000
const tooLong = '生成的 CSS 过长，请减少嵌套的选择器或变量'

/** Sass does the work; faults are told in the user's words. */
export function compile(typed: string, minify: boolean): ScssCompileResult {
  if (trimStart(typed) === '') throw new FormatError('请输入 SCSS 内容')
  if (typed.length > 500_000) throw new FormatError('SCSS 内容不能超过 500,000 个字符')
  const source = typed.replace(oddBlanks, (found, kept?: string) => kept ?? ' '.repeat(found.length))
  const entries = parseBlocks(source)
  refuseFaulty(entries)
  const variables = variablesIn(entries)
  const css = toCss(source, variables)
  if (css.length > longestCss) throw new FormatError(tooLong)
  const written = parseBlocks(css)
  if (written.length === 0) throw new FormatError('没有找到可输出的 CSS 规则')
  const ruleCount = written.filter((entry) => !isStatement(entry)).length
  return { css: minify ? minified(written) : pretty(written), ruleCount, variableCount: variables.size }
}

/** Sass speaks of these to experts, and takes the signs of Chinese keyboards for letters of a word. */
function refuseFaulty(entries: readonly ScssEntry[], selectorsAround = 0): void {
  for (const entry of entries) {
    if (isStatement(entry)) {
      const fault = faultOf(entry, selectorsAround > 0)
      if (fault) throw new FormatError(fault)
      continue
    }
    const parents = entry.selector.split('&').length - 1
    const selectors = Math.max(selectorsAround, 1) * Math.max(selectorsOf(entry).length, parents)
    if (selectors > mostSelectors) throw new FormatError(tooLong)
    refuseFaulty(entry.entries, selectors)
  }
}

function faultOf(statement: string, isInside: boolean): string | undefined {
  const start = statement.slice(0, 100)
  if (/^\$(?![^\s:]+\s*:)/.test(statement)) return `变量声明格式错误：${start}`
  // A property of one's own may hold any text.
  if (/^(?:@|--)/.test(statement)) return undefined
  if (!isInside && !statement.startsWith('$')) return 'CSS 属性必须位于选择器规则中'
  if (outside(statement, ':').length === 0)
    return `属性声明缺少冒号：${start}${signAdvice(statement, statement.indexOf('：'))}`
  const [foreign] = /[，；（）“”‘’]/.test(statement) ? outside(statement, '，；（）“”‘’') : []
  return foreign && `属性声明无效：${start}${signAdvice(statement, foreign.index)}`
}

/** By their names, with the last value of each. */
function variablesIn(entries: readonly ScssEntry[], variables = new Map<string, string>()): Map<string, string> {
  for (const entry of entries) {
    if (!isStatement(entry)) variablesIn(entry.entries, variables)
    const [, name, value = '', flag] =
      (isStatement(entry) && /^\$([^\s:]+)\s*:([\s\S]*?)(?:!(default|global)\s*)*$/.exec(entry)) || []
    if (name && (flag !== 'default' || !variables.has(name))) variables.set(name, value)
  }
  return variables
}

const ownProperty = new RegExp(`(?<=[;{}]\\s*)--[\\w-]+\\s*:(?:${interpolation}|[^;{}])*`, 'g')
const variableAlone = new RegExp(`${quoted}|${interpolation}|(\\$[a-z_\u0080-\uffff][\\w\u0080-\uffff-]*)`, 'gi')

/** Sass copies a variable in a property of one's own, and knows none above its declaration or from other blocks. */
function toCss(source: string, variables: ReadonlyMap<string, string>): string {
  const code = withoutComments(source)
    .replaceAll(hole, '')
    .replace(ownProperty, (property) =>
      property.replace(variableAlone, (found, name?: string) => (name ? `#{inspect(${name})}` : found)),
    )
  let early = ''
  for (let pass = 0; pass < 20; pass++) {
    try {
      return compileString(early + code, { charset: code.includes('@charset'), logger: Logger.silent }).css
    } catch (error) {
      if (!(error instanceof Exception)) throw error
      const name = error.sassMessage === 'Undefined variable.' && error.span.text.slice(1)
      if (!name) throw new FormatError(refusal(error, early + code, source))
      const value = variables.get(name)
      if (value === undefined) throw new FormatError(`未定义变量：$${name}`)
      early = `$${name}:${value};${early}`
    }
  }
  throw new FormatError('变量引用层级过深或存在循环引用')
}

function refusal({ sassMessage, span }: Exception, code: string, source: string): string {
  const [, mixin] = (sassMessage === 'Undefined mixin.' && /^@include\s+([\w.-]+)/.exec(span.text)) || []
  if (mixin) return `未定义 mixin：${mixin}`
  const start = Math.max(...[...';{}'].map((end) => code.lastIndexOf(end, span.start.offset - 1))) + 1
  const statement = trim(/^[^;{}]*/.exec(code.slice(start))?.[0] ?? '')
  const at = withoutComments(source).indexOf(statement)
  const advice = sassMessage.startsWith("Can't find stylesheet") ? '，请把那个文件的内容一起粘贴进来' : ''
  return `这里还不能转换“${statement.slice(0, 60)}”${at < 0 ? '' : placeText(source, at)}${advice}`
}

function isStatement(entry: ScssEntry): entry is string {
  return typeof entry === 'string'
}

/** An at-rule has no list. */
function selectorsOf({ selector }: ScssBlock): string[] {
  if (selector.startsWith('@')) return [selector]
  const ends = [...outside(selector, ',').map(({ index }) => index), selector.length]
  return ends.map((end, at) => trim(selector.slice(at === 0 ? 0 : (ends[at - 1] ?? 0) + 1, end)))
}

function pretty(entries: readonly ScssEntry[], margin = ''): string {
  return entries
    .map((entry, at) => {
      if (isStatement(entry)) return `${at > 0 ? '\n' : ''}${margin}${entry};`
      const content = entry.entries.length > 0 ? `\n${pretty(entry.entries, `${margin}  `)}` : ''
      const gap = at > 0 ? (margin ? '\n' : '\n\n') : ''
      return `${gap}${margin}${selectorsOf(entry).join(', ')} {${content}\n${margin}}`
    })
    .join('')
}

function minified(entries: readonly ScssEntry[]): string {
  return entries
    .map((entry) => (isStatement(entry) ? `${entry};` : `${selectorsOf(entry).join(',')}{${minified(entry.entries)}}`))
    .join('')
}

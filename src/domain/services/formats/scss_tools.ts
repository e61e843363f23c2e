import { FormatError } from '@/core/errors'
import { signAdvice } from '@/core/foreign_signs'
import { placeText, trim, trimStart } from '@/core/text'
import { outside, parseBlocks, quoted, type ScssBlock, type ScssEntry, withoutComments } from './scss_blocks'

export interface ScssCompileResult {
  readonly css: string
  /** Those of the top level. */
  readonly ruleCount: number
  readonly variableCount: number
}

interface CssRule {
  /** Its selectors, or the head of an at-rule. */
  readonly header: readonly string[]
  readonly declarations: readonly string[]
  readonly rules: readonly CssRule[]
}

/** Stands behind a variable in "#{$name}", as in "calc(100% - #{$gap})" and ".icon-#{$name}-large". */
const nameEnd = '\ue000'

/** Those of web pages are letters to CSS. */
const oddBlanks = new RegExp(`(${quoted})|[\u00a0\u3000]+`, 'g')

/** Variables, nested rules, "&" and at-rules; all else that SCSS knows is refused by name. */
export function compile(typed: string, minify: boolean): ScssCompileResult {
  if (trimStart(typed) === '') throw new FormatError('请输入 SCSS 内容')
  if (typed.length > 500_000) throw new FormatError('SCSS 内容不能超过 500,000 个字符')
  const source = typed
    .replace(oddBlanks, (found, kept?: string) => kept ?? ' '.repeat(found.length))
    .replace(/#\{\s*(\$[\w-]+)\s*\}/g, `$1${nameEnd}`)
  const interpolated = /(?<![^\s;{}])[^\s;{}]*#\{[^}]*\}/.exec(withoutComments(source))
  if (interpolated) refuse(interpolated[0], source)
  const parsed = parseBlocks(source)
  const isForBrowsers = (entry: ScssEntry) => isStatement(entry) && cssStatement.test(entry)
  const statements = parsed.filter(isForBrowsers).map((text) => `${text};`)
  const entries = parsed.filter((entry) => !isForBrowsers(entry))
  refuseUnknown(entries, source)
  const variables = variablesIn(entries)
  const rules = flatten(entries, variables)
  if (rules.length + statements.length === 0) throw new FormatError('没有找到可输出的 CSS 规则')
  const css = minify
    ? [...statements, minified(rules)].join('')
    : [statements.join('\n'), pretty(rules)].filter(Boolean).join('\n\n')
  return { css, ruleCount: rules.length, variableCount: variables.size }
}

/** They are for browsers; any other import brings more SCSS. */
const cssStatement = /^@(?:charset|layer|namespace|import\s+(?:url\(|["'](?:(?:https?:)?\/\/|[^"']*\.css["'])))/
const unknownRules =
  /^@(?:import|include|mixin|extend|function|return|if|else|for|each|while|use|forward|at-root|debug|warn|error|content)\b/
/** Of Sass, and not of CSS. */
const unknownFunctions =
  /(?<![\w-])(?:darken|lighten|desaturate|saturate(?=\([^()]*[,$#])|mix|(?:adjust|scale|change)-(?:hue|color)|transparentize|opacify|fade-(?:in|out)|percentage|map-(?:get|merge|keys|values)|nth|unquote|unit(?:less)?|(?:math|color|map|list|string|meta|selector)\.[\w-]+)\(/
const operand = String.raw`(?:\$[\w-]+|[\d.]+(?:[a-z]+|%)?|\))`
const sum = new RegExp(`${operand}(?:\\s*\\*\\s*|\\s+[+%-]\\s+)(?=${operand}|\\()|\\$[\\w-]+\\s*/|/\\s*\\$`)
const inBrackets = (depth: number): string => (depth ? `(?:[^()]|\\(${inBrackets(depth - 1)}\\))*` : '[^()]*')
/** Texts and addresses, and what browsers work out themselves. */
const plainCss = new RegExp(
  `${quoted}|\\$[\\w-]+${nameEnd}|\\b(?:url\\([^()]*|(?:calc|min|max|clamp)\\(${inBrackets(4)})\\)`,
  'g',
)

/** Copied into the CSS it would be nonsense that browsers skip without a word. */
function refuse(text: string, source: string): never {
  const place = placeText(source, withoutComments(source).indexOf(text))
  throw new FormatError(`这里还不能转换“${text.slice(0, 60)}”${place}`)
}

function refuseUnknown(entries: readonly ScssEntry[], source: string): void {
  for (const entry of entries) {
    const text = isStatement(entry) ? entry : entry.selector
    const value = isStatement(entry) ? text.slice(text.indexOf(':') + 1).replace(plainCss, '') : ''
    const isUnknown =
      unknownRules.test(text) ||
      /^%[a-z]|^(?!--)[a-z-]+:$/i.test(text) ||
      unknownFunctions.test(value) ||
      sum.test(value)
    if (isUnknown) refuse(text, source)
    if (!isStatement(entry)) refuseUnknown(entry.entries, source)
  }
}

/** They hold everywhere; of several values the last one counts. */
function variablesIn(entries: readonly ScssEntry[], variables = new Map<string, string>()): Map<string, string> {
  for (const entry of entries) {
    if (typeof entry !== 'string') variablesIn(entry.entries, variables)
    else if (entry.startsWith('$')) {
      const { name, value, flag } = readVariable(entry)
      if (flag !== 'default' || !variables.has(name)) variables.set(name, value)
    }
  }
  return variables
}

function readVariable(entry: string) {
  const colon = entry.indexOf(':')
  if (colon < 2) throw new FormatError(`变量声明格式错误：${entry.slice(0, 100)}`)
  const [, value = '', flag] = /^([\s\S]*?)(?:!(default|global)\s*)?$/.exec(entry.slice(colon + 1)) ?? []
  return { name: trim(entry.slice(1, colon)), value: trim(value), flag }
}

/** What the variables of a block hold; those around it are seen from within. */
interface Scope {
  readonly values: Map<string, string>
  readonly outer?: Scope
}

function valueIn(scope: Scope | undefined, name: string): string | undefined {
  return scope && (scope.values.get(name) ?? valueIn(scope.outer, name))
}

/** Browsers take no such colour there. */
const paleColor = /\brgba?\(\s*#([\da-f]{3}|[\da-f]{6})\s*,\s*([\d.]+%?)\s*\)/gi

function withNumbers(text: string): string {
  return text.replace(paleColor, (_, hex: string, alpha: string) => {
    const digits = hex.length === 3 ? hex.replace(/./g, '$&$&') : hex
    return `rgba(${digits
      .match(/../g)
      ?.map((pair) => Number.parseInt(pair, 16))
      .join(', ')}, ${alpha})`
  })
}

const variable = new RegExp(`\\$([a-zA-Z_][\\w-]*)${nameEnd}?`, 'g')
const parentSelector = new RegExp(`(${quoted})|&`, 'g')
const conditions = /^@(?:media|supports|container)/
/** They hold declarations themselves; the last ones are the margins of a printed page. */
const describing = /^@(?:font-face|page|(?:-\w+-)?viewport|property|counter-style|(?:top|right|bottom|left)-)/

/** Selectors in selectors and variables in variables make very long texts of short ones. */
const longestCss = 5_000_000

function flatten(entries: readonly ScssEntry[], variables: ReadonlyMap<string, string>): CssRule[] {
  let length = 0
  const counted = (text: string) => {
    length += text.length + 1
    if (length > longestCss) throw new FormatError('生成的 CSS 过长，请减少嵌套的选择器或变量')
    return text
  }

  const fillIn = (text: string) => {
    for (let filled = text, pass = 0; ; pass++) {
      let isFinal = true
      filled = filled.replace(variable, (_, name: string) => {
        const value = variables.get(name)
        if (value === undefined) throw new FormatError(`未定义变量：$${name}`)
        isFinal = false
        return counted(value)
      })
      if (isFinal) return filled
      if (pass === 19) throw new FormatError('变量引用层级过深或存在循环引用')
    }
  }

  /** Each use gets the value that its variable has there. What is set further down or in other blocks is filled in last. */
  const filledInPlace = (entries: readonly ScssEntry[], outer?: Scope, root?: Scope): ScssEntry[] => {
    const scope: Scope = { values: new Map(), outer }
    const fill = (text: string) =>
      text.replace(variable, (found, name: string) => counted(valueIn(scope, name) ?? found))
    return entries.map((entry) => {
      if (!isStatement(entry))
        return { selector: fill(entry.selector), entries: filledInPlace(entry.entries, scope, root ?? scope) }
      if (!entry.startsWith('$')) return fill(entry)
      const { name, value, flag } = readVariable(entry)
      const { values } = flag === 'global' ? (root ?? scope) : scope
      if (flag !== 'default' || valueIn(scope, name) === undefined) values.set(name, fill(value))
      return entry
    })
  }

  const combine = (parents: readonly string[], selector: string) => {
    const children = splitSelectors(selector)
    if (parents.length === 0) return children
    return parents.flatMap((parent) => children.map((child) => counted(selectorWithin(parent, child))))
  }

  const declarationsOf = (entries: readonly ScssEntry[]) =>
    entries.filter(isStatement).flatMap((text) => (text.startsWith('$') ? [] : [withNumbers(fillIn(text))]))

  const rulesOf = (entries: readonly ScssEntry[], parents: readonly string[]): CssRule[] => {
    const declarations = declarationsOf(entries)
    if (declarations.length > 0 && parents.length === 0) throw new FormatError('CSS 属性必须位于选择器规则中')
    const own = declarations.length > 0 ? [ruleWith(parents, declarations)] : []
    return [...own, ...nestedRulesOf(entries, parents)]
  }

  const nestedRulesOf = (entries: readonly ScssEntry[], parents: readonly string[]): CssRule[] =>
    entries.flatMap((entry) => (isStatement(entry) ? [] : rulesOfBlock(entry, parents)))

  const rulesOfBlock = ({ selector, entries }: ScssBlock, parents: readonly string[]): CssRule[] => {
    const header = fillIn(selector)
    if (!header.startsWith('@')) return rulesOf(entries, combine(parents, header))
    if (describing.test(header)) return [ruleWith([header], declarationsOf(entries), nestedRulesOf(entries, []))]
    const isCondition = conditions.test(header)
    const rules = rulesOf(entries, isCondition ? parents : [])
    return isCondition && rules.length === 0 ? [] : [ruleWith([header], [], rules)]
  }

  const ruleWith = (
    header: readonly string[],
    declarations: readonly string[],
    rules: readonly CssRule[] = [],
  ): CssRule => {
    const faulty = declarations.find((declaration) => outside(declaration, ':').length === 0)
    if (faulty !== undefined)
      throw new FormatError(`属性声明缺少冒号：${faulty.slice(0, 100)}${signAdvice(faulty, faulty.indexOf('：'))}`)
    for (const declaration of declarations) {
      // A property of one's own may hold any text.
      const mayBeForeign = /[，；（）“”‘’]/.test(declaration) && !declaration.startsWith('--')
      const [foreign] = mayBeForeign ? outside(declaration, '，；（）“”‘’') : []
      if (foreign) throw new FormatError(`属性声明无效：${declaration}${signAdvice(declaration, foreign.index)}`)
    }
    for (const text of [...header, ...declarations]) counted(text)
    return { header, declarations, rules }
  }

  return rulesOf(filledInPlace(entries), [])
}

function isStatement(entry: ScssEntry): entry is string {
  return typeof entry === 'string'
}

function splitSelectors(list: string): string[] {
  const ends = [...outside(list, ',').map(({ index }) => index), list.length]
  return ends.map((end, at) => trim(list.slice(at === 0 ? 0 : (ends[at - 1] ?? 0) + 1, end))).filter(Boolean)
}

function selectorWithin(parent: string, child: string): string {
  let namesParent = false
  const named = child.replace(parentSelector, (_, text: string | undefined) => {
    namesParent ||= text === undefined
    return text ?? parent
  })
  return namesParent ? named : `${parent} ${child}`
}

function pretty(rules: readonly CssRule[], margin = ''): string {
  return rules
    .map(({ header, declarations, rules }) =>
      [
        `${margin}${header.join(', ')} {`,
        ...declarations.map((declaration) => `${margin}  ${declaration};`),
        ...(rules.length > 0 ? [pretty(rules, `${margin}  `)] : []),
        `${margin}}`,
      ].join('\n'),
    )
    .join(margin ? '\n' : '\n\n')
}

function minified(rules: readonly CssRule[]): string {
  return rules
    .map(({ header, declarations, rules }) => {
      const own = declarations.map((declaration) => `${declaration};`).join('')
      return `${header.join(',')}{${own}${minified(rules)}}`
    })
    .join('')
}

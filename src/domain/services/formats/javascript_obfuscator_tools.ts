import jsTokens, { type Token } from 'js-tokens'
import { encodeUtf8, toBase64 } from '@/core/bytes'
import { FormatError } from '@/core/errors'
import { signAdvice } from '@/core/foreign_signs'
import { placeText, trimStart } from '@/core/text'

const transformations = { minify, base64Wrapper: wrapBase64 }
export type JavaScriptObfuscationMode = keyof typeof transformations

export interface JavaScriptObfuscationResult {
  readonly output: string
  readonly inputLength: number
  readonly outputLength: number
}

export function transform(source: string, mode: JavaScriptObfuscationMode): JavaScriptObfuscationResult {
  if (trimStart(source) === '') throw new FormatError('请输入 JavaScript 代码')
  const tag = jsxTagIn(source)
  if (tag !== undefined)
    throw new FormatError(`这是 JSX，浏览器不能直接运行，请先编译为 JavaScript${placeText(source, tag)}`)
  const output = transformations[mode](source)
  return { output, inputLength: source.length, outputLength: output.length }
}

function jsxTagIn(source: string): number | undefined {
  if (!/<\/[\w.]*>|\/>/.test(source)) return undefined
  let at = 0
  for (const { type, value } of jsTokens(source, { jsx: true })) {
    // "<!--" and "<script>" come along from old pages.
    if (type === 'JSXPunctuator') return /^<(?!script\b)[\w$>]/.test(source.slice(at, at + 8)) ? at : undefined
    at += value.length
  }
  return undefined
}

const between = /^(?:WhiteSpace|LineTerminatorSequence|SingleLineComment|MultiLineComment)$/
const lineBreak = /[\n\r\u2028\u2029]/

/** Drops comments and white space. What parsed before parses to the same program afterwards. */
function minify(source: string): string {
  const written: string[] = []
  let last: Token | undefined
  /** What stands between it and the next one: nothing, a blank or a line break. */
  let gap = ''
  const openTemplates: number[] = []
  let isInHtmlComment = false
  let at = 0
  for (const token of jsTokens(source)) {
    const { type, value } = token
    // Old pages hide their scripts in "<!--" and "-->", which comment out their lines.
    isInHtmlComment ||= source.startsWith('<!--', at) || ((!last || gap === '\n') && source.startsWith('-->', at))
    isInHtmlComment &&= type !== 'LineTerminatorSequence'
    const start = at
    at += value.length
    if (isInHtmlComment) continue

    const fault = faultOf(token)
    if (fault) throw new FormatError(fault + placeText(source, start))
    if (openTemplates.length === 0 && between.test(type)) {
      gap = gap === '\n' || lineBreak.test(value) ? '\n' : ' '
      continue
    }
    if (gap && last) written.push(separator(last, token, gap === '\n'))
    written.push(value)
    gap = ''
    last = token
    if (type === 'TemplateHead') openTemplates.push(start)
    if (type === 'TemplateTail') openTemplates.pop()
  }
  const [template] = openTemplates
  if (template !== undefined) throw new FormatError(unclosedText + placeText(source, template))
  return written.join('')
}

const unclosedText = '存在未闭合的字符串或模板文本'

/** A sign that no JavaScript knows would go on to the browser unseen. */
function faultOf(token: Token): string | undefined {
  const advice = token.type === 'Invalid' && signAdvice(token.value, 0)
  return advice ? `JavaScript 格式无效${advice}` : unclosed(token)
}

function unclosed(token: Token): string | undefined {
  if (!('closed' in token) || token.closed || token.type === 'RegularExpressionLiteral') return undefined
  return token.type === 'MultiLineComment' ? '存在未闭合的块注释' : unclosedText
}

/** Behind every other operator or bracket a statement goes on. */
const mayEnd = new Set([')', ']', '}', '++', '--'])
/** With these a line goes on with the one before it. */
const goingOn = new Set(
  `) ] } , ; . ?. : ? = == === != !== < > <= >= && || ?? & | ^ % ** << >> >>> += -= *= /= %= **= <<= >>= >>>= &= |= ^=
  &&= ||= ??=`.split(/\s+/),
)

/** What must stay of the white space between two tokens. */
function separator(last: Token, next: Token, hasLineBreak: boolean): string {
  const goesOn =
    (last.type === 'Punctuator' && !mayEnd.has(last.value)) || (next.type === 'Punctuator' && goingOn.has(next.value))
  if (hasLineBreak && !goesOn) return '\n'
  return wouldMerge(last, next) || (isWord(last) && /^["'`]/.test(next.value)) ? ' ' : ''
}

function wouldMerge(last: Token, next: Token): boolean {
  if (isWord(last) || last.type === 'RegularExpressionLiteral') {
    return isWord(next) || (last.type === 'NumericLiteral' && next.value.startsWith('.'))
  }
  // As in "a + +b", "a / /b/" and "a < !--b".
  return /^(?:\+\+|--|\/\/|<!|!-)$/.test(`${last.value.at(-1)}${next.value[0]}`)
}

function isWord({ type }: Token): boolean {
  return type === 'IdentifierName' || type === 'PrivateIdentifier' || type === 'NumericLiteral' || type === 'Invalid'
}

function wrapBase64(source: string): string {
  if (/^[^\S\n\r\u2028\u2029]*(?:import|export)\b/m.test(source)) {
    throw new FormatError('Base64 运行包装不支持 ES Module 的 import/export 语句')
  }
  const data = toBase64(encodeUtf8(source))
  return `(()=>{const d=atob('${data}'),b=Uint8Array.from(d,c=>c.charCodeAt(0));(0,eval)(new TextDecoder().decode(b));})();`
}

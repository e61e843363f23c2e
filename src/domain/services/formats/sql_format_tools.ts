import { FormatError } from '@/core/errors'
import { placeText, trimStart } from '@/core/text'
import { CopiedText } from '@/core/text_builder'
import { keywords, readTokens, type SqlToken } from './sql_tokens'

export type SqlOutputMode = 'pretty' | 'compact'
export type SqlKeywordCase = 'upper' | 'lower' | 'preserve'

interface SqlFormatOptions {
  readonly mode: SqlOutputMode
  readonly keywordCase: SqlKeywordCase
  readonly removeComments: boolean
  /** These two are for the pretty layout. */
  readonly indent: string
  readonly breakTopLevelCommas: boolean
}

export interface SqlFormatResult {
  readonly text: CopiedText
  readonly statementCount: number
  /** Without removed comments. */
  readonly tokenCount: number
  /** With removed comments. */
  readonly commentCount: number
}

/** They begin a line. */
const clauses = new Set(
  `select from where group order having limit offset fetch union intersect except with insert update delete create alter
  drop values returning`.split(/\s+/),
)
const joins = new Set('join left right full inner cross natural'.split(' '))

/** A text of nothing but brackets would become many times as long. */
const deepestIndent = 50

/** Lays out SQL of any database by its words alone: nothing is run, and what stands in quotes is never touched. */
export function format(sql: string, options: SqlFormatOptions): SqlFormatResult {
  if (trimStart(sql) === '') throw new FormatError('请输入 SQL 内容')
  try {
    return layOut(sql, options, 'withEscapes')
  } catch (error) {
    // Most databases know no escapes: for them '\\' is a whole text.
    try {
      return layOut(sql, options, 'plain')
    } catch {
      throw error
    }
  }
}

function layOut(sql: string, options: SqlFormatOptions, escapes: 'withEscapes' | 'plain'): SqlFormatResult {
  const { mode, keywordCase, removeComments, indent, breakTopLevelCommas } = options
  const isPretty = mode === 'pretty'
  const counts = { statementCount: 0, tokenCount: 0, commentCount: 0 }
  const output = new CopiedText()
  const openBrackets: number[] = []
  let surplusBracket: number | undefined
  let last: SqlToken | undefined
  /** In "create table", whose columns get a line each, and between "between" and its "and". */
  let isDefinition = false
  let isRange = false
  /** The one before on the same line. */
  let previous: SqlToken | undefined
  /** Written before the next token, so that none ends the text. */
  let lineBreaks = ''

  const countBracket = (bracket: string, at: number) => {
    if (bracket === '(') openBrackets.push(at)
    else if (openBrackets.pop() === undefined) surplusBracket ??= at
  }
  const breakLine = () => {
    if (previous) lineBreaks = '\n'
    previous = undefined
  }
  const beginsLine = ({ kind, keyword }: SqlToken) => {
    if (!keyword) return kind === 'comment' || kind === 'order'
    if (keyword === 'and' || keyword === 'or') return openBrackets.length === 0 && !isRange
    if (keyword === 'join') return !/^(?:outer|inner|left|right|full|cross|natural)$/.test(previous?.keyword ?? '')
    return clauses.has(keyword) || joins.has(keyword)
  }
  const endsLine = ({ kind, text }: SqlToken) =>
    kind === 'comment' ||
    kind === 'rest' ||
    kind === 'order' ||
    kind === 'end' ||
    (text === ',' && openBrackets.length <= (isDefinition ? 1 : 0) && breakTopLevelCommas) ||
    (text === '(' && openBrackets.length === 1 && isDefinition)

  readTokens(sql, escapes, (token) => {
    const isComment = token.kind === 'comment'
    if (isComment) counts.commentCount++
    if (isComment && removeComments) return
    counts.tokenCount++
    if (token.kind === 'end') counts.statementCount++
    if (isPretty ? beginsLine(token) : token.kind === 'order') breakLine()
    if (last && isContinuation(last, token, sql)) breakLine()
    if (token.keyword === 'between' || token.keyword === 'and') isRange = token.keyword === 'between'
    if (token.keyword === 'table') isDefinition = last?.keyword === 'create'
    if (token.kind === 'end') isDefinition = false
    if (token.text === ')') countBracket(token.text, token.at)
    if (lineBreaks) output.add(lineBreaks)
    lineBreaks = ''
    if (isPretty && !previous) output.add(indent.repeat(Math.min(openBrackets.length, deepestIndent)))
    if (needsSpace(previous, token)) output.add(' ')
    output.add(written(token, keywordCase))
    if (token.text === '(') countBracket(token.text, token.at)
    if (token.kind === 'rest') {
      for (const { 0: bracket, index } of token.text.matchAll(/[()]/g)) countBracket(bracket, token.at + index)
    }
    previous = token
    last = token
    if (isPretty ? endsLine(token) : fillsLine(token)) breakLine()
    if (isPretty && token.kind === 'end') lineBreaks = '\n\n'
  })

  if (!last) throw new FormatError('SQL 中没有可格式化内容')
  if (surplusBracket !== undefined) throw new FormatError(`存在多余的右括号 )${placeText(sql, surplusBracket)}`)
  const [unclosed] = openBrackets
  if (unclosed !== undefined) {
    throw new FormatError(`有 ${openBrackets.length} 个左括号没有闭合${placeText(sql, unclosed)}`)
  }
  if (last.kind !== 'end') counts.statementCount++
  return { text: output, ...counts }
}

/** To PostgreSQL 'a' and 'b' are one text only with a line break between them. */
function isContinuation(last: SqlToken, { text, at }: SqlToken, sql: string): boolean {
  return text.startsWith("'") && last.text.endsWith("'") && sql.slice(last.at + last.text.length, at).includes('\n')
}

/** Also on the one line of compact SQL: what follows would belong to the comment, the order or the copied rows. */
function fillsLine({ kind, text }: SqlToken): boolean {
  return (
    kind === 'order' ||
    kind === 'rest' ||
    (kind === 'comment' && !text.startsWith('/*')) ||
    (kind === 'end' && text.endsWith('\n\\.'))
  )
}

function written({ text, keyword }: SqlToken, keywordCase: SqlKeywordCase): string {
  if (!keyword || keywordCase === 'preserve') return text
  return keywordCase === 'upper' ? (keywords.get(keyword) ?? text) : keyword
}

function needsSpace(previous: SqlToken | undefined, next: SqlToken): boolean {
  if (!previous || next.isAttached || previous.text === '(' || previous.text === '.') return false
  if (next.text === '(') return previous.kind !== 'word' || previous.keyword !== undefined
  return next.kind !== 'punctuation' && next.kind !== 'end'
}

import { FormatError } from '@/core/errors'
import { signAdvice } from '@/core/foreign_signs'
import { isWhiteSpace, placeText, trimEnd } from '@/core/text'

export interface SqlToken {
  /**
   * An order is for the program that runs a script, and has a line of its own; an end is that of a statement. A rest is that
   * of a line, behind a "#" that begins a comment for some databases and is an operator for others.
   */
  readonly kind: 'order' | 'end' | 'word' | 'number' | 'quoted' | 'comment' | 'rest' | 'punctuation' | 'operator'
  /** As it was written, with its quotes. */
  readonly text: string
  /** In lower case, when the word belongs to the language and names nothing. */
  readonly keyword?: string
  /** Stays right behind the token before it: a blank could change what is meant, as in N'中文', -1 and a::int. */
  readonly isAttached: boolean
  /** Where it begins. */
  readonly at: number
}

/** In lower case, with their capitals. */
export const keywords: ReadonlyMap<string, string> = new Map(
  `select distinct from where group by order having limit offset fetch union all intersect except join left right full
  inner outer cross natural on as and or not in is null like between exists case when then else end with recursive insert
  into values update set delete create alter drop table view index primary key foreign references constraint default
  unique check returning begin commit rollback true false asc desc nulls first last over partition rows range current row
  preceding following`
    .split(/\s+/)
    .map((keyword) => [keyword, keyword.toUpperCase()]),
)

type Rules = readonly (readonly [kind: SqlToken['kind'], pattern: RegExp])[]

/** What a name may hold: also the brackets of 金额（元）, but no quotation marks and separators of articles. */
const letter = String.raw`[^\s(),;.=<>!+\-*/%|&:^?~'"\`[\]#@‘’“”；，]`
const pattern = (source: string) => new RegExp(source.replaceAll('LETTER', letter), 'imy')

/** A doubled quote stands for itself; with escapes also one behind a backslash. */
function quoted(quote: string, withEscapes: boolean): string {
  const plain = withEscapes ? String.raw`[^${quote}\\]*` : `[^${quote}]*`
  const more = withEscapes ? String.raw`\\[\s\S]|` : ''
  return `${quote}${plain}(?:(?:${more}${quote}${quote})${plain})*${quote}`
}

const order = String.raw`(?=[dg\\])(?<=^[ \t]*)(?:delimiter[ \t]+[^\s'"]+|go(?:[ \t]+\d+)?|\\[a-z].*)(?=[ \t]*$)`
/** Rows of a table behind their semicolon, as PostgreSQL's dumps have them. */
const copiedRows = String.raw`[ \t]*\r?\n(?<=\bfrom\s+stdin\b[^;]*;\s*)(?:[^]*?\n)?\\\.(?=\r?$)`

/** How an expression goes on in its line, and hardly a comment. */
const goesOn = String.raw`[ \t]*[-+*/&|),=<>;]|[ \t]+(?:and|as|asc|between|desc|from|in|is|not|or|then|where)\b`
/** "a # b" is an operation in PostgreSQL, "a # note" has a comment in MySQL. What may be either stays. */
const rest = String.raw`#(?<=[\w)\]'"][ \t]*#|,[ \t]*#(?=\w))[ \t]*(?:[$:@]?[\w.]+|b?'[^'\n]*'|\(\w.*\))(?:(?<![a-z]{2})[ \t]*$|${goesOn}).*`
/** Parameters too, such as @id, :id and %(id)s, and root@localhost. In Oracle a name may end as "serial#" does. */
const word = String.raw`u&(?=['"])|(?!\d|\$\w*\$|${order})(?:(?:@+|:(?!:))?LETTER+)+(?:#(?![->])(?=${goesOn}|$))?|@(?=['"\`])|%\(\w+\)s`
/** In SQL Server those of temporary tables begin so. */
const temporary = String.raw`##?(?<=\b(?:exists|from|insert|into|join|table|update)\s+##?)LETTER+`

/** The first that fits counts; the most frequent tokens come first. */
const rulesFor = (withEscapes: boolean): Rules => [
  ['punctuation', /[(),]/y],
  // A parameter of a mapper's file.
  ['quoted', /#\{[^{}\n]*\}/y],
  ['word', pattern(word)],
  // Of the decimals only ".5" and "1." are one token: the parts of others hold together anyway.
  ['number', pattern(String.raw`(?:(?<![^\s(,=<>+\-*/%|])\.)?(?:\d+(?:e[+-]\d+|\.(?![\w.]))|\dLETTER*)`)],
  ['punctuation', /\./y],
  ['end', pattern(`;(?:${copiedRows})?`)],
  // Most operators, which would else be looked for in all the rules below.
  ['operator', /[=<>*+](?=[\s\w'"()])/y],
  ...["'", '"', '`'].map((quote) => ['quoted', pattern(quoted(quote, withEscapes))] as const),
  ['quoted', /\[[^\]]*\]|(\$\w*\$)[\s\S]*?\1/y],
  ['order', pattern(order)],
  // Where PostgreSQL defines an operator, "#" is one of its signs.
  ['operator', /[<=>%]*#[<=>#]*(?<=\b(?:operator(?:\s+\d+)?|(?:commutator|negator)\s*=)\s+[<=>#%]+)/iy],
  // Between a document and a path they look into it, in PostgreSQL; "<#>" is a distance there.
  ['operator', /<#>|#(?:>>?|-)(?<=[\w)\]'"]\s*#[>-]+)(?=\s*(?:['(?]|[$:]\w|%\(|array\b))/iy],
  // They look like comments, but databases heed them: "/*!50003 CREATE … */" of MySQL's dumps, and hints.
  ['quoted', /\/\*M?[!+][\s\S]*?\*\//y],
  ['word', pattern(temporary)],
  ['rest', pattern(rest)],
  ['comment', /(?:--|#)[^\n]*|\/\*[\s\S]*?\*\//y],
  // "=-1", "<>:id" and "=?" are an operator and what it compares with.
  ['operator', pattern(String.raw`::|:=?|(?:[<>!=]?=|<=>|<>|[<>*/+-]|\|\|)(?=[-+%]LETTER|%\(\w|\?)`)],
  ['operator', pattern(String.raw`(?:(?!--|/\*|@+LETTER)[=<>!+\-*/%|&^?~@])+`)],
]
const rules = { withEscapes: rulesFor(true), plain: rulesFor(false) }

/** Gives `take` one token after the other: all at once, those of a long script would fill a phone's memory. */
export function readTokens(sql: string, escapes: keyof typeof rules, take: (token: SqlToken) => void): void {
  let previous: SqlToken | undefined
  let before: SqlToken | undefined
  /** What ends a statement, as in "DELIMITER $$". */
  let delimiter = ';'
  for (let end = 0; ; ) {
    let start = end
    while (isWhiteSpace(sql.charCodeAt(start))) start++
    if (start === sql.length) return
    const [kind, next] = tokenAt(sql, start, rules[escapes], delimiter)
    const isName = previous?.text === '.' || sql[next] === '.'
    const text = sql.slice(start, next)
    if (kind === 'order') delimiter = /^delimiter\s+(.+)/i.exec(text)?.[1] ?? delimiter
    const token: SqlToken = {
      kind,
      text: kind === 'comment' ? trimEnd(text) : text,
      keyword: kind === 'word' && !isName ? keywordOf(text, sql[next]) : undefined,
      isAttached: start === end && previous !== undefined && belongTogether(previous, kind, text, before),
      at: start,
    }
    end = next
    before = previous
    previous = token
    take(token)
  }
}

function tokenAt(sql: string, at: number, rules: Rules, delimiter: string): [kind: SqlToken['kind'], end: number] {
  if (delimiter !== ';' && sql.startsWith(delimiter, at)) return ['end', at + delimiter.length]
  const rule = ruleAt(sql, at, rules)
  const kind = rule[0]
  const lastIndex = rule[1].lastIndex
  const isCut = delimiter !== ';' && (kind === 'word' || kind === 'operator')
  const length = isCut ? sql.slice(at, lastIndex).indexOf(delimiter) : -1
  return [kind, length > 0 ? at + length : lastIndex]
}

function ruleAt(sql: string, at: number, rules: Rules): Rules[number] {
  for (const rule of rules) {
    rule[1].lastIndex = at
    if (rule[1].test(sql)) return rule
  }
  throw new FormatError(faultAt(sql, at) + placeText(sql, at))
}

function keywordOf(word: string, next: string | undefined): string | undefined {
  const lower = word.toLowerCase()
  // "left(name, 3)" is no join.
  const isFunction = next === '(' && (lower === 'left' || lower === 'right')
  return keywords.has(lower) && !isFunction ? lower : undefined
}

/** For two tokens without a blank between them. */
function belongTogether(first: SqlToken, kind: SqlToken['kind'], text: string, before: SqlToken | undefined): boolean {
  if (first.text === '::' || text === '::' || text === ':' || kind === 'rest') return true
  if (first.text === '-' || first.text === '+' || first.text === '%') return !before || !isValue(before)
  if (kind === 'quoted') return first.kind !== 'operator' && isValue(first)
  return (text.startsWith('@') || text.startsWith(':')) && (first.kind === 'quoted' || first.text === '<')
}

function isValue({ kind, text, keyword }: SqlToken): boolean {
  return kind === 'word' ? !keyword : kind === 'number' || kind === 'quoted' || text === ')'
}

function faultAt(sql: string, at: number): string {
  const first = sql[at] ?? ''
  if (first === '/') return '块注释 /* 没有闭合 */'
  if (first === '[') return '方括号标识符没有闭合'
  if (first === '$') return `Dollar 字符串 ${/\$\w*\$/.exec(sql.slice(at, at + 200))?.[0]} 没有闭合`
  return /['"`]/.test(first) ? `引号 ${first} 没有闭合` : `无法识别字符“${first}”${signAdvice(sql, at)}`
}

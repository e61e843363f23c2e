import { Lexer, type MarkedToken, Parser, type Token } from 'marked'
import { FormatError } from '@/core/errors'
import { markdown } from '@/core/markdown'
import { trim } from '@/core/text'

/** GitHub's dialect, as the renderer gives it: HTML in the source stays, with its scripts. */
export function toHtml(source: string): string {
  if (trim(source) === '') throw new FormatError('请输入 Markdown 内容')
  return Parser.parse(markdown.lexer(source))
}

/** A few screens' worth: more at once would hold up the page. */
const pieceLength = 10_000
/** An element with blocks inside, such as `<details>`, stays whole up to here. */
const longestElement = 50_000

/** The same in consecutive pieces, so that a long document can be drawn little by little. */
export function toHtmlPieces(source: string): string[] {
  const lexer = new Lexer(markdown.defaults)
  const pieces: string[] = []
  let piece = ''
  let openElements = 0
  for (const block of lexer.lex(source).flatMap((block) => cut(block, lexer))) {
    piece += Parser.parse([block])
    if (block.type === 'html') openElements = Math.max(0, openElements + countOpened(block.raw))
    if (piece.length < (openElements > 0 ? longestElement : pieceLength)) continue
    pieces.push(piece)
    piece = ''
    openElements = 0
  }
  return piece === '' ? pieces : [...pieces, piece]
}

/** A block that is a document's length by itself, such as a text without empty lines, becomes several of its kind. */
function cut(token: Token, lexer: Lexer): Token[] {
  if (token.raw.length <= pieceLength) return [token]
  const partsOf = ({ raw, tokens }: { raw: string; tokens: Token[] }) =>
    raw.length <= pieceLength ? [tokens] : tokens.flatMap((inner) => cut(inner, lexer)).map((inner) => [inner])

  const block = token as MarkedToken
  switch (block.type) {
    case 'paragraph':
    case 'text':
      return cutText(block.text).map((text) => ({ ...block, text, tokens: lexer.inlineTokens(text) }))
    case 'code':
      return cutText(block.text).map((text) => ({ ...block, text }))
    case 'blockquote':
      return partsOf(block).map((tokens) => ({ ...block, tokens }))
    case 'list':
      return block.items.flatMap((item, index) => {
        const start = block.start === '' ? '' : block.start + index
        return partsOf(item).map((tokens) => ({ ...block, start, items: [{ ...item, tokens }] }))
      })
    case 'table':
      return Array.from({ length: Math.ceil(block.rows.length / 50) }, (_, index) => ({
        ...block,
        rows: block.rows.slice(index * 50, (index + 1) * 50),
      }))
    default:
      return [token]
  }
}

/** Cuts behind a line break where there is one. */
function cutText(text: string): string[] {
  return text.match(/.{1,5000}(?:\n|$)|.{5000}/gsu) ?? []
}

/** How many elements that hold blocks an HTML block leaves open: Markdown may follow inside, as in `<details>`. */
function countOpened(html: string): number {
  const tags = html.match(/<\/?(?:center|details|div|ol|section|table|ul)\b/gi) ?? []
  return tags.reduce((open, tag) => open + (tag.startsWith('</') ? -1 : 1), 0)
}

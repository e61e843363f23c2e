import { decodeHTMLStrict } from 'entities'
import type { MarkedToken, Token, Tokens } from 'marked'
import { trim, wellFormed } from '@/core/text'

export interface Run {
  readonly text: string
  readonly bold?: boolean
  readonly italic?: boolean
  readonly strike?: boolean
  readonly code?: boolean
  readonly link?: string
}

export interface DocParagraph {
  readonly runs: readonly Run[]
  readonly style?: string
  readonly list?: Tokens.List
  /** How many lists its own stands in. */
  readonly level?: number
}

export interface DocTable {
  readonly rows: readonly (readonly DocCell[])[]
}

export interface DocCell extends DocParagraph {
  readonly align: Tokens.TableCell['align']
}

/** Word has no more. */
export const deepestLevel = 8
const lineBreak: Run = { text: '\n' }

/** What a document holds for a block of Markdown. */
export function partsOf(block: Token): readonly (DocParagraph | DocTable)[] {
  return block.type === 'table' ? [tableOf(block as Tokens.Table)] : paragraphsOf(block)
}

function tableOf({ header, rows }: Tokens.Table): DocTable {
  return {
    rows: [header, ...rows].map((cells) =>
      cells.map(({ tokens, align }) => ({
        runs: inlineRuns(tokens).map((run) => (/^<br\s*\/?>$/i.test(run.text) ? lineBreak : run)),
        align,
      })),
    ),
  }
}

function paragraphsOf(token: Token): DocParagraph[] {
  const block = token as MarkedToken
  switch (block.type) {
    case 'space':
    case 'def':
      return []
    case 'html':
      return trim(block.text) === '' ? [] : [{ runs: [{ text: block.text }] }]
    case 'list':
      return listParagraphs(block as Tokens.List)
    case 'blockquote':
      return block.tokens
        .filter(({ type }) => type !== 'space')
        .map((child) => ({ runs: blockRuns([child]), style: 'Quote' }))
    case 'code':
      return [{ runs: [{ text: block.text && `${block.text}\n`, code: true }], style: 'Code' }]
    case 'hr':
      return [{ runs: [{ text: '─'.repeat(12) }], style: 'Quote' }]
    case 'heading':
      return [{ runs: inlineRuns(block.tokens), style: `Heading${block.depth}` }]
    default:
      return [{ runs: blockRuns([block]) }]
  }
}

/** The lists at an item's end follow it, a level further in. */
function listParagraphs(list: Tokens.List, level = 0): DocParagraph[] {
  return list.items.flatMap((entry) => {
    const { tokens } = entry
    const end = tokens.findLastIndex(({ type }) => type !== 'list' && type !== 'space') + 1
    const inner = tokens.slice(end).filter((token): token is Tokens.List => token.type === 'list')
    const item: DocParagraph = { runs: itemRuns(entry, end), list, level }
    return [item, ...inner.flatMap((list) => listParagraphs(list, Math.min(level + 1, deepestLevel)))]
  })
}

/** A task has its box before it: done and not done must not look the same. */
function itemRuns({ checked, tokens }: Tokens.ListItem, end = tokens.length): Run[] {
  const runs = blockRuns(tokens.slice(0, end))
  return checked === undefined ? runs : [{ text: checked ? '☑ ' : '☐ ' }, ...runs]
}

/** What stands in one paragraph of the document though it is several blocks: a line each. */
function blockRuns(blocks: readonly Token[]): Run[] {
  const lines = blocks.flatMap((token): Run[][] => {
    const block = token as MarkedToken
    switch (block.type) {
      case 'space':
      case 'def':
      case 'checkbox':
        return []
      case 'list':
        return block.items.map((item) => itemRuns(item))
      case 'blockquote':
        return [blockRuns(block.tokens)]
      case 'table':
        return [block.header, ...block.rows].map((cells) =>
          joined(
            cells.map(({ tokens }) => inlineRuns(tokens)),
            ' | ',
          ),
        )
      case 'code':
        return [[{ text: block.text, code: true }]]
      case 'hr':
        return [[{ text: '─'.repeat(12) }]]
      default:
        return [inlineRuns('tokens' in block && block.tokens ? block.tokens : [block])]
    }
  })
  return joined(
    lines.filter((line) => line.length > 0),
    '\n',
  )
}

function joined(pieces: readonly Run[][], between: string): Run[] {
  const mark: Run = between === '\n' ? lineBreak : { text: between }
  return pieces.flatMap((piece, at) => (at === 0 ? piece : [mark, ...piece]))
}

function inlineRuns(tokens: readonly Token[], look: Omit<Run, 'text'> = {}): Run[] {
  return tokens.flatMap((token): Run[] => {
    const inline = token as MarkedToken
    switch (inline.type) {
      case 'strong':
        return inlineRuns(inline.tokens, { ...look, bold: true })
      case 'em':
        return inlineRuns(inline.tokens, { ...look, italic: true })
      case 'del':
        return inlineRuns(inline.tokens, { ...look, strike: true })
      case 'codespan':
        return [{ ...look, code: true, text: inline.text }]
      case 'link':
        return inlineRuns(inline.tokens, { ...look, link: address(inline.href) })
      case 'br':
        return [lineBreak]
      case 'image':
      case 'checkbox':
        return []
      case 'html':
        return [{ ...look, text: inline.raw }]
      case 'escape':
        return [{ ...look, text: inline.text }]
      default:
        if ('tokens' in inline && inline.tokens) return inlineRuns(inline.tokens, look)
        return [{ ...look, text: decodeHTMLStrict('text' in inline ? inline.text : inline.raw) }]
    }
  })
}

function address(href: string): string | undefined {
  const decoded = decodeHTMLStrict(href)
  return decoded === '' ? undefined : encodeURI(wellFormed(decoded)).replaceAll('%25', '%')
}

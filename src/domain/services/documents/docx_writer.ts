import { decodeHTMLStrict } from 'entities'
import type { MarkedToken, Token, Tokens } from 'marked'
import { FormatError } from '@/core/errors'
import { markdown } from '@/core/markdown'
import { trim, wellFormed } from '@/core/text'
import {
  contentTypes,
  declaration,
  escapeXml,
  officeRelationships,
  relationships,
  writePackage,
} from './office_package'

interface Run {
  readonly text: string
  readonly bold?: boolean
  readonly italic?: boolean
  readonly strike?: boolean
  readonly code?: boolean
  readonly link?: string
}

interface DocParagraph {
  readonly runs: readonly Run[]
  readonly style?: string
  readonly list?: Tokens.List
  /** How many lists its own stands in. */
  readonly level?: number
}

interface DocTable {
  readonly rows: readonly (readonly DocCell[])[]
}

interface DocCell extends DocParagraph {
  readonly align: Tokens.TableCell['align']
}

const word = 'http://schemas.openxmlformats.org/wordprocessingml/2006/main'
const lineBreak: Run = { text: '\n' }
/** Word has no more. */
const deepestLevel = 8

/** Word counts on through a document unless each list has a number of its own; 1 are the bullets. */
interface NumberedList {
  readonly id: number
  readonly level: number
}

interface WrittenDocument {
  readonly file: Uint8Array<ArrayBuffer>
  /** The text only names its pictures. */
  readonly pictures: number
}

/** A Word document with the text's headings, lists, tables, quotes, links and emphasis. */
export function markdownToDocx(text: string): WrittenDocument {
  if (trim(text) === '') throw new FormatError('请输入 Markdown 内容')
  const blocks = markdown.lexer(text)
  const parts = blocks.flatMap((block): readonly (DocParagraph | DocTable)[] =>
    block.type === 'table' ? [tableOf(block as Tokens.Table)] : paragraphsOf(block),
  )
  const paragraphs = parts.flatMap((part) => ('rows' in part ? part.rows.flat() : part))
  if (paragraphs.length === 0) throw new FormatError('没有可导出的文档内容')
  const links = new Map<string, string>()
  for (const { link } of paragraphs.flatMap(({ runs }) => runs)) {
    if (link !== undefined && !links.has(link)) links.set(link, `rId${links.size + 1}`)
  }
  const numbered = new Map<Tokens.List, NumberedList>()
  for (const { list, level = 0 } of paragraphs) {
    if (list?.ordered && !numbered.has(list)) numbered.set(list, { id: numbered.size + 2, level })
  }
  const file = writePackage({
    '[Content_Types].xml': contentTypes({
      'word/document.xml': 'wordprocessingml.document.main',
      'word/styles.xml': 'wordprocessingml.styles',
      'word/numbering.xml': 'wordprocessingml.numbering',
    }),
    '_rels/.rels': relationships([{ id: 'rId1', type: 'officeDocument', target: 'word/document.xml' }]),
    'word/styles.xml': stylesXml,
    'word/numbering.xml': numberingXml(numbered),
    'word/_rels/document.xml.rels': relationships([
      ...[...links].map(([target, id]) => ({ id, type: 'hyperlink', target, isExternal: true })),
      { id: 'rIdStyles', type: 'styles', target: 'styles.xml' },
      { id: 'rIdNumbering', type: 'numbering', target: 'numbering.xml' },
    ]),
    'word/document.xml': documentXml(parts, links, numbered),
  })
  let pictures = 0
  markdown.walkTokens(blocks, ({ type }) => {
    if (type === 'image') pictures++
  })
  return { file, pictures }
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
  return list.items.flatMap(({ tokens }) => {
    const end = tokens.findLastIndex(({ type }) => type !== 'list' && type !== 'space') + 1
    const inner = tokens.slice(end).filter((token): token is Tokens.List => token.type === 'list')
    const item: DocParagraph = { runs: blockRuns(tokens.slice(0, end)), list, level }
    return [item, ...inner.flatMap((list) => listParagraphs(list, Math.min(level + 1, deepestLevel)))]
  })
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
        return block.items.map((item) => blockRuns(item.tokens))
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

function documentXml(
  parts: readonly (DocParagraph | DocTable)[],
  links: ReadonlyMap<string, string>,
  numbered: ReadonlyMap<Tokens.List, NumberedList>,
): string {
  const paragraphXml = ({ runs, style, list, level }: DocParagraph, look = '') => {
    const named = style ? `<w:pStyle w:val="${style}"/>` : ''
    const place = list
      ? `<w:numPr><w:ilvl w:val="${level}"/><w:numId w:val="${numbered.get(list)?.id ?? 1}"/></w:numPr>`
      : ''
    const properties = named || place || look ? `<w:pPr>${named}${place}${look}</w:pPr>` : ''
    const written = runs.map((run) => {
      const id = run.link !== undefined && links.get(run.link)
      return id ? `<w:hyperlink r:id="${id}">${runXml(run)}</w:hyperlink>` : runXml(run)
    })
    return `<w:p>${properties}${written.join('')}</w:p>`
  }
  const cellXml = (cell: DocCell) => paragraphXml(cell, cell.align ? `<w:jc w:val="${cell.align}"/>` : '')
  const body = parts.map((part) =>
    'rows' in part ? tableXml(part.rows.map((row) => row.map(cellXml))) : paragraphXml(part),
  )
  const page =
    '<w:sectPr><w:pgSz w:w="11906" w:h="16838"/><w:pgMar w:top="1440" w:right="1440" w:bottom="1440" w:left="1440"/></w:sectPr>'
  return `${declaration}<w:document xmlns:w="${word}" xmlns:r="${officeRelationships}"><w:body>${body.join('')}${page}</w:body></w:document>`
}

const borders = ['top', 'left', 'bottom', 'right', 'insideH', 'insideV'].map(
  (side) => `<w:${side} w:val="single" w:sz="4" w:space="0" w:color="auto"/>`,
)

/** Over the whole width of the text. Word joins tables that no paragraph stands between. */
function tableXml(rows: readonly (readonly string[])[]): string {
  const columns = rows[0]?.length ?? 1
  const grid = `<w:gridCol w:w="${Math.floor(9026 / columns)}"/>`.repeat(columns)
  const written = rows.map((cells, at) => {
    const [header, ground] =
      at === 0 ? ['<w:trPr><w:tblHeader/></w:trPr>', '<w:shd w:val="clear" w:fill="F2F2F2"/>'] : ['', '']
    return `<w:tr>${header}${cells.map((cell) => `<w:tc><w:tcPr>${ground}</w:tcPr>${cell}</w:tc>`).join('')}</w:tr>`
  })
  const look = `<w:tblPr><w:tblW w:w="5000" w:type="pct"/><w:tblBorders>${borders.join('')}</w:tblBorders></w:tblPr>`
  return `<w:tbl>${look}<w:tblGrid>${grid}</w:tblGrid>${written.join('')}</w:tbl><w:p/>`
}

function runXml({ text, bold, italic, strike, code, link }: Run): string {
  const properties = [
    code && '<w:rStyle w:val="CodeChar"/>',
    bold && '<w:b/>',
    italic && '<w:i/>',
    strike && '<w:strike/>',
    link !== undefined && '<w:color w:val="0563C1"/><w:u w:val="single"/>',
  ].filter(Boolean)
  const look = properties.length > 0 ? `<w:rPr>${properties.join('')}</w:rPr>` : ''
  const lines = text.split('\n').map((line) => line && `<w:t xml:space="preserve">${escapeXml(line)}</w:t>`)
  return `<w:r>${look}${lines.join('<w:br/>')}</w:r>`
}

const headings = [32, 28, 24].map((size, at) => {
  const level = at + 1
  return `<w:style w:type="paragraph" w:styleId="Heading${level}"><w:name w:val="heading ${level}"/><w:basedOn w:val="Normal"/><w:rPr><w:b/><w:sz w:val="${size}"/></w:rPr></w:style>`
})

const stylesXml = [
  `${declaration}<w:styles xmlns:w="${word}">`,
  '<w:style w:type="paragraph" w:default="1" w:styleId="Normal"><w:name w:val="Normal"/></w:style>',
  ...headings,
  '<w:style w:type="paragraph" w:styleId="Quote"><w:name w:val="Quote"/><w:pPr><w:ind w:left="720"/></w:pPr></w:style>',
  '<w:style w:type="character" w:styleId="CodeChar"><w:name w:val="Code Char"/><w:rPr><w:rFonts w:ascii="Consolas" w:hAnsi="Consolas"/></w:rPr></w:style>',
  '</w:styles>',
].join('')

const lists = [
  ['bullet', () => '•'],
  ['decimal', (level: number) => `%${level + 1}.`],
] as const
const listsXml = lists.map(([format, markOf], at) => {
  const levels = Array.from({ length: deepestLevel + 1 }, (_, level) => {
    const indent = `<w:ind w:left="${720 * (level + 1)}" w:hanging="360"/>`
    return `<w:lvl w:ilvl="${level}"><w:start w:val="1"/><w:numFmt w:val="${format}"/><w:lvlText w:val="${markOf(level)}"/><w:pPr>${indent}</w:pPr></w:lvl>`
  })
  return `<w:abstractNum w:abstractNumId="${at}">${levels.join('')}</w:abstractNum>`
})

function numberingXml(numbered: ReadonlyMap<Tokens.List, NumberedList>): string {
  const numbers = Array.from(numbered, ([{ start }, { id, level }]) => {
    const begin = `<w:lvlOverride w:ilvl="${level}"><w:startOverride w:val="${start || 1}"/></w:lvlOverride>`
    return `<w:num w:numId="${id}"><w:abstractNumId w:val="1"/>${begin}</w:num>`
  })
  return `${declaration}<w:numbering xmlns:w="${word}">${listsXml.join('')}<w:num w:numId="1"><w:abstractNumId w:val="0"/></w:num>${numbers.join('')}</w:numbering>`
}

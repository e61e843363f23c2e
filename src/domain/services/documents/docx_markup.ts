import type { Tokens } from 'marked'
import { type DocCell, type DocParagraph, type DocTable, deepestLevel, type Run } from './markdown_parts'
import { declaration, escapeXml, officeRelationships } from './office_package'

const word = 'http://schemas.openxmlformats.org/wordprocessingml/2006/main'

/** Word counts on through a document unless each list has a number of its own; 1 are the bullets. */
export interface NumberedList {
  readonly id: number
  readonly level: number
}

export function documentXml(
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

export const stylesXml = [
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

export function numberingXml(numbered: ReadonlyMap<Tokens.List, NumberedList>): string {
  const numbers = Array.from(numbered, ([{ start }, { id, level }]) => {
    const begin = `<w:lvlOverride w:ilvl="${level}"><w:startOverride w:val="${start || 1}"/></w:lvlOverride>`
    return `<w:num w:numId="${id}"><w:abstractNumId w:val="1"/>${begin}</w:num>`
  })
  return `${declaration}<w:numbering xmlns:w="${word}">${listsXml.join('')}<w:num w:numId="1"><w:abstractNumId w:val="0"/></w:num>${numbers.join('')}</w:numbering>`
}

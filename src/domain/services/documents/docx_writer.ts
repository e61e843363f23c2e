import type { Tokens } from 'marked'
import { FormatError } from '@/core/errors'
import { markdown } from '@/core/markdown'
import { trim } from '@/core/text'
import { documentXml, type NumberedList, numberingXml, stylesXml } from './docx_markup'
import { partsOf } from './markdown_parts'
import { contentTypes, relationships, writePackage } from './office_package'

interface WrittenDocument {
  readonly file: Uint8Array<ArrayBuffer>
  /** The text only names its pictures. */
  readonly pictures: number
}

/** A Word document with the text's headings, lists, tables, quotes, links and emphasis. */
export function markdownToDocx(text: string): WrittenDocument {
  if (trim(text) === '') throw new FormatError('请输入 Markdown 内容')
  const blocks = markdown.lexer(text)
  const parts = blocks.flatMap(partsOf)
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

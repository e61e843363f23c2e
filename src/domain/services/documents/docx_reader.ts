import { FormatError } from '@/core/errors'
import { trim, trimEnd } from '@/core/text'
import { attributeOf, child, type Element, paragraphsIn, readEach } from './docx_elements'
import { itemCounter } from './docx_numbers'
import { type Links, paragraphMarkdown, paragraphText } from './docx_runs'
import { codeFinder, markReader, type ParagraphLook } from './docx_styles'
import { rowsOf, tableMarkdown } from './docx_tables'
import { readElements, readPackage } from './office_package'

const largestFile = 30 * 1024 * 1024
/** Links that share a long address can stand for more than any memory holds. */
const longestResult = 50 * 1024 * 1024
const unreadable = '无法读取 DOCX 压缩结构'

/** Pictures and charts, which Markdown has no text for. */
const pictureElements: ReadonlySet<string> = new Set(['blip', 'imagedata', 'chart', 'relIds'])

interface ReadDocument {
  readonly text: string
  readonly pictures: number
  /** Only their characters are in the text. */
  readonly formulas: number
}

/** The paragraphs and tables of a Word document with their headings, lists, quotes, links, notes and emphasis. */
export function docxToMarkdown(bytes: Uint8Array): ReadDocument {
  if (bytes.length > largestFile) throw new FormatError('Word 文件不能超过 30 MB')
  const bodyName = readRelations(bytes, '').parts.get('officeDocument') ?? 'word/document.xml'
  const { links, parts } = readRelations(bytes, bodyName)
  const partOf = (type: string, name = parts.get(type) ?? `word/${type}.xml`) => ({
    name,
    part: readPackage(bytes, [name], unreadable)[name],
  })
  const { part: body } = partOf('document', bodyName)
  if (!body) throw new FormatError('DOCX 中缺少正文内容')

  const notes = new Map<string, string>()
  for (const kind of ['footnote', 'endnote']) {
    const { name, part } = partOf(`${kind}s`)
    if (part) readNotes(part, kind, readRelations(bytes, name).links, notes)
  }
  const usedNotes: string[] = []
  const noteSign = (name: string) => {
    const note = notes.get(name)
    return note ? `[^${usedNotes.push(note)}]` : ''
  }

  const { part: styles } = partOf('styles')
  const markOf = markReader(styles, itemCounter(partOf('numbering').part))
  const isCode = codeFinder(styles)
  const blocks: string[] = []
  /** The last lines, as long as they are code. */
  let code: string[] = []
  const endCode = () => {
    const text = code.join('\n').replace(/^\s*\n|\s+$/g, '')
    if (text) blocks.push(`\`\`\`\n${text}\n\`\`\``)
    code = []
  }
  let pictures = 0
  let formulas = 0
  let length = 0
  const read = (element: Element, isInTable = false) =>
    [...paragraphsIn(element)].flatMap((paragraph) => {
      // A new page often begins within its heading.
      const text = trimEnd(paragraphMarkdown(paragraph, links, noteSign)).replace(/^\n+/, '')
      length += text.length
      if (length > longestResult) throw new FormatError('Word 文档的内容过多，请拆分后再转换')
      const mark = markOf({ ...lookOf(paragraph), isInTable }, text !== '')
      return mark || text ? [marked(mark, text)] : []
    })
  readEach(
    body,
    ['p', 'tbl', 'altChunk'],
    (outermost) => {
      if (outermost.name === 'p' && isCode(lookOf(outermost))) {
        code.push(paragraphText(outermost))
        return
      }
      endCode()
      blocks.push(
        ...(outermost.name === 'tbl'
          ? tableBlocks(outermost, (cell) => read(cell, true))
          : read(outermost).map(withFence)),
      )
    },
    (name) => {
      if (pictureElements.has(name)) pictures++
      else if (name === 'oMath') formulas++
      // Web pages that export to Word put themselves into the file whole.
      else if (name === 'altChunk') {
        throw new FormatError('文档里嵌有网页或另一份文件，请先用 Word 或 WPS 打开并保存，再转换')
      }
    },
  )
  endCode()
  if (blocks.length === 0) throw new FormatError('Word 文档中没有可转换的文字')
  const text = [...blocks, ...usedNotes.map((note, at) => `[^${at + 1}]: ${note}`)].join('\n\n')
  return { text, pictures, formulas }
}

/** Code of several lines: between single marks Markdown would make one of them. */
function withFence(block: string): string {
  return /^`[^`]*\n[^`]*`$/.test(block) ? `\`\`\`\n${block.slice(1, -1)}\n\`\`\`` : block
}

/** Tables with a single column, or with headings in them, only lay out a page. */
function tableBlocks(table: Element, read: (cell: Element) => string[]): string[] {
  const blocks: string[] = []
  const rows = rowsOf(table, (cell) => {
    const texts = read(cell)
    blocks.push(...texts)
    return texts.join('\n')
  })
  const isLayout = rows.every((row) => row.length < 2) || blocks.some((text) => /^#+ /.test(text))
  return isLayout || blocks.length === 0 ? blocks : [tableMarkdown(rows)]
}

/** A heading ends with its line. */
function marked(mark: string, text: string): string {
  return mark + (mark.startsWith('#') ? text.replace(/\s*\n\s*/g, ' ') : text)
}

interface Relations {
  /** Addresses by their ids. */
  readonly links: Links
  /** The names of the parts that belong to this one, such as its "styles": some online editors write "word/styles2.xml". */
  readonly parts: ReadonlyMap<string, string>
}

/** What a part refers to; the package itself has no name. Without a readable list, links become plain text. */
function readRelations(bytes: Uint8Array, name: string): Relations {
  const folder = name.replace(/[^/]*$/, '')
  const listName = `${folder}_rels/${name.slice(folder.length)}.rels`
  const list = readPackage(bytes, [listName], unreadable)[listName]
  const links = new Map<string, string>()
  const parts = new Map<string, string>()
  if (!list) return { links, parts }
  try {
    readElements(list, '', {
      open(_, { Id, Type = '', Target }) {
        if (Target === undefined) return
        if (Id !== undefined) links.set(Id, Target)
        parts.set(Type.replace(/^.*\//, ''), Target.startsWith('/') ? Target.slice(1) : folder + Target)
      },
    })
    return { links, parts }
  } catch {
    return { links: new Map(), parts }
  }
}

/** Adds each note's text under a name such as "footnote 2". */
function readNotes(part: Uint8Array, kind: string, links: Links, notes: Map<string, string>): void {
  readEach(part, [kind], (note) => {
    const paragraphs = [...paragraphsIn(note)].map((paragraph) => trim(paragraphMarkdown(paragraph, links)))
    notes.set(`${kind} ${attributeOf(note, 'id')}`, paragraphs.filter(Boolean).join('\n'))
  })
}

function lookOf(paragraph: Element): ParagraphLook {
  const properties = child(paragraph, 'pPr')
  const numbering = child(properties, 'numPr')
  return {
    style: attributeOf(child(properties, 'pStyle')),
    numbering: attributeOf(child(numbering, 'numId')),
    level: attributeOf(child(numbering, 'ilvl')),
  }
}

import { FormatError } from '@/core/errors'
import { trimEnd } from '@/core/text'
import { parseXml, type XmlElement, type XmlNode } from '@/core/xml'
import { partText, readPackage } from './office_package'

const largestFile = 30 * 1024 * 1024
const bodyPart = 'word/document.xml'
const linksPart = 'word/_rels/document.xml.rels'

type Links = ReadonlyMap<string, string>

/** The paragraphs of a Word document with their headings, lists, quotes, links and emphasis. */
export function docxToMarkdown(bytes: Uint8Array): string {
  if (bytes.length > largestFile) throw new FormatError('Word 文件不能超过 30 MB')
  const parts = readPackage(bytes, [bodyPart, linksPart], '无法读取 DOCX 压缩结构')
  const body = parts[bodyPart]
  if (!body) throw new FormatError('DOCX 中缺少正文内容')
  const links = readRelationships(parts[linksPart])
  const blocks = [...descendants([readRoot(body)])]
    .filter((element) => localName(element) === 'p')
    .map((paragraph) => blockOf(paragraph, links))
    .filter(Boolean)
  if (blocks.length === 0) throw new FormatError('Word 文档中没有可转换的文字')
  return blocks.join('\n\n')
}

function readRoot(body: Uint8Array): XmlElement {
  try {
    return parseXml(partText(body)).root
  } catch {
    throw new FormatError('Word 正文 XML 损坏')
  }
}

/** Without a readable list of them, links become plain text. */
function readRelationships(part: Uint8Array | undefined): Links {
  if (!part) return new Map()
  try {
    const entries = [...descendants([parseXml(partText(part)).root])].flatMap(({ attributes }) => {
      const [id, target] = [attributes.get('Id'), attributes.get('Target')]
      return id !== undefined && target !== undefined ? [[id, target] as const] : []
    })
    return new Map(entries)
  } catch {
    return new Map()
  }
}

function localName({ name }: XmlElement): string {
  return name.slice(name.indexOf(':', 1) + 1)
}

/** In the document's order. Newer features stand there twice, once more for older programs: that copy is left out. */
function* descendants(nodes: readonly XmlNode[]): Generator<XmlElement> {
  for (const node of nodes) {
    if (node.kind !== 'element' || localName(node) === 'Fallback') continue
    yield node
    yield* descendants(node.children)
  }
}

function descendant({ children }: XmlElement, name: string): XmlElement | undefined {
  for (const element of descendants(children)) if (localName(element) === name) return element
  return undefined
}

function attributeOf(element: XmlElement | undefined): string | undefined {
  return element?.attributes.get('w:val') ?? element?.attributes.get('val')
}

function blockOf(paragraph: XmlElement, links: Links): string {
  const text = trimEnd(paragraphMarkdown(paragraph, links))
  if (text === '') return ''
  const style = attributeOf(descendant(paragraph, 'pStyle')) ?? ''
  const level = /^Heading([1-6])$/i.exec(style)?.[1]
  if (level) return `${'#'.repeat(Number(level))} ${text}`
  if (style === 'Quote') return `> ${text}`
  if (!descendant(paragraph, 'numPr')) return text
  return `${attributeOf(descendant(paragraph, 'numId')) === '2' ? '1.' : '-'} ${text}`
}

const runsOf = ({ children }: XmlElement) =>
  children.filter((child): child is XmlElement => child.kind === 'element' && localName(child) === 'r')

function paragraphMarkdown(paragraph: XmlElement, links: Links): string {
  let markdown = ''
  let runs: Run[] = []
  const endRuns = () => {
    markdown += marked(runs)
    runs = []
  }
  for (const child of paragraph.children) {
    if (child.kind !== 'element') continue
    if (localName(child) === 'r') runs.push(readRun(child))
    if (localName(child) !== 'hyperlink') continue
    endRuns()
    const text = marked(runsOf(child).map(readRun))
    const target = links.get(child.attributes.get('r:id') ?? child.attributes.get('id') ?? '')
    markdown += target === undefined ? text : `[${text}](${target})`
  }
  endRuns()
  return markdown
}

interface Run {
  readonly text: string
  readonly marks: readonly Mark[]
}

/** The outermost first. */
const marks = ['**', '*', '~~', '`'] as const
type Mark = (typeof marks)[number]

function readRun(run: XmlElement): Run {
  let text = ''
  for (const element of descendants(run.children)) {
    if (localName(element) === 't') text += textOf(element)
    else if (localName(element) === 'br') text += '\n'
  }
  const properties = descendant(run, 'rPr')
  const isMarked: Readonly<Record<Mark, boolean>> = {
    '**': has(properties, 'b'),
    '*': has(properties, 'i'),
    '~~': has(properties, 'strike'),
    '`': properties !== undefined && descendant(properties, 'rStyle')?.attributes.get('w:val') === 'CodeChar',
  }
  return { text, marks: marks.filter((mark) => isMarked[mark]) }
}

function has(properties: XmlElement | undefined, name: string): boolean {
  return properties !== undefined && descendant(properties, name) !== undefined
}

/** Word cuts a text into runs wherever it was edited: neighbours with the same look share their marks. */
function marked(runs: readonly Run[], [mark, ...inner]: readonly Mark[] = marks): string {
  if (!mark) return runs.map(({ text }) => text).join('')
  let markdown = ''
  for (let start = 0; start < runs.length; ) {
    const isMarked = runs[start]?.marks.includes(mark)
    let end = start + 1
    while (end < runs.length && runs[end]?.marks.includes(mark) === isMarked) end++
    const text = marked(runs.slice(start, end), inner)
    // Marks hold only beside a character.
    markdown += isMarked ? text.replace(/^(\s*)(\S(?:.*\S)?)(\s*)$/s, `$1${mark}$2${mark}$3`) : text
    start = end
  }
  return markdown
}

function textOf({ children }: XmlElement): string {
  return children.map((child) => (child.kind === 'element' ? textOf(child) : child.text)).join('')
}

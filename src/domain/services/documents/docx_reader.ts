import { FormatError } from '@/core/errors'
import { trimEnd } from '@/core/text'
import { type Attributes, readElements, readPackage } from './office_package'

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
  const blocks = readBlocks(body, readLinks(parts[linksPart])).filter(Boolean)
  if (blocks.length === 0) throw new FormatError('Word 文档中没有可转换的文字')
  return blocks.join('\n\n')
}

/** Without a readable list of them, links become plain text. */
function readLinks(part: Uint8Array | undefined): Links {
  const links = new Map<string, string>()
  if (!part) return links
  try {
    readElements(part, '链接列表损坏', {
      open(_, { Id, Target }) {
        if (Id !== undefined && Target !== undefined) links.set(Id, Target)
      },
    })
    return links
  } catch {
    return new Map()
  }
}

interface Element {
  readonly name: string
  readonly attributes: Attributes
  readonly children: Element[]
  text: string
}

/** Whoever walks through a paragraph calls itself for each level. */
const deepest = 500

/** Only one paragraph is held at a time; those in its text boxes follow it. */
function readBlocks(body: Uint8Array, links: Links): string[] {
  const blocks: string[] = []
  /** From the paragraph to the element that is being read. */
  const open: Element[] = []
  /** Newer features stand there twice, once more for older programs: that copy is left out. */
  let copies = 0
  readElements(body, 'Word 正文 XML 损坏', {
    open(name, attributes) {
      if (name === 'Fallback') copies++
      if (copies > 0 || (open.length === 0 && name !== 'p')) return
      if (open.length === deepest) throw new Error('too deep')
      const element: Element = { name, attributes, children: [], text: '' }
      open.at(-1)?.children.push(element)
      open.push(element)
    },
    close(name) {
      if (copies > 0) {
        if (name === 'Fallback') copies--
        return
      }
      const element = open.pop()
      if (!element || open.length > 0) return
      for (const inner of descendants([element])) if (inner.name === 'p') blocks.push(blockOf(inner, links))
    },
    text(text) {
      const element = open.at(-1)
      if (element && copies === 0) element.text += text
    },
  })
  return blocks
}

/** In the document's order. */
function* descendants(elements: readonly Element[]): Generator<Element> {
  for (const element of elements) {
    yield element
    yield* descendants(element.children)
  }
}

function descendant({ children }: Element, name: string): Element | undefined {
  for (const child of children) {
    const found = child.name === name ? child : descendant(child, name)
    if (found) return found
  }
  return undefined
}

function attributeOf(element: Element | undefined): string | undefined {
  return element?.attributes['w:val'] ?? element?.attributes.val
}

function blockOf(paragraph: Element, links: Links): string {
  const text = trimEnd(paragraphMarkdown(paragraph, links))
  if (text === '') return ''
  const style = attributeOf(descendant(paragraph, 'pStyle')) ?? ''
  const level = /^Heading([1-6])$/i.exec(style)?.[1]
  if (level) return `${'#'.repeat(Number(level))} ${text}`
  if (style === 'Quote') return `> ${text}`
  if (!descendant(paragraph, 'numPr')) return text
  return `${attributeOf(descendant(paragraph, 'numId')) === '2' ? '1.' : '-'} ${text}`
}

function paragraphMarkdown(paragraph: Element, links: Links): string {
  let markdown = ''
  let runs: Run[] = []
  const endRuns = () => {
    markdown += marked(runs)
    runs = []
  }
  for (const child of paragraph.children) {
    if (child.name === 'r') runs.push(readRun(child))
    if (child.name !== 'hyperlink') continue
    endRuns()
    const text = marked(child.children.filter(({ name }) => name === 'r').map(readRun))
    const target = links.get(child.attributes['r:id'] ?? child.attributes.id ?? '')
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

function readRun(run: Element): Run {
  let text = ''
  for (const element of descendants(run.children)) {
    if (element.name === 't') text += element.text
    else if (element.name === 'br') text += '\n'
  }
  const properties = descendant(run, 'rPr')
  const isMarked: Readonly<Record<Mark, boolean>> = {
    '**': has(properties, 'b'),
    '*': has(properties, 'i'),
    '~~': has(properties, 'strike'),
    '`': properties !== undefined && descendant(properties, 'rStyle')?.attributes['w:val'] === 'CodeChar',
  }
  return { text, marks: marks.filter((mark) => isMarked[mark]) }
}

function has(properties: Element | undefined, name: string): boolean {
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

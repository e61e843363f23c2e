import { FormatError } from '@/core/errors'
import { trimEnd } from '@/core/text'
import { markReader, type ParagraphLook, wordAttribute } from './docx_styles'
import { type Attributes, readElements, readPackage } from './office_package'

const largestFile = 30 * 1024 * 1024
const packageLinks = '_rels/.rels'
const unreadable = '无法读取 DOCX 压缩结构'
const stylesPart = 'word/styles.xml'
const numberingPart = 'word/numbering.xml'

type Links = ReadonlyMap<string, string>

/** The paragraphs of a Word document with their headings, lists, quotes, links and emphasis. */
export function docxToMarkdown(bytes: Uint8Array): string {
  if (bytes.length > largestFile) throw new FormatError('Word 文件不能超过 30 MB')
  const bodyPart = findBody(readPackage(bytes, [packageLinks], unreadable)[packageLinks])
  const linksPart = bodyPart.replace(/[^/]*$/, '_rels/$&.rels')
  const parts = readPackage(bytes, [bodyPart, linksPart, stylesPart, numberingPart], unreadable)
  const body = parts[bodyPart]
  if (!body) throw new FormatError('DOCX 中缺少正文内容')
  const links = readLinks(parts[linksPart])
  const markOf = markReader(parts[stylesPart], parts[numberingPart])
  const blocks = readParagraphs(body, (paragraph) => {
    const text = trimEnd(paragraphMarkdown(paragraph, links))
    return text && markOf(lookOf(paragraph)) + text
  })
  if (blocks.length === 0) throw new FormatError('Word 文档中没有可转换的文字')
  return blocks.join('\n\n')
}

/** Some online editors write "word/document2.xml". */
function findBody(links: Uint8Array | undefined): string {
  let body = 'word/document.xml'
  if (!links) return body
  try {
    readElements(links, '', {
      open(_, { Type = '', Target = '' }) {
        if (Type.endsWith('/officeDocument')) body = Target.replace(/^\//, '')
      },
    })
  } catch {}
  return body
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

/** Copies for older programs, texts that were moved or deleted while changes are tracked, and how a word is spoken. */
const leftOut: ReadonlySet<string> = new Set(['Fallback', 'moveFrom', 'del', 'rt'])

/** Only one paragraph is held at a time; those in its text boxes follow it. */
function readParagraphs(body: Uint8Array, read: (paragraph: Element) => string): string[] {
  const blocks: string[] = []
  /** From the paragraph to the element that is being read. */
  const open: Element[] = []
  let depthLeftOut = 0
  readElements(body, 'Word 正文 XML 损坏', {
    open(name, attributes) {
      if (leftOut.has(name)) depthLeftOut++
      if (depthLeftOut > 0 || (open.length === 0 && name !== 'p')) return
      if (open.length === deepest) throw new Error('too deep')
      const element: Element = { name, attributes, children: [], text: '' }
      open.at(-1)?.children.push(element)
      open.push(element)
    },
    close(name) {
      if (depthLeftOut > 0) {
        if (leftOut.has(name)) depthLeftOut--
        return
      }
      const element = open.pop()
      if (!element || open.length > 0) return
      for (const paragraph of paragraphsIn(element)) {
        const block = read(paragraph)
        if (block) blocks.push(block)
      }
    },
    text(text) {
      const element = open.at(-1)
      if (element && depthLeftOut === 0) element.text += text
    },
  })
  return blocks
}

/** In the document's order. */
function* paragraphsIn(element: Element): Generator<Element> {
  if (element.name === 'p') yield element
  for (const child of element.children) yield* paragraphsIn(child)
}

/** Without those of paragraphs in text boxes, which are read by themselves. */
function* descendants(element: Element): Generator<Element> {
  for (const child of element.children) {
    if (child.name === 'p') continue
    yield child
    yield* descendants(child)
  }
}

function child(element: Element | undefined, name: string): Element | undefined {
  return element?.children.find((child) => child.name === name)
}

function attributeOf(element: Element | undefined): string | undefined {
  return wordAttribute(element?.attributes, 'val')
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

function paragraphMarkdown(paragraph: Element, links: Links): string {
  let markdown = ''
  let runs: Run[] = []
  const endRuns = () => {
    markdown += marked(runs)
    runs = []
  }
  for (const part of partsOf(paragraph)) {
    if (part.name === 'r') {
      runs.push(readRun(part))
      continue
    }
    endRuns()
    const text = marked([...partsOf(part)].map(readRun))
    const target = links.get(part.attributes['r:id'] ?? part.attributes.id ?? '')
    markdown += target === undefined ? text : `[${text}](${target})`
  }
  endRuns()
  return markdown
}

/** Its runs and links, also those in content controls, smart tags and tracked insertions. */
function* partsOf(element: Element): Generator<Element> {
  for (const child of element.children) {
    if (child.name === 'r' || child.name === 'hyperlink') yield child
    else if (child.name !== 'p') yield* partsOf(child)
  }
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
  for (const element of descendants(run)) {
    if (element.name === 't') text += element.text
    else if (element.name === 'br') text += '\n'
    else if (element.name === 'tab') text += ' '
  }
  const properties = child(run, 'rPr')
  const isMarked: Readonly<Record<Mark, boolean>> = {
    '**': isOn(child(properties, 'b')),
    '*': isOn(child(properties, 'i')),
    '~~': isOn(child(properties, 'strike')),
    '`': attributeOf(child(properties, 'rStyle')) === 'CodeChar',
  }
  return { text, marks: marks.filter((mark) => isMarked[mark]) }
}

function isOn(property: Element | undefined): boolean {
  return property !== undefined && !/^(?:0|false|off)$/.test(attributeOf(property) ?? '')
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

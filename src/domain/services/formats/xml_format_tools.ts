import { FormatError } from '@/core/errors'
import { normalizeLineBreaks, trim, trimStart } from '@/core/text'
import { parseXml, type XmlElement, type XmlNode } from '@/core/xml'

export type XmlOutputMode = 'pretty' | 'compact'

interface XmlFormatOptions {
  readonly mode: XmlOutputMode
  readonly indent: string
  readonly keepDeclaration: boolean
  readonly stripWhitespace: boolean
}

export interface XmlFormatResult {
  readonly text: string
  readonly rootName: string
  readonly elementCount: number
  readonly attributeCount: number
  readonly commentCount: number
}

/** Web pages indent code with blanks that are letters to XML. */
const oddMargin = /^[ \t\n]*\n[ \t\u00a0\u3000\u200b]+$/
const beforeTags = /(?:^|>)[\s\u200b]+(?=<|$)/g

/** Names, values and texts stay letter by letter; only the white space between tags changes. */
export function format(text: string, options: XmlFormatOptions): XmlFormatResult {
  if (trimStart(text) === '') throw new FormatError('请输入 XML 内容')
  const source = normalizeLineBreaks(text)
  const start = source.search(/<[^?!]/)
  // Before the root, where no text may stand, such blanks would be a fault.
  const head = source.slice(0, start).replace(beforeTags, (blanks) => blanks.replace(/[\u00a0\u3000\u200b]/g, ' '))
  const { root, nodes } = parseXml(head + source.slice(start))
  const kept = nodes.filter(({ kind }) => options.keepDeclaration || kind !== 'declaration')
  return { text: trim(layOut(kept, options)), rootName: root.name, ...countsOf(nodes) }
}

function countsOf(nodes: readonly XmlNode[]) {
  const counts = { elementCount: 0, attributeCount: 0, commentCount: 0 }
  const count = (node: XmlNode) => {
    if (node.kind === 'comment') counts.commentCount++
    if (node.kind !== 'element') return
    counts.elementCount++
    counts.attributeCount += node.attributes.size
    node.children.forEach(count)
  }
  nodes.forEach(count)
  return counts
}

function layOut(nodes: readonly XmlNode[], { mode, indent, stripWhitespace }: XmlFormatOptions): string {
  const isPretty = mode === 'pretty'

  const write = (node: XmlNode, margin: string): string => {
    if (node.kind !== 'element') return node.source
    const { name, children } = node
    const tag = openingTag(node)
    if (children.length === 0) return node.source.endsWith('/>') ? `${tag}/>` : `${tag}></${name}>`
    const content = isExact(node, stripWhitespace) ? sourceOf(children) : list(children, margin)
    return content ? `${tag}>${content}</${name}>` : `${tag}/>`
  }

  /** `margin` is the line break with the indentation of what stands around. */
  const list = (nodes: readonly XmlNode[], margin: string): string => {
    const isLayout = isPretty && nodes.some(({ kind }) => kind !== 'text')
    const kept = stripWhitespace || isLayout ? nodes.filter((node) => !isBlank(node)) : nodes
    if (!isPretty || kept.some(isText)) return kept.map((node) => write(node, '')).join('')
    const inner = margin + indent
    return kept.map((node) => inner + write(node, inner)).join('') + (kept.length > 0 ? margin : '')
  }

  return isPretty
    ? nodes
        .filter((node) => !isBlank(node))
        .map((node) => write(node, '\n'))
        .join('\n')
    : list(nodes, '')
}

/** Whether white space in an element may belong to what it says: between words, and where the document asks to keep it. */
function isExact({ attributes, children }: XmlElement, stripWhitespace: boolean): boolean {
  if (attributes.get('xml:space') === 'preserve') return true
  const hasWords = children.some((node) => node.kind === 'text' && !isBlank(node))
  const hasData = children.some(({ kind }) => kind === 'cdata')
  return hasWords || (hasData && (!stripWhitespace || children.some(({ kind }) => kind === 'element')))
}

const attribute = /\s+([^\s=]+)\s*=\s*("[^"]*"|'[^']*')/y

/** Without its ">", on one line unless a value breaks it. */
function openingTag({ name, source }: XmlElement): string {
  let tag = `<${name}`
  attribute.lastIndex = tag.length
  for (let found = attribute.exec(source); found; found = attribute.exec(source)) tag += ` ${found[1]}=${found[2]}`
  return tag
}

/** Only these four characters are white space to XML; a "　" is a text, unless it begins the line of a tag. */
function isBlank({ kind, source }: XmlNode): boolean {
  return kind === 'text' && (!/[^ \t\n\r]/.test(source) || oddMargin.test(source))
}

function isText({ kind }: XmlNode): boolean {
  return kind === 'text' || kind === 'cdata'
}

function sourceOf(nodes: readonly XmlNode[]): string {
  return nodes.map(({ source }) => source).join('')
}

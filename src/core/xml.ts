import { SaxesParser } from 'saxes'
import { FormatError } from './errors'
import { trimStart } from './text'
import { xmlFault } from './xml_faults'

export interface XmlElement {
  readonly kind: 'element'
  /** With its prefix, as in "w:p". */
  readonly name: string
  readonly attributes: ReadonlyMap<string, string>
  readonly children: readonly XmlNode[]
  /** All of it as it was written. */
  readonly source: string
}

interface XmlLeaf {
  readonly kind: 'text' | 'cdata' | 'comment' | 'instruction' | 'doctype' | 'declaration'
  /** What it says: references such as "&lt;" are resolved. */
  readonly text: string
  readonly source: string
}

export type XmlNode = XmlElement | XmlLeaf

export interface XmlDocument {
  readonly root: XmlElement
  /** The root and what stands around it. */
  readonly nodes: readonly XmlNode[]
}

export class XmlFormatError extends FormatError {
  /** What is wrong, and where, for sentences of one's own. */
  readonly reason: string

  constructor(reason: string) {
    super(`XML 语法错误：${reason}`)
    this.reason = reason
  }
}

/** Whoever walks through a document may call itself for each level. */
const deepest = 500

const entities = { amp: '&', gt: '>', lt: '<', quot: '"', apos: "'" }

/** Tells of one node after the other, and throws at the first fault unless somebody listens to its errors. */
export function xmlParser(): SaxesParser {
  const parser = new SaxesParser()
  // The parser's own table also takes "&toString;" for an entity.
  parser.ENTITIES = Object.assign(Object.create(null), entities)
  return parser
}

/** One for all elements without any: a long document has very many. */
const noAttributes: ReadonlyMap<string, string> = new Map()

interface OpenElement {
  readonly name: string
  readonly start: number
  readonly attributes: ReadonlyMap<string, string>
  /** How many finished nodes stand before its children. */
  readonly nodesBefore: number
}

/** Prefixes need no declaration. All nodes' sources together are the text again. */
export function parseXml(text: string): XmlDocument {
  const parser = xmlParser()
  /** Those that are finished and not yet in their element. */
  const nodes: XmlNode[] = []
  const open: OpenElement[] = []
  let root: XmlElement | undefined
  /** The element that the newest closing tag ends. */
  let closed: OpenElement | undefined
  /** Nothing may stand before an XML declaration, but pasted texts often begin with an empty line. */
  const begin = text.length - trimStart(text).length
  /** Where the next node begins. */
  let start = begin
  let hasOutsideEntities = false

  /** How far the text is read. */
  const position = () => begin + parser.position
  const addLeaf = (kind: XmlLeaf['kind'], said: string, end = position()) => {
    nodes.push({ kind, text: said, source: text.slice(start, end) })
    start = end
  }

  parser.on('xmldecl', () => addLeaf('declaration', ''))
  parser.on('processinginstruction', ({ target, body }) => addLeaf('instruction', `${target} ${body}`))
  parser.on('cdata', (said) => addLeaf('cdata', said))
  // Reported before its ">".
  parser.on('comment', (said) => addLeaf('comment', said, position() + 1))
  // Reported behind the next "<", or at the end.
  parser.on('text', (said) => addLeaf('text', said, position() - (text[position() - 1] === '<' ? 1 : 0)))
  parser.on('doctype', (said) => {
    addLeaf('doctype', said)
    hasOutsideEntities = /^\s*\S+\s+(?:PUBLIC|SYSTEM)\s/.test(said)
    for (const [, name = '', inDouble, inSingle] of said.matchAll(/<!ENTITY\s+([^\s%]+)\s+(?:"([^"]*)|'([^']*))?/g)) {
      // The parser would pass over an empty one without a word, and others stand for what another file holds.
      parser.ENTITIES[name] = inDouble || inSingle || `&${name};`
    }
  })

  parser.on('opentag', ({ name, attributes }) => {
    if (open.length >= deepest) throw new FormatError('XML 嵌套层级过深')
    const entries = Object.entries(attributes)
    const attributesByName = entries.length > 0 ? new Map(entries) : noAttributes
    open.push({ name, start, attributes: attributesByName, nodesBefore: nodes.length })
    start = position()
  })
  parser.on('closetag', () => {
    closed = open.pop()
    if (!closed) return
    const { name, attributes, nodesBefore, start: from } = closed
    start = position()
    root = { kind: 'element', name, attributes, children: nodes.splice(nodesBefore), source: text.slice(from, start) }
    nodes.push(root)
  })

  parser.on('error', ({ message }) => {
    if (hasOutsideEntities && message.endsWith('undefined entity.')) return
    const element = message.endsWith('unexpected close tag.') ? closed : open.at(-1)
    throw new XmlFormatError(xmlFault(message, text, { from: start, to: position(), element }))
  })
  parser.write(text.slice(begin)).close()
  if (!root) throw new XmlFormatError('缺少根元素')
  return { root, nodes }
}

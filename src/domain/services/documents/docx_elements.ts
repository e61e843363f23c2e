import { wordAttribute } from './docx_parts'
import { type Attributes, readElements } from './office_package'

export interface Element {
  readonly name: string
  readonly attributes: Attributes
  readonly children: Element[]
  text: string
}

/** Whoever walks through a paragraph calls itself for each level. */
const deepest = 500

/** Copies for older programs, texts that were moved or deleted while changes are tracked, and how a word is spoken. */
const leftOut: ReadonlySet<string> = new Set(['Fallback', 'moveFrom', 'del', 'rt'])

/** Only one of the wanted elements, such as the paragraphs, is held at a time. `meet` hears of all that stand in them. */
export function readEach(
  part: Uint8Array,
  wanted: readonly string[],
  read: (element: Element) => void,
  meet?: (name: string) => void,
): void {
  /** From the wanted element to the one that is being read. */
  const open: Element[] = []
  let depthLeftOut = 0
  readElements(part, 'Word 正文 XML 损坏', {
    open(name, attributes) {
      if (leftOut.has(name)) depthLeftOut++
      if (depthLeftOut > 0 || (open.length === 0 && !wanted.includes(name))) return
      if (open.length === deepest) throw new Error('too deep')
      const element: Element = { name, attributes, children: [], text: '' }
      open.at(-1)?.children.push(element)
      open.push(element)
      meet?.(name)
    },
    close(name) {
      if (depthLeftOut > 0) {
        if (leftOut.has(name)) depthLeftOut--
        return
      }
      const element = open.pop()
      if (element && open.length === 0) read(element)
    },
    text(text) {
      const element = open.at(-1)
      if (element && depthLeftOut === 0) element.text += text
    },
  })
}

/** In the document's order: those in a paragraph's text boxes follow it. */
export function* paragraphsIn(element: Element): Generator<Element> {
  if (element.name === 'p') yield element
  for (const child of element.children) yield* paragraphsIn(child)
}

/** Without those of paragraphs in text boxes, which are read by themselves. */
export function* descendants(element: Element): Generator<Element> {
  for (const child of element.children) {
    if (child.name === 'p') continue
    yield child
    yield* descendants(child)
  }
}

export function child(element: Element | undefined, name: string): Element | undefined {
  return element?.children.find((child) => child.name === name)
}

export function attributeOf(element: Element | undefined, name = 'val'): string | undefined {
  return wordAttribute(element?.attributes, name)
}

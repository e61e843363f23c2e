import type { ItemCounter, ItemNumber } from './docx_numbers'
import { readAside, wordAttribute } from './docx_parts'

/** How a paragraph is named and numbered. */
export interface ParagraphLook {
  readonly style?: string
  readonly numbering?: string
  readonly level?: string
  readonly isInTable?: boolean
}

interface Style {
  name?: string
  parent?: string
  numbering?: string
  level?: string
}

type Styles = ReadonlyMap<string, Style>

/**
 * What Markdown puts in front of one paragraph after the other: "## ", "> ", "1. ", "    - ", "第一条 " or nothing. Markdown
 * counts itself, but not on behind a paragraph in between. Whoever has no text only counts.
 */
export function markReader(stylesPart: Uint8Array | undefined, counter: ItemCounter) {
  const styles = readStyles(stylesPart)
  /** The levels of the items that the next one may stand under. */
  let outer: readonly number[] = []
  return ({ style = '', isInTable, ...own }: ParagraphLook, hasText: boolean): string => {
    const family = withParents(style, styles)
    const { numbering, level } = numberingOf(own, style, family, counter)
    // 0 takes away the numbering that the style has.
    const isItem = numbering !== undefined && numbering !== '0'
    const item = isItem ? counter.count(numbering, level) : undefined
    // Many tables count their rows in an empty column.
    if (!hasText) return isInTable && item ? item.label : ''
    const earlier = outer
    outer = []
    // Programs that name their styles in another language still keep Word's ids.
    for (const name of [...family.map(({ name = '' }) => name), style]) {
      const depth = /^heading ?([1-6])$/i.exec(name)?.[1]
      if (depth) return `${'#'.repeat(Number(depth))} ${item ? written(item) : ''}`
      if (/^(?:intense )?quote$/i.test(name)) return `> ${item ? written(item) : ''}`
    }
    if (!isItem) return ''
    const above = earlier.filter((depth) => depth < level)
    const indent = '    '.repeat(above.length)
    outer = [...above, level]
    if (!item) return `${indent}- `
    if (item.sign) {
      const isNext = earlier.includes(level) && !isInTable
      return `${indent}${isNext ? 1 : item.number}${item.sign} `
    }
    // Markdown can't count so.
    outer = above
    // What it writes must not begin a list of its own.
    return indent + written(item).replace(/^(?=[-+*>#])|(?<=^\d+)(?=[.)]\s)/, '\\')
  }
}

/** Wide signs have their blank already. */
function written({ label, gap }: ItemNumber): string {
  return label && label + (/[、．）】：]$/.test(label) ? '' : gap)
}

/** A style may leave it to the list on which level it is. */
function numberingOf(own: Omit<ParagraphLook, 'style'>, style: string, family: readonly Style[], counter: ItemCounter) {
  const parent = family.find(({ numbering }) => numbering)
  const numbering = own.numbering ?? parent?.numbering
  const level = own.level ?? (own.numbering ? undefined : (parent?.level ?? counter.levelOf(numbering ?? '', style)))
  return { numbering, level: Number(level ?? 0) }
}

/** Tells whether a paragraph is a piece of code: pasted from web pages, or written by programs that know Markdown. */
export function codeFinder(stylesPart: Uint8Array | undefined) {
  const styles = readStyles(stylesPart)
  return ({ style = '' }: ParagraphLook): boolean =>
    withParents(style, styles).some(({ name = '' }) =>
      /^(?:html preformatted|preformatted text|source code)$/i.test(name),
    )
}

/** A style's id follows the language of the Word that wrote the file, its name does not. */
function readStyles(part: Uint8Array | undefined): Styles {
  const styles = new Map<string, Style>()
  let style: Style = {}
  readAside(part, (name, attributes) => {
    const value = wordAttribute(attributes, 'val')
    if (name === 'style') {
      style = {}
      styles.set(wordAttribute(attributes, 'styleId') ?? '', style)
    } else if (name === 'name') style.name = value
    else if (name === 'basedOn') style.parent = value
    else if (name === 'numId') style.numbering = value
    else if (name === 'ilvl') style.level = value
  })
  return styles
}

/** The style and those that it is based on; a style that isn't listed is known by its id. */
function withParents(id: string, styles: Styles): Style[] {
  const family = new Set<Style>()
  let style: Style | undefined = styles.get(id) ?? { name: id }
  while (style && !family.has(style)) {
    family.add(style)
    style = styles.get(style.parent ?? '')
  }
  return [...family]
}

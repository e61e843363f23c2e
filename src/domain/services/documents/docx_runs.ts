import { attributeOf, child, descendants, type Element } from './docx_elements'
import { symbolText } from './docx_symbols'

/** Addresses by the ids that links name. */
export type Links = ReadonlyMap<string, string>

/** A note's sign is what stands in the text for a name such as "footnote 2". */
export function paragraphMarkdown(paragraph: Element, links: Links, noteSign = (_name: string) => ''): string {
  let markdown = ''
  let runs: Run[] = []
  let address: string | undefined
  const endRuns = () => {
    const text = marked(runs)
    markdown += text && address !== undefined ? `[${text}](${address})` : text
    runs = []
  }
  const fields = fieldReader()
  for (const { run, link } of runsOf(paragraph, links)) {
    const next = link ?? fields.linkOf(run)
    if (next !== address) endRuns()
    address = next
    runs.push(readRun(run, noteSign))
  }
  endRuns()
  return markdown
}

/** The text as it stands, for code. */
export function paragraphText(paragraph: Element): string {
  return [...runsOf(paragraph, new Map())].map(({ run }) => readRun(run, () => '').text).join('')
}

interface LinkedRun {
  readonly run: Element
  readonly link: string | undefined
}

/** Also those in content controls, smart tags and tracked insertions. */
function* runsOf(element: Element, links: Links, link?: string): Generator<LinkedRun> {
  for (const child of element.children) {
    if (child.name === 'r') yield { run: child, link }
    else if (child.name === 'hyperlink') {
      const target = links.get(child.attributes['r:id'] ?? child.attributes.id ?? '')
      yield* runsOf(child, links, target && withPlace(target, attributeOf(child, 'anchor')))
    } else if (child.name === 'fldSimple') {
      yield* runsOf(child, links, linkIn(attributeOf(child, 'instr') ?? '') ?? link)
    } else if (child.name !== 'p') yield* runsOf(child, links, link)
  }
}

/** Word keeps what follows "#" apart from the address. */
function withPlace(address: string, place: string | undefined): string {
  return place && !address.includes('#') ? `${address}#${place}` : address
}

/** The address in a field such as `HYPERLINK "https://a.cn" \l "place"`; links within the document have none. */
function linkIn(instruction: string): string | undefined {
  const [, address] = /^\s*HYPERLINK\s+"?([^\s"\\][^\s"]*)/i.exec(instruction) ?? []
  return address && withPlace(address, /\\l\s+"([^"]+)"/.exec(instruction)?.[1])
}

/** Fields consist of runs: a begin, the instruction, a separator, what is shown, and an end. They may hold others. */
function fieldReader() {
  const open: { instruction: string; link?: string }[] = []
  return {
    linkOf(run: Element): string | undefined {
      for (const element of descendants(run)) {
        const field = open.at(-1)
        const type = element.name === 'fldChar' && attributeOf(element, 'fldCharType')
        if (type === 'begin') open.push({ instruction: '' })
        else if (type === 'end') open.pop()
        else if (field && type === 'separate') field.link = linkIn(field.instruction)
        else if (field && element.name === 'instrText') field.instruction += element.text
      }
      return open.findLast(({ link }) => link)?.link
    },
  }
}

interface Run {
  readonly text: string
  readonly marks: readonly Mark[]
}

/** The outermost first. */
const marks = ['**', '*', '~~', '`'] as const
type Mark = (typeof marks)[number]

function readRun(run: Element, noteSign: (name: string) => string): Run {
  let text = ''
  for (const element of descendants(run)) {
    const [, noteKind] = /^(footnote|endnote)Reference$/.exec(element.name) ?? []
    if (element.name === 't') text += element.text
    else if (element.name === 'br') text += '\n'
    else if (element.name === 'tab') text += ' '
    else if (element.name === 'noBreakHyphen') text += '-'
    else if (element.name === 'sym') text += symbolText(attributeOf(element, 'font'), attributeOf(element, 'char'))
    else if (noteKind) text += noteSign(`${noteKind} ${attributeOf(element, 'id')}`)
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

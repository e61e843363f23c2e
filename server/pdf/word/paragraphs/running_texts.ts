import { grouped } from '@/core/grouped'
import { areSame, type Box, boxAround } from '../boxes'
import { boxOfPicture } from '../drawings/document_picture'
import type { RunningText, SeenPage } from '../page_content'
import type { DrawnRule } from '../tables/drawn_lines'
import { boxOfWords, type Words } from '../words'
import { type Line, lengthOf, textOf } from './lines'
import { linesFromAbove } from './lines_of_words'

type Drawings = Omit<RunningText, 'words'>

type Side = 'header' | 'footer'

/** Takes them out of the texts of their pages where nothing is in doubt. Title pages may have none. */
export function withRunningTexts(pages: readonly SeenPage[]): readonly SeenPage[] {
  const all = [...pages]
  for (const own of grouped([...pages.keys()], (at) => `${pages[at]?.width} ${pages[at]?.height}`).values()) {
    for (const side of ['header', 'footer'] as const) {
      const found = withRunning(all, own, side) ?? withRunning(all, own.slice(1), side)
      for (const [at, page] of found ?? []) all[at] = page
      if (found?.length === own.length - 1) withFirstNumber(all, own, side)
    }
  }
  return all
}

/** The first page may show its number in another way than all others. */
function withFirstNumber(all: SeenPage[], [first = 0, second = 0]: readonly number[], side: Side): void {
  const [page, number] = [all[first], all[second]?.number]
  if (!page || number === undefined) return
  const numbered = all.with(first, { ...page, number: number - second + first })
  for (const [at, found] of withRunning(numbered, [first], side) ?? []) all[at] = found
}

/** Those of some pages, where all of these have them. */
function withRunning(all: readonly SeenPage[], places: readonly number[], side: Side) {
  const pages = places.flatMap((at) => all[at] ?? [])
  if (pages.some(({ frame }) => frame)) return undefined
  const isAlone = pages.length < 2
  // A single one is sure to have them where they are its number, or the title of the first page.
  const isSure = ([row]: readonly Line[]) =>
    row && (isNumberOf(row, pages[0]) || (side === 'header' && places[0] !== 0 && isTitle(row, all[0])))
  const rows = pages
    .map((page) => outerRows(page, side))
    .map((own) => (isAlone ? own.slice(0, isSure(own) ? 1 : 0) : own))
  const found = sharedRows({ pages, rows, places, count: all.length }, side)
  if (!found) return undefined
  const { fields, before, isMirrored } = found
  const ownRows = rows.map((page) => page.slice(0, fields.length))
  const bodies = pages.map((page, at): SeenPage => {
    const outer = new Set(ownRows[at]?.flatMap(({ words }) => words))
    return { ...page, words: page.words.filter((part) => !outer.has(part)) }
  })
  const drawings = drawingsIn(bodies, side)
  if (isAlone && drawings.pictures.length > 0) return undefined
  const textOn = (page: number): RunningText => ({
    ...drawings,
    words: (ownRows[page] ?? []).flatMap(({ words }, at) => withFields(words, fields[at] ?? [])),
  })
  const isFirstSide = (place: number) => (place - (places[0] ?? 0)) % 2 === 0
  const first = textOn(0)
  const second = isMirrored ? textOn(places.findIndex((place) => !isFirstSide(place))) : first
  return bodies.map((page, at) => {
    const place = places[at] ?? 0
    const number = before === undefined ? page.number : place + before
    const text = isFirstSide(place) ? first : second
    return [place, { ...page, ...withoutThese(page, drawings), number, [side]: text }] as const
  })
}

function isNumberOf(line: Line, page: SeenPage | undefined): boolean {
  return isNumber(line) && textOf(line).replace(/\D/g, '') === String(page?.number)
}

/** Whether a page has the same text in larger letters, maybe in several lines. */
function isTitle(line: Line, page: SeenPage | undefined): boolean {
  const larger = page?.words.filter(({ size }) => size > 1.2 * line.size).map(({ text }) => text.trim()) ?? []
  const text = textOf(line).trim()
  return text.length > 3 && (larger.includes(text) || (text.length > 9 && larger.join('').includes(text)))
}

interface Margins {
  readonly pages: readonly SeenPage[]
  /** The lines in the margin of each. */
  readonly rows: readonly (readonly Line[])[]
  /** Where the pages stand in the document. */
  readonly places: readonly number[]
  /** Of all pages of the document. */
  readonly count: number
}

interface SharedRows {
  /** What the numbers in each line are. */
  readonly fields: readonly (readonly Words['field'][])[]
  /** How much the numbers of pages are ahead of their places. */
  readonly before?: number
  /** Right pages have on the right what left ones have on the left. */
  readonly isMirrored: boolean
}

/** The outermost lines that pages share, as far as room parts them from the texts. */
function sharedRows(margins: Margins, side: Side): SharedRows | undefined {
  const { pages, rows, places } = margins
  const [{ height } = { height: 0 }] = pages
  const largest = largestSize * Math.max(...pages.slice(0, 1).map(usualSize))
  const [before] = pages.flatMap(({ number }, at) => (number === undefined ? [] : [number - (places[at] ?? 0)]))
  let all: SharedRows = { fields: [], before, isMirrored: false }
  let free: SharedRows | undefined
  for (const [depth, row] of (rows[0] ?? []).entries()) {
    const numbers = numbersIn(depth, margins, all.before)
    if (!numbers || row.size > largest) break
    const isNumbered = numbers.fields.includes('page')
    const toBorder = side === 'header' ? row.y : height - row.y
    if (toBorder > (isNumbered && isNumber(row) ? widestNumbered : widestMargin) * height) break
    const isMirrored = all.isMirrored || numbers.isMirrored
    all = { fields: [...all.fields, numbers.fields], before: numbers.before, isMirrored }
    const rooms = pages.map((page, at) => roomBehind(page, rows[at] ?? [], depth, side))
    const least = (isNumbered ? 0.5 : 1) * row.size
    if (rooms.every((room) => room > least) && rooms.some(Number.isFinite)) free = all
  }
  return free
}

/** In sizes of the text: titles are larger. */
const largestSize = 1.3
/** In parts of the height of a page; its number alone may stand further from its border. */
const widestMargin = 1 / 10
const widestNumbered = 1 / 5

const isNumber = (line: Line) => !/\p{L}/u.test(textOf(line).replace(/[第共页]/g, ''))

/** The lines in the margin of a page, the outermost first. */
function outerRows({ words, height }: SeenPage, side: Side): Line[] {
  const isInMargin = ({ y }: Words) => (side === 'header' ? y : height - y) <= widestNumbered * height
  const rows = linesFromAbove(words.filter((part) => !part.cell && part.text.trim() && isInMargin(part)))
  return side === 'header' ? rows : rows.reverse()
}

/** What the numbers in a line are that pages share; nothing where the lines differ in more than the page's number. */
function numbersIn(depth: number, { pages, rows, places, count }: Margins, before: number | undefined) {
  const lines = rows.flatMap((page) => page[depth] ?? [])
  const [first] = lines
  if (!first || lines.length < pages.length) return undefined
  const isMirrored = !lines.every((line) => isSamePlace(line, first))
  const width = pages[0]?.width ?? 0
  const other = { ...first, left: width - first.right, right: width - first.left }
  const isFirstSide = (at: number) => ((places[at] ?? 0) - (places[0] ?? 0)) % 2 === 0
  if (isMirrored && !lines.every((line, at) => isSamePlace(line, isFirstSide(at) ? first : other))) return undefined
  const texts = lines.map(textOf)
  const [pattern, ...others] = texts.map((text) => text.replace(/\d+/g, '#').replace(/\s/g, ''))
  if (others.some((other) => other !== pattern)) return undefined
  const numbers = texts.map((text) => text.match(/\d+/g)?.map(Number) ?? [])
  const between = texts[0]?.split(/\d+/) ?? []
  const fields: Words['field'][] = []
  let own = before
  for (const [at, number] of (numbers[0] ?? []).entries()) {
    const step = number - (places[0] ?? 0)
    const isCounting = numbers.every((all, page) => all[at] === step + (places[page] ?? 0))
    if (isCounting && step >= 0 && step === (own ?? step) && isOfPage(between[at], between[at + 1])) {
      own = step
      fields.push('page')
    } else if (numbers.every((all) => all[at] === number)) {
      const isCount = number === count && /(共|\/|of)\s*$/i.test(between[at] ?? '')
      fields.push(isCount ? 'pages' : undefined)
    } else return undefined
  }
  // A number may be drawn in parts.
  const inWords = first.words.flatMap(({ text }) => text.match(/\d+/g) ?? [])
  return inWords.length === fields.length ? { fields, before: own, isMirrored } : undefined
}

/** Others count days or lessons. */
function isOfPage(before = '', after = ''): boolean {
  return /第\s*$/.test(before) ? /^\s*页/.test(after) : !/^[^\P{L}页]/u.test(after)
}

function isSamePlace(line: Line, other: Line): boolean {
  const sides = [
    line.left - other.left,
    line.right - other.right,
    (line.left + line.right - other.left - other.right) / 2,
  ]
  return (
    Math.abs(line.y - other.y) < 1.5 &&
    Math.abs(line.size - other.size) < 0.5 &&
    sides.some((step) => Math.abs(step) < 2)
  )
}

/** The room between a line in the margin and the texts of the page, which may have none. */
function roomBehind(page: SeenPage, rows: readonly Line[], depth: number, side: Side): number {
  const own = new Set(rows.slice(0, depth + 1).flatMap(({ words }) => words))
  const edge = edgeOf({ ...page, words: page.words.filter((part) => !own.has(part)) }, side)
  const line = rows[depth]
  if (!line || edge === undefined) return Number.POSITIVE_INFINITY
  return side === 'header' ? edge - line.y - 0.2 * line.size : line.y - 0.8 * line.size - edge
}

/** The height at which the texts and tables of a page begin or end. */
function edgeOf({ words, tables = [] }: SeenPage, side: Side): number | undefined {
  const texts = words.filter(({ text, cell }) => !cell && text.trim()).map(boxOfWords)
  const boxes: readonly Box[] = [...texts, ...tables]
  if (boxes.length === 0) return undefined
  const { top, bottom } = boxAround(boxes)
  return side === 'header' ? top : bottom
}

/** That of most letters. */
function usualSize({ words }: SeenPage): number {
  const counts = new Map<number, number>()
  for (const { size, text } of words) counts.set(size, (counts.get(size) ?? 0) + text.trim().length)
  return [...counts].reduce((most, next) => (next[1] > most[1] ? next : most), [0, 0])[0]
}

const boxOfDivider = ({ from, to, at }: DrawnRule): Box => ({ left: from, right: to, top: at, bottom: at })

/** Lines, grounds and pictures that all pages have between their texts and this border. */
function drawingsIn(pages: readonly SeenPage[], side: Side): Drawings {
  const edges = pages.map((page) => edgeOf(page, side) ?? page.height / 2)
  const shared = <Item>(all: readonly (readonly Item[])[], boxOf: (item: Item) => Box) =>
    (all[0] ?? []).filter((item) => {
      const { top, bottom } = boxOf(item)
      const isOutside = edges.every((edge) => (side === 'header' ? bottom < edge : top > edge))
      return isOutside && all.every((items) => items.some((other) => areSame(boxOf(item), boxOf(other), 1.5)))
    })
  return {
    dividers: shared(
      pages.map(({ dividers = [] }) => dividers),
      boxOfDivider,
    ),
    pictures: shared(
      pages.map(({ pictures }) => pictures),
      boxOfPicture,
    ),
    remains: shared(
      pages.map(({ remains = [] }) => remains),
      boxOfPicture,
    ),
  }
}

function withoutThese(page: SeenPage, shared: Drawings): Partial<SeenPage> {
  const without = <Item>(items: readonly Item[] = [], own: readonly Item[], boxOf: (item: Item) => Box) =>
    items.filter((item) => !own.some((other) => areSame(boxOf(item), boxOf(other), 1.5)))
  return {
    dividers: without(page.dividers, shared.dividers, boxOfDivider),
    pictures: without(page.pictures, shared.pictures, boxOfPicture),
    remains: without(page.remains, shared.remains, boxOfPicture),
  }
}

/** Cuts the numbers out of their texts. */
function withFields(all: readonly Words[], fields: readonly Words['field'][]): Words[] {
  let number = 0
  return all.flatMap((words) => {
    let { x } = words
    const parts = words.text.split(/(\d+)/).map((text, at): Words => {
      const part = {
        ...words,
        text,
        x,
        width: (words.width * lengthOf(text)) / lengthOf(words.text),
        gaps: [],
        field: at % 2 === 1 ? fields[number++] : undefined,
      }
      x += part.width
      return part
    })
    return parts.some(({ field }) => field) ? parts.filter(({ text }) => text) : [words]
  })
}

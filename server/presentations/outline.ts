import { FormatError } from '@/core/errors'
import { chunkCodePoints } from '@/core/text'

interface Point {
  readonly text: string
  /** Belongs to the point above it. */
  readonly isInner: boolean
}

export type Slide =
  | { readonly kind: 'cover' | 'section'; readonly title: string; readonly text?: string }
  | { readonly kind: 'points'; readonly title: string; readonly points: readonly Point[] }

interface Section {
  readonly title: string
  readonly parts: Part[]
}

interface Part {
  /** What stands below a section's own heading has none. */
  readonly title?: string
  readonly points: Point[]
}

const mostSlides = 200
/** Of letters as wide as they are high, at the size that the slides use. */
const lineWidth = 38
const linesOfSlide = 10
/** A heading that is longer is a sentence. */
const longestHeading = 60
const longestPoint = 300

/** The slides of an outline: "# 标题", "## 章节", "### 小节" and the points below them. Nothing of it is left out. */
export function slidesOf(outline: string): readonly Slide[] {
  const { title, opening, sections } = readOutline(outline)
  const isShort = opening.length <= 2 && opening.every(({ text }) => text.length <= longestHeading)
  const slides: Slide[] = [
    { kind: 'cover', title, text: isShort ? opening.map(({ text }) => text).join('\n') : undefined },
    ...(isShort ? [] : pointSlides(title, opening)),
  ]
  if (sections.length > 1) {
    const contents = sections.map((section) => ({ text: section.title, isInner: false }))
    slides.push(...pointSlides('目录', contents))
  }
  for (const [index, section] of sections.entries()) slides.push(...sectionSlides(section, index + 1))
  if (slides.length > mostSlides) throw new FormatError(`大纲太长：最多 ${mostSlides} 页，这份有 ${slides.length} 页`)
  return slides
}

/** Headings without points of their own are points of their section. */
function sectionSlides({ title, parts }: Section, number: number): readonly Slide[] {
  const lists: { title: string; points: Point[]; isOwn: boolean }[] = []
  for (const part of parts) {
    const isOwn = part.title === undefined || part.points.length === 0
    const points = part.points.length > 0 ? part.points : [{ text: part.title ?? '', isInner: false }]
    const last = lists.at(-1)
    if (isOwn && last?.isOwn) last.points.push(...points)
    else lists.push({ title: isOwn ? title : (part.title ?? title), points: [...points], isOwn })
  }
  const isDivided = lists.length !== 1 || !lists[0]?.isOwn
  const divider: Slide = { kind: 'section', title, text: String(number).padStart(2, '0') }
  return [...(isDivided ? [divider] : []), ...lists.flatMap((list) => pointSlides(list.title, list.points))]
}

/** A list that is too long for one slide goes on on the next. */
function pointSlides(title: string, points: readonly Point[]): readonly Slide[] {
  const pages: Point[][] = []
  let room = 0
  const pieces = points.flatMap(({ text, isInner }) =>
    chunkCodePoints(text, longestPoint).map((piece) => ({ text: piece, isInner })),
  )
  for (const point of pieces) {
    const lines = Math.ceil(widthOf(point.text) / (lineWidth - (point.isInner ? 2 : 0)))
    if (lines > room) {
      pages.push([])
      room = linesOfSlide
    }
    pages.at(-1)?.push(point)
    room -= lines
  }
  return pages.map((page, index) => ({ kind: 'points', title: index > 0 ? `${title}（续）` : title, points: page }))
}

/** In Chinese letters; others take about half as much. */
export function widthOf(text: string): number {
  return Array.from(text).reduce((width, letter) => width + (letter < '\u2e80' ? 0.58 : 1), 0)
}

function readOutline(outline: string) {
  let title = ''
  const opening: Point[] = []
  const sections: Section[] = []
  for (const line of outline.split(/\r\n?|\n/)) {
    const [, space = '', marks = '', rest = ''] = /^(\s*)(#*)(.*)$/s.exec(line) ?? []
    const text = plain(rest)
    if (!text || /^(```.*|-{3,}|\*{3,})$/.test(line.trim())) continue
    const section = sections.at(-1)
    const isHeading = marks !== '' && marks.length <= 3 && text.length <= longestHeading
    const isFirst = !title && !section && opening.length === 0
    if (isFirst && marks.length < 2 && text.length <= longestHeading) title = text
    else if (isHeading && section && marks.length === 3) section.parts.push({ title: text, points: [] })
    else if (isHeading) sections.push({ title: text, parts: [] })
    else if (!section) opening.push({ text, isInner: false })
    else {
      if (section.parts.length === 0) section.parts.push({ points: [] })
      section.parts.at(-1)?.points.push({ text, isInner: /^(\t| {2})/.test(space) })
    }
  }
  return { title: title || '演示文稿', opening, sections }
}

/** Without marks of lists and of emphasis, and without signs that no file of this kind may hold. */
function plain(text: string): string {
  return text
    .replace(/[\p{Cc}\p{Cs}\ufffe\uffff]/gu, ' ')
    .replace(/^\s*([-*+•·]\s+|\d{1,2}[.)]\s+)/, '')
    .replace(/(\*\*|__|`)(.+?)\1/g, '$2')
    .trim()
}

import { boxAround } from '../boxes'
import type { SeenPage } from '../page_content'
import { withBarsApart } from '../panels/marked_words'
import { flowOf } from '../paragraphs/flow'
import type { Paragraph, Room } from '../paragraphs/paragraphs'
import type { Table } from '../tables/table'
import { withReadableColours } from '../texts/readable_colours'
import { type Content, contentWithin } from './content'
import { itemsOf } from './items'
import { type Region, regionsOf } from './regions'
import { endOfRunningText, type RunningPage, runningTextIn } from './running_text'

export interface Texts {
  readonly content: Content
  readonly flow: readonly (Paragraph | Table)[]
}

export interface Columns {
  readonly content: Content
  readonly region: Region
  readonly isRunning: boolean
  /** The text goes on in the columns of the next pages. */
  readonly later?: readonly RunningPage[]
  /** Where full columns end, which need no break before the next one. */
  readonly lowest?: number
}

/** Texts one below the other, or side by side. */
export type Part = Texts | Columns

/** What a cell or the page gives its texts. */
export interface Around extends Room {
  readonly ground?: string
  /** The text in columns on the page before, which may go on in the first of them alone. */
  readonly running?: Region
}

/** A page from above, with what stands side by side apart from the texts above and below it. */
export function partsOf(content: Content, { ground, running: before, ...room }: Around = {}): Part[] {
  const items = itemsOf(content)
  const { left, right } = items.length > 0 ? boxAround(items) : { left: 0, right: 0 }
  const textsOf = (part: Content): Texts => {
    const readable = { ...part, words: withReadableColours(withBarsApart(part.words, ground), part, ground) }
    return { content: readable, flow: flowOf(readable, { ...room, texts: { left, right } }) }
  }
  const found = regionsOf(items)
  const last = before && found.length === 0 ? endOfRunningText(items, before) : undefined
  const regions = last ? [last] : found
  if (regions.length === 0) return [textsOf(content)]
  const parts: Part[] = []
  const strip = (top: number, bottom: number) =>
    contentWithin(content, { left: Number.NEGATIVE_INFINITY, top, right: Number.POSITIVE_INFINITY, bottom })
  const addTexts = (top: number, bottom: number) => {
    const part = textsOf(strip(top, bottom))
    const { pictures, dividers = [], remains = [] } = part.content
    if (part.flow.length + pictures.length + dividers.length + remains.length > 0) parts.push(part)
  }
  let end = Number.NEGATIVE_INFINITY
  for (const next of regions) {
    const running = next === last ? next : runningTextIn(next)
    const region = running ?? next
    addTexts(end, region.top)
    parts.push({ content: strip(region.top, region.bottom), region, isRunning: running !== undefined })
    end = region.bottom
  }
  addTexts(end, Number.POSITIVE_INFINITY)
  return parts
}

/** The pages of a document, whose columns go on from one to the next. */
export function partsOfPages(pages: readonly SeenPage[]): Part[][] {
  let running: Region | undefined
  return pages.map((page) => {
    const parts = partsOf(page, { pageWidth: page.width, running })
    running = parts.findLast((part): part is Columns => 'region' in part && part.isRunning)?.region
    return parts
  })
}

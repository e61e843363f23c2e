import { boxAround } from '../boxes'
import { withBarsApart } from '../panels/marked_words'
import { flowOf } from '../paragraphs/flow'
import type { Paragraph, Room } from '../paragraphs/paragraphs'
import type { Table } from '../tables/table'
import { withReadableColours } from '../texts/readable_colours'
import { type Content, contentWithin } from './content'
import { itemsOf } from './items'
import { type Region, regionsOf } from './regions'
import { runningTextIn } from './running_text'

export interface Texts {
  readonly content: Content
  readonly flow: readonly (Paragraph | Table)[]
}

export interface Columns {
  readonly content: Content
  readonly region: Region
  readonly isRunning: boolean
}

/** Texts one below the other, or side by side. */
export type Part = Texts | Columns

/** What a cell or the page gives its texts. */
export interface Around extends Room {
  readonly ground?: string
}

/** A page from above, with what stands side by side apart from the texts above and below it. */
export function partsOf(content: Content, { ground, ...room }: Around = {}): Part[] {
  const items = itemsOf(content)
  const { left, right } = items.length > 0 ? boxAround(items) : { left: 0, right: 0 }
  const textsOf = (part: Content): Texts => {
    const readable = { ...part, words: withReadableColours(withBarsApart(part.words), part.tables ?? [], ground) }
    return { content: readable, flow: flowOf(readable, { ...room, texts: { left, right } }) }
  }
  const regions = regionsOf(items)
  if (regions.length === 0) return [textsOf(content)]
  const parts: Part[] = []
  const strip = (top: number, bottom: number) =>
    contentWithin(content, { left: Number.NEGATIVE_INFINITY, top, right: Number.POSITIVE_INFINITY, bottom })
  const addTexts = (top: number, bottom: number) => {
    const part = textsOf(strip(top, bottom))
    const { pictures, dividers = [] } = part.content
    if (part.flow.length + pictures.length + dividers.length > 0) parts.push(part)
  }
  let last = Number.NEGATIVE_INFINITY
  for (const found of regions) {
    const running = runningTextIn(found)
    const region = running ?? found
    addTexts(last, region.top)
    parts.push({ content: strip(region.top, region.bottom), region, isRunning: running !== undefined })
    last = region.bottom
  }
  addTexts(last, Number.POSITIVE_INFINITY)
  return parts
}

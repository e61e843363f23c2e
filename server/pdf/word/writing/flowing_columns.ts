import { bandsOf } from '../columns/bands'
import type { Columns, Part } from '../columns/parts'
import type { Region } from '../columns/regions'
import { placesOfColumns, stepIn } from '../columns/running_text'
import type { PageOfParts } from './joined_tables'

export interface Flowing {
  readonly pages: readonly PageOfParts[]
  /** That of the largest text that goes on, if one does. */
  readonly lineHeight: number
}

/** In heights of the page: columns that go on end below. */
const fullFrom = 0.8

/** A text in columns that goes on in those of the next page is one, as in papers and newsletters. */
export function withFlowingColumns(pages: readonly PageOfParts[], height: number): Flowing {
  const joined = [...pages]
  let highest = 0
  // From behind, as it may go on over many pages.
  for (const at of [...pages.keys()].reverse()) {
    const [page, next] = [joined[at], joined[at + 1]]
    const [end, start] = [runningIn(page?.parts.at(-1)), runningIn(next?.parts[0])]
    if (!page || !next || !end || !start || next.top !== undefined || !haveSamePlaces(end.region, start.region))
      continue
    const { content, region, later = [] } = start
    const lowest = Math.max(end.region.bottom, start.lowest ?? 0)
    // A page that ends early on purpose keeps its break.
    if (lowest < fullFrom * height) continue
    const whole = { ...end, later: [{ content, region }, ...later], lowest }
    joined[at] = { ...page, parts: [...page.parts.slice(0, -1), whole] }
    joined[at + 1] = { parts: next.parts.slice(1), top: region.bottom }
    // Tables and pictures may need a little more room, and a line more moves only what follows.
    highest = Math.max(highest, 2 * stepIn(bandsOf(end.region.rows.flatMap(({ items }) => items))))
  }
  return { pages: joined, lineHeight: highest }
}

const runningIn = (part: Part | undefined): Columns | undefined =>
  part && 'region' in part && part.isRunning ? part : undefined

/** In points: margins of left and right pages differ by more. */
const nearest = 5

function haveSamePlaces(one: Region, other: Region): boolean {
  const [places, others] = [one, other].map((region) => region.places ?? placesOfColumns(region))
  return (
    places?.length === others?.length &&
    (places ?? []).every(({ left }, at) => Math.abs(left - (others?.[at]?.left ?? 0)) < nearest)
  )
}

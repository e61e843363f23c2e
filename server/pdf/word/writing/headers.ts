import { Footer, Header, type ImageRun, type Paragraph } from 'docx'
import type { Box } from '../boxes'
import { type Part, partsOf } from '../columns/parts'
import type { RunningText, SeenPage } from '../page_content'
import { piecesOf } from './pieces'
import { backdropRun } from './placed_pictures'
import { placedPieces } from './placed_pieces'

/** Pages of a section. */
type Pages = readonly [SeenPage, ...SeenPage[]]

/** What runs through a page, read as its texts are. */
export function runningParts({ header, footer, width }: SeenPage): Part[] {
  return [header, footer].flatMap((text) => (text ? partsOf({ ...text, pictures: [] }, { pageWidth: width }) : []))
}

/** Whether right pages have others than left ones. The first page may have its own. */
export function areMirrored(pages: readonly SeenPage[]): boolean {
  const usual = pages.length > 2 ? pages.slice(1) : pages
  return (['header', 'footer'] as const).some((side) => new Set(usual.flatMap((page) => page[side] ?? [])).size > 1)
}

interface Numbering {
  /** The number of the first page. */
  readonly start: number
  /** Word wants others for pages with even numbers. */
  readonly hasEven: boolean
}

interface Around extends Numbering {
  /** How far down the footer may begin and end. */
  readonly lowestFooter: { readonly start: number; readonly end: number }
}

/** The pages whose headers and footers Word repeats, by the names of their kinds. */
function samplesOf(pages: Pages, { start, hasEven }: Numbering) {
  const last = pages.at(-1) ?? pages[0]
  const lastWith = (rest: number) => pages.findLast((_, at) => (start + at) % 2 === rest) ?? last
  const [odd, even] = hasEven ? [lastWith(1), lastWith(0)] : [last, last]
  const [first, usual] = [pages[0], start % 2 === 0 ? even : odd]
  const isTitled = first.header !== usual.header || first.footer !== usual.footer
  return { default: odd, ...(hasEven && { even }), ...(isTitled && { first }) }
}

/** The headers and footers of a section, and where its pages have room for their texts. */
export function headersOf(pages: Pages, { lowestFooter, ...numbering }: Around, area: Box, behind: () => ImageRun[]) {
  const usual = pages.at(-1) ?? pages[0]
  const piecesIn = (text: RunningText | undefined) =>
    text ? piecesOf(partsOf({ ...text, pictures: [] }, { pageWidth: usual.width }), area, usual).pieces : []
  const written = (text: RunningText | undefined, pictures: readonly ImageRun[] = []) => {
    const pieces = piecesIn(text)
    const place = { area: { ...area, top: pieces[0]?.top ?? 0 }, isLast: true, tightness: 1 }
    const all = [...pictures, ...(text?.pictures.map(backdropRun) ?? [])]
    return { children: placedPieces(pieces, all, place) as Paragraph[] }
  }
  const [above, below] = [piecesIn(usual.header), piecesIn(usual.footer)]
  // What is as high as the lines of Word would reach into the texts below.
  const top = Math.max(0, Math.min(above[0]?.top ?? 0, area.top - heightOf(above)))
  const lowest = Math.min(lowestFooter.start, lowestFooter.end - heightOf(below))
  const start = below[0] ? Math.max(below[0].top, lowest) : usual.height
  const samples = samplesOf(pages, numbering)
  const each = <Item>(make: (page: SeenPage) => Item) =>
    Object.fromEntries(Object.entries(samples).map(([kind, page]) => [kind, make(page)]))
  return {
    options: {
      headers: each(({ header }) => new Header(written(header, behind()))),
      footers: each(({ footer }) => new Footer(written(footer))),
    },
    isTitled: 'first' in samples,
    margin: { header: top, footer: usual.height - start - heightOf(below) },
    roomOn: ({ header, footer }: SeenPage): Box => ({
      ...area,
      top: Math.max(area.top, header ? top + heightOf(above) : 0),
      bottom: Math.min(area.bottom, footer ? start : usual.height),
    }),
  }
}

function heightOf(pieces: ReturnType<typeof piecesOf>['pieces']): number {
  const [start = 0] = pieces.map(({ top }) => top)
  return pieces.reduce((end, { top, height }) => Math.max(end, top) + height, start) - start
}

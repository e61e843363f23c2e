import { type FileChild, Footer, Header, type ImageRun, type Paragraph } from 'docx'
import type { Box } from '../boxes'
import { type Part, partsOf } from '../columns/parts'
import type { SeenPage } from '../page_content'
import type { RunningText } from '../paragraphs/running_texts'
import { piecesOf } from './pieces'
import { backdropRun } from './placed_pictures'
import { placedPieces } from './placed_pieces'

type Pages = readonly [SeenPage, ...SeenPage[]]

/** What runs through the pages of a section, read as their texts are. Its first page may have none. */
export function runningParts([first, usual = first]: Pages) {
  const partsIn = (text: RunningText | undefined): Part[] =>
    text ? partsOf({ ...text, pictures: [] }, { pageWidth: first.width }) : []
  return { header: partsIn(usual.header), footer: partsIn(usual.footer) }
}

/** The headers and footers of a section, and where its pages have room for their texts. */
export function headersOf(pages: Pages, area: Box, behind: () => ImageRun[]) {
  const [first, usual = first] = pages
  const [above, below] = Object.values(runningParts(pages)).map((parts) => piecesOf(parts, area, first).pieces)
  const [start, end] = [below?.[0]?.top ?? first.height, (below?.[0]?.top ?? first.height) + heightOf(below)]
  // What is as high as the lines of Word would reach into the texts below.
  const top = Math.max(0, Math.min(above?.[0]?.top ?? 0, area.top - heightOf(above)))
  const written = (pieces: Pieces = [], pictures: readonly ImageRun[] = []) => {
    const place = { area: { ...area, top: pieces[0]?.top ?? 0 }, isLast: true, tightness: 1 }
    return { children: placedPieces(pieces, pictures, place) satisfies FileChild[] as Paragraph[] }
  }
  const isTitled = first.header !== usual.header || first.footer !== usual.footer
  return {
    options: {
      headers: {
        default: new Header(written(above, [...behind(), ...picturesIn(usual.header)])),
        ...(isTitled && {
          first: new Header(written(first.header && above, [...behind(), ...picturesIn(first.header)])),
        }),
      },
      footers: {
        default: new Footer(written(below, picturesIn(usual.footer))),
        ...(isTitled && { first: new Footer(written(first.footer && below, picturesIn(first.footer))) }),
      },
    },
    isTitled,
    margin: { header: top, footer: first.height - end },
    roomOn: ({ header, footer }: SeenPage): Box => ({
      ...area,
      top: Math.max(area.top, header ? top + heightOf(above) : 0),
      bottom: Math.min(area.bottom, footer ? start : first.height),
    }),
  }
}

const picturesIn = (text: RunningText | undefined) => text?.pictures.map(backdropRun) ?? []

type Pieces = ReturnType<typeof piecesOf>['pieces']

function heightOf(pieces: Pieces = []): number {
  const [start = 0] = pieces.map(({ top }) => top)
  return pieces.reduce((end, { top, height }) => Math.max(end, top) + height, start) - start
}

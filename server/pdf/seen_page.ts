import { concatTransformationMatrix, type PDFPage, popGraphicsState, pushGraphicsState } from '@cantoo/pdf-lib'

interface Size {
  readonly width: number
  readonly height: number
}

/** The longer sides of sheets, in points. Larger pages are mostly made by phones, with a point for each dot of a photo. */
export const [a4, a3] = [842, 1191]

/** Draws on a page as it is seen, turned and cut: 0, 0 is the lower left corner that a reader sees. */
export function drawOnSeenPage(page: PDFPage, draw: (size: Size) => void): void {
  const { x, y, width, height } = page.getCropBox()
  const turns = (((page.getRotation().angle / 90) % 4) + 4) % 4
  const matrices: readonly (readonly [number, number, number, number, number, number])[] = [
    [1, 0, 0, 1, x, y],
    [0, 1, -1, 0, x + width, y],
    [-1, 0, 0, -1, x + width, y + height],
    [0, -1, 1, 0, x, y + height],
  ]
  page.pushOperators(pushGraphicsState(), concatTransformationMatrix(...(matrices[turns] ?? [1, 0, 0, 1, 0, 0])))
  draw(turns % 2 ? { width: height, height: width } : { width, height })
  page.pushOperators(popGraphicsState())
}

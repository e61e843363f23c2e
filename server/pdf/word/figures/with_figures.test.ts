import type { PageViewport } from 'pdfjs-dist/legacy/build/pdf.mjs'
import { expect, test } from 'vitest'
import type { Box } from '../boxes'
import { withFigures } from './with_figures'

test('a label that reaches out of its drawing is whole in the picture', async () => {
  const curve = { isPlain: false, isFilled: false, colour: '#000000', path: 0 }
  const shapes = [
    { left: 100, top: 100, right: 190, bottom: 200, ...curve },
    { left: 180, top: 210, right: 260, bottom: 260, ...curve },
  ]
  const words = [{ text: '1% Rh(oct)', x: 205, y: 150, width: 90, size: 10, font: '' }]
  const areas: Box[] = []
  const parts = {
    ...{ words, shapes, over: [], pictures: [], marks: [] },
    drawn: { rules: [], grounds: [], others: [], rounded: [] },
  }
  const left = await withFigures(parts, { width: 400, height: 400 } as PageViewport, async (boxes) => {
    areas.push(...boxes)
    return []
  })
  expect(left.words).toEqual([])
  expect(areas).toMatchObject([{ left: 99, right: 296 }])
})

import type { PDFPageProxy } from 'pdfjs-dist/legacy/build/pdf.mjs'
import { expect, test } from 'vitest'
import { OPS } from '../../libraries/pdf_reader'
import { colourOfPattern } from './gradients'

test('a pattern has the colour in the middle of its picture', () => {
  const picture = { width: 3, height: 1, kind: 2, data: Uint8Array.of(0, 0, 0, 80, 70, 229, 255, 255, 255) }
  const page = { objs: new Map([['img_1', picture]]) } as unknown as PDFPageProxy
  const colourOf = (name: string) =>
    colourOfPattern(page, { fnArray: [OPS.save, OPS.paintImageXObject], argsArray: [null, [name]] })
  expect([colourOf('img_1'), colourOf('img_2')]).toEqual(['#5046e5', undefined])
})

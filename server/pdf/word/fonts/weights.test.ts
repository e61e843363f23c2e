import { PDFContext, PDFDict, PDFName } from '@cantoo/pdf-lib'
import { expect, test } from 'vitest'
import { entry } from '../../entry'
import { isHeavy, nameWeights } from './weights'

test('fonts are bold by their whole names, by what else they tell, and where a browser made them bolder', () => {
  const names = ['NotoSansCJKjp-DemiLight', 'Source-DemiBold', 'HiraginoSansGB-W3', 'HiraginoSansGB-W6', 'CMBX10']
  expect(names.map(isHeavy)).toEqual([false, true, false, true, true])

  const context = PDFContext.create()
  const fonts = (
    [
      ['A-Regular', 'TrueType', { FontWeight: 400 }],
      ['A-Regular', 'Type3', {}],
      ['B-Regular', 'Type3', {}],
      ['Noto-Medium', 'TrueType', {}],
      ['Noto-Regular', 'TrueType', {}],
      ['NotoSerif-Medium', 'TrueType', {}],
      ['Zen-Medium', 'TrueType', {}],
      ['ZenSans-Regular', 'TrueType', {}],
      ['Title', 'TrueType', { FontWeight: 700 }],
      ['Head', 'TrueType', { Flags: 262148 }],
    ] as const
  ).map(([FontName, Subtype, more]) => context.obj({ Subtype, FontDescriptor: { FontName, ...more } }))
  nameWeights(fonts)
  const bold = fonts.map((font) => {
    const descriptor = entry(font, 'FontDescriptor')
    return descriptor instanceof PDFDict && isHeavy(String(descriptor.get(PDFName.of('FontName'))))
  })
  expect(bold).toEqual([false, true, false, true, false, true, false, false, true, true])
})

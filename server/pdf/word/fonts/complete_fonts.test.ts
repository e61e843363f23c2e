/*
 * Builds a small Type3 font in memory, runs completeFonts over its document and reads back the
 * ToUnicode table that this puts in the font.
 */
import { PDFDict, PDFDocument, PDFRawStream } from '@cantoo/pdf-lib'
import { expect, test } from 'vitest'
import { entry } from '../../entry'
import { unpacked } from '../../libraries/unpacked'
import { readCharacters } from './character_map'
import { completeFonts } from './complete_fonts'

test('a glyph that draws nothing is a blank, whatever the font calls it', async () => {
  const document = await PDFDocument.create()
  const { context } = document
  // Only g1 ends at its d1 width operator; g2 goes on to fill a rectangle.
  const glyphs = { g1: '333 0 0 0 0 0 d1', g2: '500 0 0 0 500 700 d1 0 0 500 700 re f' }
  // The table maps codes 1 and 2 to U+0001 and U+0002, control characters that knownCharacters
  // drops, so both codes count as missing.
  const font = context.obj({
    ...{ Type: 'Font', Subtype: 'Type3', FontDescriptor: {} },
    Encoding: { Differences: [1, 'g1', 'g2'] },
    CharProcs: Object.fromEntries(Object.entries(glyphs).map(([name, drawn]) => [name, context.stream(drawn)])),
    ToUnicode: context.register(context.stream('1 beginbfrange <01> <02> <0001> endbfrange')),
  })
  // completeFonts finds fonts among the indirect objects, so an unregistered one would be passed
  // over.
  context.register(font)
  completeFonts(document)
  const table = font instanceof PDFDict && entry(font, 'ToUnicode')
  const read = table instanceof PDFRawStream ? readCharacters(unpacked(table).toString('latin1')) : undefined
  // The name g2 is just a letter and a number, hence the unknown character, not the drawing sign.
  expect(read).toEqual(
    new Map([
      [1, ' '],
      [2, '\ufffd'],
    ]),
  )
})

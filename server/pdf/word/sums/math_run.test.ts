/*
 * Packs formulas into real documents and compares the tags and texts of their XML with the nesting
 * expected. partsOf does the packing and reading for both tests.
 */
import { Document, Packer, Paragraph } from 'docx'
import { strFromU8, unzipSync } from 'fflate'
import { expect, test } from 'vitest'
import { mathRun } from './math_run'

// The 2 is raised after the 0 was lowered, so its base is v together with that 0, while 3 stays
// outside.
test("a fraction is Word's own, with what is raised or lowered in it", async () => {
  const place = (text: string, x: number, y: number, size = 10) => ({ text, x, y, width: 5, size, font: '' })
  const above = [place('3v', 0, 10), place('0', 10, 12, 7), place('2', 10, 6, 7), place('+', 15, 10)]
  const run = mathRun({ above, below: [place('2𝑔', 5, 24)], up: 15, down: 9 }, { size: 21 })
  expect(await partsOf(run)).toEqual(['f', 'num', '3', 'sSup', 'sSub', 'v', '0', '2', '+', 'den', '2g'])
})

test("roots and the conditions of reactions are Word's own", async () => {
  const place = (text: string) => ({ text, x: 0, y: 10, width: 5, size: 10, font: '' })
  // The text "√(x−2)" must not turn up in the result: where a word has a formula, that is written
  // in its place.
  const root = { ...place('√(x−2)'), formula: { under: [place('x−2')], degree: '3', up: 9, down: 2 } }
  const half = mathRun({ above: [root], below: [place('2')], up: 15, down: 9 }, { size: 21 })
  expect(await partsOf(half)).toEqual(['f', 'num', 'rad', 'deg', '3', 'x−2', 'den', '2'])
  // With nothing under the arrow there is no lower limit around it.
  const arrow = mathRun({ sign: '→', over: [place('点燃')], under: [], up: 15, down: 2 }, { size: 21 })
  expect(await partsOf(arrow)).toEqual(['limUpp', '→', 'lim', '点燃'])
})

async function partsOf(run: ReturnType<typeof mathRun>) {
  const document = new Document({ sections: [{ children: [new Paragraph({ children: [run] })] }] })
  // Without the XML the text is empty and the result undefined, so the comparison fails.
  const xml = strFromU8(unzipSync(await Packer.toBuffer(document))['word/document.xml'] ?? new Uint8Array())
  return xml
    .match(/<m:(f|sSup|sSub|num|den|rad|deg|limUpp|lim)>|<m:t>[^<]+/g)
    ?.map((part) => part.replace(/<m:t>|[<>]|m:/g, ''))
}

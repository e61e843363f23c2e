/*
 * Packs a small fraction into a real document and reads its XML back, to see how small characters
 * off the line are nested.
 */
import { Document, Packer, Paragraph } from 'docx'
import { strFromU8, unzipSync } from 'fflate'
import { expect, test } from 'vitest'
import { fractionRun } from './fraction_run'

test("a fraction is Word's own, with what is raised or lowered in it", async () => {
  const place = (text: string, x: number, y: number, size = 10) => ({ text, x, y, width: 5, size, font: '' })
  const above = [place('3v', 0, 10), place('0', 10, 12, 7), place('2', 10, 6, 7), place('+', 15, 10)]
  const run = fractionRun({ above, below: [place('2𝑔', 5, 24)], up: 15, down: 9 }, { size: 21 })
  const document = new Document({ sections: [{ children: [new Paragraph({ children: [run] })] }] })
  const xml = strFromU8(unzipSync(await Packer.toBuffer(document))['word/document.xml'] ?? new Uint8Array())
  // Tags and texts come in document order, so "sSup", "sSub", "v" means that v first takes the
  // lower 0, and both together take the upper 2.
  const parts = xml.match(/<m:(f|sSup|sSub|num|den)>|<m:t>[^<]+/g)?.map((part) => part.replace(/<m:t>|[<>]|m:/g, ''))
  expect(parts).toEqual(['f', 'num', '3', 'sSup', 'sSub', 'v', '0', '2', '+', 'den', '2g'])
})

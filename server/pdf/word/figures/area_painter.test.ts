import { PDFDocument, PDFName, PDFString, rgb } from '@cantoo/pdf-lib'
import sharp from 'sharp'
import { expect, test } from 'vitest'
import { openForReading } from '../../libraries/pdf_reader'
import { savePdf } from '../../pdf_file'
import { photosOf } from '../../photos'
import { areaPainter } from './area_painter'

test('an area is drawn with its shapes, the photos that the reader sees empty, and Chinese without a font', async () => {
  const document = await PDFDocument.create()
  const page = document.addPage([400, 200])
  page.drawRectangle({ x: 100, y: 100, width: 100, height: 50, color: rgb(1, 0, 0) })
  const blue = { create: { width: 300, height: 300, channels: 3, background: '#0000ff' } } as const
  page.drawImage(await document.embedJpg(await sharp(blue).jpeg().toBuffer()), {
    x: 200,
    y: 100,
    width: 50,
    height: 50,
  })
  const song = document.context.obj({
    Type: 'Font',
    Subtype: 'Type0',
    BaseFont: 'STSong-Light',
    Encoding: 'UniGB-UCS2-H',
    DescendantFonts: [
      {
        ...{ Type: 'Font', Subtype: 'CIDFontType0', BaseFont: 'STSong-Light' },
        CIDSystemInfo: { Registry: PDFString.of('Adobe'), Ordering: PDFString.of('GB1'), Supplement: 4 },
      },
    ],
  })
  page.node.setFontDictionary(PDFName.of('F'), document.context.register(song))
  const text = document.context.stream('BT /F 40 Tf 300 110 Td <56FD> Tj ET')
  page.node.addContentStream(document.context.register(text))
  await document.flush()
  const [photo] = photosOf(document)
  if (!photo) throw new Error('no photo')
  const empty = { Type: 'XObject', Subtype: 'Image', Width: 200, Height: 1, BitsPerComponent: 8 }
  const grey = document.context.stream(new Uint8Array(200), { ...empty, ColorSpace: 'DeviceGray' })
  document.context.assign(photo.ref, grey)

  const read = await (await openForReading(await savePdf(document))).getPage(1)
  await read.getOperatorList()
  const photos = new Map([[`${photo.ref.objectNumber}R`, photo]])
  const paint = areaPainter(read, read.getViewport({ scale: 1 }), photos)
  const colourOf = async (left: number, width: number) => {
    const [painted] = await paint([{ left, top: 60, right: left + width, bottom: 90 }])
    if (!painted) throw new Error('nothing is painted')
    const { data, ...size } = painted.pixels
    const { channels } = await sharp(data, { raw: { ...size, channels: 4 } }).stats()
    return channels.slice(0, 3).map(({ mean }) => Math.round(mean / 16))
  }
  expect(await colourOf(120, 60)).toEqual([16, 0, 0])
  expect(await colourOf(205, 40)).toEqual([0, 0, 16])
  expect(await colourOf(260, 30)).toEqual([16, 16, 16])
  expect((await colourOf(300, 40))[0]).toBeLessThan(15)
})

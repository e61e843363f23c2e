import { randomBytes } from 'node:crypto'
import { deflateSync } from 'node:zlib'
import {
  beginText,
  concatTransformationMatrix,
  degrees,
  drawObject,
  endMarkedContent,
  endText,
  grayscale,
  moveText,
  PDFBool,
  type PDFDict,
  PDFDocument,
  PDFHexString,
  PDFName,
  PDFOperator,
  PDFOperatorNames,
  PDFRawStream,
  type PDFRef,
  rgb,
  setFontAndSize,
  showText,
  TextRenderingMode,
} from '@cantoo/pdf-lib'
import { strFromU8, unzipSync } from 'fflate'
import { getDocument, OPS } from 'pdfjs-dist/legacy/build/pdf.mjs'
import sharp from 'sharp'
import { expect, test } from 'vitest'
import { testServer } from '../test_server'
import { embedChineseFont } from './font/chinese_font'
import { photosOf } from './photos'

type Files = readonly (readonly [name: string, content: Uint8Array | string])[]
type Fields = Readonly<Record<string, string>>

async function signedIn() {
  const { app, register, connect } = testServer()
  const { access_token } = await connect((await register('a')).access_token)
  const call = async (apiKey: string, files: Files, fields: Fields = {}, token = access_token) => {
    const body = new FormData()
    for (const [name, value] of Object.entries({ apiKey, ...fields })) body.append(name, value)
    for (const [name, content] of files) body.append('files[]', new Blob([content as BlobPart]), name)
    const headers = { Authorization: `Bearer ${token}` }
    const answer = await app.request('/api/functions/call', { method: 'POST', headers, body })
    return { status: answer.status, ...(await answer.json()) }
  }
  const fetchResult = async (url: string) => {
    const answer = await app.request(`/api/v1/http/cors?url=${encodeURIComponent(url)}`)
    return { status: answer.status, bytes: new Uint8Array(await answer.arrayBuffer()) }
  }
  const run = async (apiKey: string, files: Files, fields: Fields = {}) => {
    const { data, message } = await call(apiKey, files, fields)
    return data ? (await fetchResult(data.url)).bytes : message
  }
  return { call, fetchResult, run }
}

/** A PDF with a page for each text, each turned by a quarter more than the one before. */
async function pdf(...texts: string[]): Promise<Uint8Array> {
  const document = await PDFDocument.create()
  document.setTitle('报告')
  for (const [at, text] of texts.entries()) {
    const page = document.addPage([300, 200])
    page.drawText(text, { x: 20, y: 100 })
    page.setRotation(degrees(90 * at))
  }
  return document.save()
}

/** The texts of each page with their places as another program sees them, from the lower left corner. */
async function read(file: Uint8Array, password?: string) {
  const document = await getDocument({ data: file.slice(), password, verbosity: 0 }).promise
  const { info } = await document.getMetadata()
  const pages = await Promise.all(
    Array.from({ length: document.numPages }, async (_, at) => {
      const page = await document.getPage(at + 1)
      const { items } = await page.getTextContent()
      const { height, transform } = page.getViewport({ scale: 1 })
      return items.flatMap((item) => {
        if (!('str' in item) || !item.str.trim()) return []
        const [a, b, c, d, e, f] = transform as [number, number, number, number, number, number]
        const [x, y] = item.transform.slice(4) as [number, number]
        return { text: item.str, x: Math.round(a * x + c * y + e), y: Math.round(height - (b * x + d * y + f)) }
      })
    }),
  )
  return { title: (info as { Title?: string }).Title, pages, texts: pages.map((page) => page.map(({ text }) => text)) }
}

test('files are merged in their order; the result is there once, and only for who is signed in', async () => {
  const { call, fetchResult } = await signedIn()
  const files: Files = [
    ['报告 1.pdf', await pdf('one', 'two')],
    ['b.pdf', await pdf('three')],
  ]
  expect(await call('pdf-merge', files, {}, 'guess')).toMatchObject({ status: 401 })
  const { data } = await call('pdf-merge', files)
  expect(data.filename).toBe('报告 1-合并.pdf')
  const { bytes } = await fetchResult(data.url)
  expect((await read(bytes)).texts).toEqual([['one'], ['two'], ['three']])
  expect(await fetchResult(data.url)).toMatchObject({ status: 404 })
})

test('links and bookmarks still lead to their pages in a merged file', async () => {
  const document = await PDFDocument.create()
  const [first, second] = [document.addPage(), document.addPage()]
  const link = { Type: 'Annot', Subtype: 'Link', Rect: [0, 0, 9, 9], Dest: 'chapter' }
  first.node.addAnnot(document.context.register(document.context.obj(link)))
  document.catalog.set(PDFName.of('Dests'), document.context.obj({ chapter: [second.ref, 'Fit'] }))
  const bookmark = document.context.register(
    document.context.obj({ Title: PDFHexString.fromText('第一章'), Dest: 'chapter' }),
  )
  document.catalog.set(PDFName.of('Outlines'), document.context.obj({ First: bookmark, Last: bookmark }))
  const file = await document.save()

  const merged = await getDocument({
    data: await (await signedIn()).run('pdf-merge', [
      ['a', file],
      ['b', file],
    ]),
  }).promise
  const targets = [1, 3].map(async (number) => {
    const [annotation] = await (await merged.getPage(number)).getAnnotations()
    return 1 + (await merged.getPageIndex(annotation.dest[0]))
  })
  expect(await Promise.all(targets)).toEqual([2, 4])
  const bookmarks = (await merged.getOutline()).map(async ({ title, dest }) => {
    return [title, 1 + (await merged.getPageIndex((dest as [{ num: number; gen: number }])[0]))]
  })
  expect(await Promise.all(bookmarks)).toEqual([
    ['第一章', 2],
    ['第一章', 4],
  ])
})

test('what was typed into a form is still seen in a merged file and in its pages', async () => {
  const document = await PDFDocument.create()
  const field = document.getForm().createTextField('name')
  field.addToPage(document.addPage())
  field.setText('张三')
  document.catalog.getAcroForm()?.dict.set(PDFName.of('NeedAppearances'), PDFBool.True)
  const file = await document.save({ updateFieldAppearances: false })

  const { run } = await signedIn()
  const [page] = Object.values(unzipSync(await run('pdf-split', [['a', file]])))
  for (const data of [await run('pdf-merge', [['a', file]]), page]) {
    const { fnArray, argsArray } = await (await (await getDocument({ data }).promise).getPage(1)).getOperatorList()
    const drawn = fnArray.flatMap((operation, at) => (operation === OPS.showText ? argsArray[at][0] : []))
    expect(drawn.map(({ unicode }: { unicode: string }) => unicode).join('')).toBe('张三')
  }
})

test('who gets a new file learns what only the old one has', async () => {
  const document = await PDFDocument.create()
  document.getForm().createTextField('name').addToPage(document.addPage())
  await document.attach(new Uint8Array(1), 'a.txt')
  document.context.register(document.context.obj({ Type: 'Sig', ByteRange: [0, 1, 2, 3] }))
  const file = await document.save({ useObjectStreams: false })
  const { call } = await signedIn()
  const remarks = ['pdf-merge', 'pdf-watermark'].map(async (name) => {
    const { data } = await call(name, [['a', file]], { watermark: '内部' })
    return data.remark.match(/附件|表单|电子签章/g)
  })
  expect(await Promise.all(remarks)).toEqual([['附件', '表单', '电子签章'], ['电子签章']])
})

test('layers stay shown or hidden in a merged file', async () => {
  const files: [string, Uint8Array][] = []
  for (const rule of ['OFF', 'ON']) {
    const document = await PDFDocument.create()
    const [first, second] = ['first', 'second'].map((Name) =>
      document.context.register(document.context.obj({ Type: 'OCG', Name: PDFHexString.fromText(Name) })),
    ) as [PDFRef, PDFRef]
    document.addPage()
    const D = rule === 'OFF' ? { OFF: [first] } : { BaseState: 'OFF', ON: [first] }
    document.catalog.set(PDFName.of('OCProperties'), document.context.obj({ OCGs: [first, second], D }))
    files.push([rule, await document.save()])
  }
  const data = await (await signedIn()).run('pdf-merge', files)
  const layers = await (await getDocument({ data }).promise).getOptionalContentConfig()
  expect([...layers].map(([, { name, visible }]) => `${name} ${visible}`)).toEqual([
    'first false',
    'second true',
    'first true',
    'second false',
  ])
})

test('every page becomes a file', async () => {
  const { run } = await signedIn()
  const files = unzipSync(await run('pdf-split', [['年报.pdf', await pdf('one', 'two')]]))
  expect(Object.keys(files)).toEqual(['年报_1.pdf', '年报_2.pdf'])
  expect((await read(files['年报_2.pdf'] ?? new Uint8Array())).texts).toEqual([['two']])

  const cut = (await pdf('one', 'two')).subarray(0, -60)
  expect(await run('pdf-split', [['a.pdf', cut]])).toBe('「a.pdf」已损坏，读不出页面，请换一个文件')

  const lacking = Buffer.from(await (await PDFDocument.load(await pdf('one', 'two'))).save({ useObjectStreams: false }))
  const kids = lacking.indexOf('/Kids [ ') + 8
  lacking.write('99', kids)
  expect(await run('pdf-split', [['a.pdf', lacking]])).toBe('「a.pdf」已损坏，读不出页面，请换一个文件')

  const document = await PDFDocument.create()
  document.addPage()
  const whole = Buffer.from(await document.save({ useObjectStreams: false }))
  const withoutEnd = whole.subarray(0, whole.lastIndexOf('startxref'))
  expect(Object.keys(unzipSync(await run('pdf-split', [['a.pdf', withoutEnd]])))).toEqual(['a_1.pdf'])
})

test('leftovers of another file and words that end a stream cost a file no text', async () => {
  const text = 'BT /F 10 Tf 20 100 Td (an endstream is no end) Tj ET'
  const objects = [
    '1 0 obj <</Type /Catalog /Pages 2 0 R>>',
    '2 0 obj <</Type /Pages /Kids [3 0 R] /Count 1>>',
    '3 0 obj <</Type /Page /Parent 2 0 R /MediaBox [0 0 300 200] /Contents 4 0 R /Resources <</Font <</F 6 0 R>>>>>>',
    `4 0 obj <</Length 5 0 R>> stream\n${text}\nendstream`,
    `5 0 obj ${text.length}`,
    '6 0 obj <</Type /Font /Subtype /Type1 /BaseFont /Helvetica>>',
    '3 0 obj <</Type /Page /Parent 2 0 R /MediaBox [0 0 300 200]>>',
  ].map((object) => `${object}\nendobj\n`)
  const places = objects.slice(0, 6).map((_, at) => String(9 + objects.slice(0, at).join('').length).padStart(10, '0'))
  const table = places.map((place) => `${place} 00000 n \n`).join('')
  const end = `trailer <</Size 7 /Root 1 0 R>>\nstartxref\n${9 + objects.join('').length}\n%%EOF`
  const file = `%PDF-1.4\n${objects.join('')}xref\n0 7\n0000000000 65535 f \n${table}${end}`
  const { run } = await signedIn()
  for (const given of [file, file.replace(`${objects.at(-1)}xref`, 'xref')]) {
    const merged = await run('pdf-merge', [['a.pdf', given]])
    expect((await read(merged)).texts).toEqual([['an endstream is no end']])
  }
})

test('a locked file opens with its password only, and has all its texts', async () => {
  const { run } = await signedIn()
  const locked = await run('pdf-encrypt', [['a.pdf', await pdf('one')]], { password: '密码，１' })
  expect(await read(locked, '密码,1')).toMatchObject({ title: '报告', texts: [['one']] })
  await expect(read(locked)).rejects.toThrow('password')
  expect(await run('pdf-merge', [['a.pdf', locked]])).toBe('「a.pdf」有密码保护，请先解除密码再处理')
})

test('a file that is only protected against changes opens, also without an identity', async () => {
  const document = await PDFDocument.load(await pdf('one'))
  document.encrypt({ userPassword: '', ownerPassword: 'a' })
  const file = Buffer.from(await document.save({ useObjectStreams: false }))
  file.write('/No', file.lastIndexOf('/ID'))
  expect((await read(await (await signedIn()).run('pdf-merge', [['a.pdf', file]]))).texts).toEqual([['one']])
})

test('a file that is protected against changes keeps its Chinese texts', async () => {
  const identity = '<31415926535897932384626433832795>'
  const file = `%PDF-1.4
1 0 obj <</Type /Catalog /Pages 3 0 R>> endobj
2 0 obj <</Title (\xd5mk\xd4)>> endobj
3 0 obj <</Type /Pages /Kids [4 0 R] /Count 1>> endobj
4 0 obj <</Type /Page /Parent 3 0 R /MediaBox [0 0 300 200]>> endobj
5 0 obj <</Filter /Standard /V 1 /R 2 /P -4
/O <c905a1a7913b743a2b873e1a6e3db9780e1a2411a4553bdc0d25e3eafda2347f>
/U <4044085505778235b1ccc9b4723adb081eae5620b6aaea31e987695709389aa6>>> endobj
trailer <</Root 1 0 R /Info 2 0 R /Encrypt 5 0 R /ID [${identity} ${identity}]>>
startxref 0 %%EOF`
  const files: Files = [['a.pdf', Buffer.from(file, 'latin1')]]
  const signed = await (await signedIn()).run('pdf-signature', files, { signature_text: 'A' })
  expect(await read(signed)).toMatchObject({ title: '小', texts: [['A']] })
})

test('a file that is protected against changes does not grow', async () => {
  const document = await PDFDocument.create()
  const picture = sharp(randomBytes(36_300), { raw: { width: 110, height: 110, channels: 3 } })
  document.addPage().drawImage(await document.embedPng(await picture.png().toBuffer()))
  document.encrypt({ userPassword: '', ownerPassword: 'a' })
  const file = await document.save({ useObjectStreams: true })
  const marked = await (await signedIn()).run('pdf-watermark', [['a.pdf', file]], { watermark: 'A' })
  expect(marked.length).toBeLessThan(file.length + 10_000)
})

test('a watermark stands on the named pages, a signature in its corner of all, however they are turned', async () => {
  const { run } = await signedIn()
  const file: Files = [['a.pdf', await pdf('one', 'two', 'three', 'four')]]
  const marked = await run('pdf-watermark', file, { watermark: '内部 A', pages: '1, 3' })
  expect((await read(marked)).texts).toEqual([['one', '内部 A'], ['two'], ['three', '内部 A'], ['four']])
  expect(await run('pdf-watermark', file, { watermark: 'A', pages: '5' })).toBe('没有第 5 页，这份 PDF 共 4 页')
  expect(await run('pdf-watermark', file, { watermark: 'A😀' })).toBe('「😀」无法写入 PDF，请换成普通文字')

  const signed = await run('pdf-signature', file, { signature_text: '张喆', position: 'top_left', margin: '30' })
  const places = (await read(signed)).pages.map((page) => page.find(({ text }) => text === '张喆'))
  const [lying, standing] = [200, 300].map((height) => ({ text: '张喆', x: 30, y: height - 30 - 12 }))
  expect(places).toEqual([lying, standing, lying, standing])
  const poster = await PDFDocument.create()
  poster.addPage([1684, 2382])
  const large = await run('pdf-signature', [['a', await poster.save()]], { signature_text: '张', position: 'top_left' })
  expect((await read(large)).pages).toEqual([[{ text: '张', x: 24, y: 2382 - 24 - 25 }]])
})

test('each picture fills a sheet that lies or stands as it does, without the place where it was taken', async () => {
  const { run } = await signedIn()
  const photo = sharp({ create: { width: 300, height: 200, channels: 3, background: 'teal' } })
  const tagged = photo.clone().withExif({ IFD0: { Copyright: 'somebody' } })
  // 2 by 1 pixels: red, white.
  const bitmap = Buffer.from('424d3e00000000000000360000002800000002000000010000000100180000000000', 'hex')
  const files: Files = [
    ['1.jpg', await tagged.clone().jpeg().toBuffer()],
    ['2.jpg', await tagged.withMetadata({ orientation: 6 }).jpeg().toBuffer()],
    ['3.bmp', Buffer.concat([bitmap, Buffer.alloc(20), Buffer.from('0000ffffffff0000', 'hex')])],
    ['4.webp', await photo.webp().toBuffer()],
  ]
  const made = await run('image-to-pdf', files)
  const pages = (await PDFDocument.load(made))
    .getPages()
    .map((page) => (page.getWidth() > page.getHeight() ? '—' : '|'))
  expect(pages).toEqual(['—', '|', '—', '—'])
  expect(Buffer.from(made).includes('somebody')).toBe(false)
  expect(await run('image-to-pdf', [['a.png', 'x']])).toBe('「a.png」不是可用的图片，请重新选择')
})

test('photos become smaller; a file that can’t stays the same', async () => {
  const { run } = await signedIn()
  const noise = { type: 'gaussian', mean: 128, sigma: 40 } as const
  const photo = sharp({ create: { width: 900, height: 1200, channels: 3, background: 'black', noise } })
  for (const picture of [photo.clone().jpeg({ quality: 95 }), photo.clone().png()]) {
    const scan = await run('image-to-pdf', [['a', await picture.toBuffer()]])
    const sizes = [scan.length]
    for (const quality of ['high', 'max']) sizes.push((await run('pdf-compress', [['a', scan]], { quality })).length)
    expect(sizes).toEqual(sizes.toSorted((a, b) => b - a))
    expect(sizes[2]).toBeLessThan(scan.length / 2)
  }
  const text = await pdf('one')
  expect(await run('pdf-compress', [['a', text]])).toEqual(text)
})

test.each([
  ['a sheet of A4', 595, 842],
  ['as many points as the photo has dots', 1500, 2000],
])('a scanned page gets 150 dots for an inch of paper, whether it is %s', async (_, width, height) => {
  const document = await PDFDocument.create()
  const noise = { type: 'gaussian', mean: 128, sigma: 40 } as const
  const scan = sharp({ create: { width: 1500, height: 2000, channels: 3, background: 'white', noise } }).jpeg()
  document.addPage([width, height]).drawImage(await document.embedJpg(await scan.toBuffer()), { width, height })
  const smaller = await (await signedIn()).run('pdf-compress', [['a', await document.save()]], { quality: 'max' })
  expect(photosOf(await PDFDocument.load(smaller))).toMatchObject([{ side: 1755 }])
})

test('photos are found however they are packed; one that can’t be read costs a document no text', async () => {
  const { run } = await signedIn()
  const noise = { type: 'gaussian', mean: 128, sigma: 40 } as const
  const photo = sharp({ create: { width: 900, height: 1200, channels: 3, background: 'black', noise } })
  const jpeg = await photo.clone().jpeg({ quality: 95 }).toBuffer()
  const letters = Buffer.from(`${jpeg.toString('hex')}>`)
  const cases = [
    [['FlateDecode'], deflateSync(await photo.raw().toBuffer()), true],
    [['DCTDecode'], jpeg, true],
    [['ASCIIHexDecode', 'DCTDecode'], letters, true],
    ['DCTDecode', letters, false],
    ['JPXDecode', letters, false],
  ] as const
  for (const [Filter, contents, isReadable] of cases) {
    const document = await PDFDocument.create()
    const page = document.addPage([300, 400])
    page.drawText('beside', { x: 20, y: 380 })
    const size = { Width: 900, Height: 1200, BitsPerComponent: 8, ColorSpace: 'DeviceRGB' }
    const dict = document.context.obj({ Type: 'XObject', Subtype: 'Image', Filter, ...size })
    const name = page.node.newXObject('Photo', document.context.register(PDFRawStream.of(dict as PDFDict, contents)))
    page.pushOperators(concatTransformationMatrix(200, 0, 0, 300, 20, 20), drawObject(name))
    const file = await document.save()
    const word = unzipSync(await run('pdf-word', [['a.pdf', file]]))
    expect(strFromU8(word['word/document.xml'] ?? new Uint8Array())).toContain('beside')
    expect(Object.keys(word).some((part) => /^word\/media\/./.test(part))).toBe(isReadable)
    const smaller = await run('pdf-compress', [['a.pdf', file]], { quality: 'max' })
    expect(smaller.length < file.length / 2).toBe(isReadable)
  }
})

test('Word gets paragraphs, sizes, bold type, gaps of tables, pictures and pages', async () => {
  const { run } = await signedIn()
  const document = await PDFDocument.create()
  const [plain, bold] = [await document.embedFont('Helvetica'), await document.embedFont('Helvetica-Bold')]
  const page = document.addPage([400, 600])
  const draw = (text: string, x: number, y: number, size = 10) => page.drawText(text, { x, y, size, font: plain })
  page.drawText('Title', { x: 40, y: 540, size: 20, font: bold })
  draw('This is a paragraph that goes on until the margin and', 40, 500)
  draw('then ends.', 40, 486)
  draw('Another one begins here, because the last had room.', 40, 472)
  draw('Name', 40, 400)
  draw('Age', 200, 400)
  draw('Bertha', 40, 386)
  draw('33', 200, 386)
  const picture = await document.embedPng(
    await sharp(Buffer.alloc(300), { raw: { width: 10, height: 10, channels: 3 } })
      .png()
      .toBuffer(),
  )
  page.drawImage(picture, { x: 40, y: 200, width: 72, height: 36 })
  document.addPage([400, 600]).drawText('Next', { x: 40, y: 500, size: 10 })

  const files = unzipSync(await run('pdf-word', [['a.pdf', await document.save()]]))
  const xml = strFromU8(files['word/document.xml'] ?? new Uint8Array())
  const paragraphs = xml.split('</w:p>').slice(0, -1)
  const texts = paragraphs.map((paragraph) => paragraph.replaceAll('<w:tab/>', '→').replace(/<[^>]+>/g, ''))
  expect(texts).toEqual([
    'Title',
    'This is a paragraph that goes on until the margin and then ends.',
    'Another one begins here, because the last had room.',
    'Name→Age',
    'Bertha→33',
    '',
    'Next',
  ])
  expect(paragraphs[0]).toMatch(/<w:b\/>.*<w:sz w:val="40"\/>/)
  expect(paragraphs[1]).toMatch(/<w:rPr><w:rFonts [^>]*><w:sz w:val="20"\/>/)
  // 72 and 36 points.
  expect(paragraphs[5]).toContain('<wp:extent cx="914400" cy="457200"/>')
  expect(paragraphs.map((paragraph) => paragraph.includes('<w:pageBreakBefore/>')).lastIndexOf(true)).toBe(6)
})

test('squares and the numbers in formulas stay raised and lowered in Word', async () => {
  const document = await PDFDocument.create()
  const page = document.addPage()
  const parts = [
    ['100 m', 40, 500, 10],
    ['2', 69, 503.6, 7],
    [' H', 74, 500, 10],
    ['2', 84, 498, 7],
    ['O', 88, 500, 10],
  ] as const
  for (const [text, x, y, size] of parts) page.drawText(text, { x, y, size })
  const files = unzipSync(await (await signedIn()).run('pdf-word', [['a.pdf', await document.save()]]))
  const xml = strFromU8(files['word/document.xml'] ?? new Uint8Array())
  expect(xml).toMatch(/m<.*"superscript".*>2 ?<.*H<.*"subscript".*>2<.*>O</)
})

test('Word gets the lines to write on, the underlined words, and the line that parts a header', async () => {
  const document = await PDFDocument.create()
  const page = document.addPage([400, 600])
  const texts = [
    ['Header', 40, 560],
    ['Name:', 40, 500],
    ['Date:', 160, 500],
    ['today', 200, 500],
    ['Sign:', 40, 460],
  ] as const
  for (const [text, x, y] of texts) page.drawText(text, { x, y, size: 10 })
  const lines = [
    [40, 360, 558],
    [72, 155, 498],
    [190, 240, 498],
    [70, 200, 458],
  ] as const
  for (const [from, to, y] of lines) page.drawLine({ start: { x: from, y }, end: { x: to, y } })
  const files = unzipSync(await (await signedIn()).run('pdf-word', [['a.pdf', await document.save()]]))
  const xml = strFromU8(files['word/document.xml'] ?? new Uint8Array())
  const paragraphs = xml.split('</w:p>').map((paragraph) => paragraph.replace(/<[^>]+>/g, ''))
  expect(paragraphs.join('|')).toMatch(/^Header\|\|Name: _{10,} Date: __today_{2,}\|Sign: _{20,}\|$/)
  expect(xml).toMatch(/<w:u w:val="single"\/>[^_]*>today</)
  expect(xml.match(/<w:pBdr>/g)).toHaveLength(1)
})

test('Word gets the boxes of a form before their answers, and letters that were made bold', async () => {
  const document = await PDFDocument.create()
  const page = document.addPage([400, 600])
  for (const [at, text] of ['Yes', 'No'].entries()) {
    page.drawRectangle({ x: 40 + 60 * at, y: 499, width: 9, height: 9, borderWidth: 1, borderColor: grayscale(0) })
    page.drawText(text, { x: 53 + 60 * at, y: 500, size: 10 })
  }
  page.drawText('Title', { x: 40, y: 550, size: 10, renderMode: TextRenderingMode.FillAndOutline })
  const files = unzipSync(await (await signedIn()).run('pdf-word', [['a.pdf', await document.save()]]))
  const xml = strFromU8(files['word/document.xml'] ?? new Uint8Array())
  expect(xml.replace(/<w:tab\/>/g, ' ').replace(/<[^>]+>/g, '')).toMatch(/Title□ ?Yes □ ?No$/)
  expect(xml.match(/<w:b\/>/g)).toHaveLength(1)
})

test('two columns stand side by side in Word, and their paragraphs keep the room between them', async () => {
  const document = await PDFDocument.create()
  const page = document.addPage([400, 600])
  for (const x of [40, 220]) for (const y of [500, 440, 380]) page.drawText('Some words', { x, y, size: 10 })
  const files = unzipSync(await (await signedIn()).run('pdf-word', [['a.pdf', await document.save()]]))
  const xml = strFromU8(files['word/document.xml'] ?? new Uint8Array())
  const rooms = [...xml.matchAll(/<w:spacing w:before="(\d+)"/g)].map(([, room]) => Number(room) / 20)
  // The first one stands above the table.
  expect(rooms.map((room) => Math.round(room / 46))).toEqual([0, 0, 1, 1, 0, 1, 1])
  expect(xml.replace(/<\/w:tc>/g, '|').replace(/<[^>]+>/g, '')).toBe('Some words'.repeat(3).concat('|').repeat(2))
})

test('the dots of a table of contents become a tab in Word', async () => {
  const document = await PDFDocument.create()
  const page = document.addPage([400, 600])
  for (const [at, title] of ['One ', 'Two '].entries()) {
    page.drawText(`${title}${'. '.repeat(40)}${at + 1}`, { x: 40, y: 500 - 15 * at, size: 10 })
  }
  const files = unzipSync(await (await signedIn()).run('pdf-word', [['a.pdf', await document.save()]]))
  const xml = strFromU8(files['word/document.xml'] ?? new Uint8Array())
  expect(xml.match(/<w:tab w:val="right" [^>]*w:leader="dot"\/>/g)).toHaveLength(2)
  expect(
    xml
      .replace(/<w:tab\/>/g, '-')
      .replace(/<\/w:p>/g, '|')
      .replace(/<[^>]+>/g, ''),
  ).toBe('One-1|Two-2|')
})

test('a line that runs out over the border takes no other text of its Word document to the edge of the page', async () => {
  const { run } = await signedIn()
  const document = await PDFDocument.create()
  const page = document.addPage([400, 600])
  for (let line = 1; line < 25; line++) page.drawText('All of these texts end here', { x: 40, y: 20 * line, size: 10 })
  page.drawText('but_this_one_has_a_name_'.repeat(3), { x: 40, y: 540, size: 10 })
  const files = unzipSync(await run('pdf-word', [['a.pdf', await document.save()]]))
  const xml = strFromU8(files['word/document.xml'] ?? new Uint8Array())
  expect(xml).toMatch(/<w:pgMar [^>]*w:right="1440"/)
  expect(xml.match(/<w:ind [^>]*w:right="-\d+"/g)).toHaveLength(1)
})

test('Word gets slanted labels, marks, colours and what signs stand for, but no watermark', async () => {
  const document = await PDFDocument.create()
  const page = document.addPage([400, 600])
  page.drawText('Done', { x: 40, y: 300, size: 10 })
  page.drawCircle({ x: 34, y: 253, size: 2, color: grayscale(0) })
  page.drawCircle({ x: 34, y: 303, size: 2, color: grayscale(0), borderColor: grayscale(0) })
  page.drawText('first ', { x: 40, y: 250, size: 10 })
  page.drawText('item', { x: 60, y: 250, size: 10, color: rgb(1, 0, 0) })
  page.drawText('✔→', { x: 40, y: 200, size: 10, font: await document.embedFont('ZapfDingbats') })
  page.drawText('a label', { x: 40, y: 100, size: 10, rotate: degrees(45), opacity: 0.4 })
  const reads = `<</ActualText ${PDFHexString.fromText('效率')}>>`
  page.pushOperators(PDFOperator.of(PDFOperatorNames.BeginMarkedContentSequence, [PDFName.of('Span'), reads]))
  page.drawText('x', { x: 40, y: 60, size: 10 })
  page.drawText('y', { x: 46, y: 60, size: 10 })
  page.pushOperators(endMarkedContent())
  for (const y of [290, 500]) page.drawText('secret', { x: 40, y, size: 20, rotate: degrees(45) })
  // A part that nobody can unpack costs the others nothing.
  document.context.register(PDFRawStream.of(document.context.obj({ Filter: 'Own' }) as PDFDict, new Uint8Array(9)))
  const { call, fetchResult } = await signedIn()
  const { data } = await call('pdf-word', [['a.pdf', await document.save()]])
  expect(data.remark).toBe('与正文重叠的水印「secret」已略去（共 2 处）。')
  const files = unzipSync((await fetchResult(data.url)).bytes)
  const xml = strFromU8(files['word/document.xml'] ?? new Uint8Array())
  const texts = xml.split('</w:p>').map((text) => text.replace(/<[^>]+>/g, ''))
  expect(texts).toEqual(['• Done', '• first item', '✔→', 'a label', '效率', ''])
  expect(xml).toMatch(/<w:color w:val="ff0000"\/>[^t]*<w:t [^>]*>item</)
  expect(xml).toMatch(/<w:color w:val="999999"\/>[^t]*<w:t [^>]*>a label</)
})

test('Word gets pictures where they stand beside words, and of scans the recognised words alone', async () => {
  const document = await PDFDocument.create()
  const photo = sharp({ create: { width: 20, height: 20, channels: 3, background: 'teal' } })
  const picture = await document.embedPng(await photo.png().toBuffer())
  const page = document.addPage([400, 600])
  page.drawImage(picture, { x: 300, y: 450, width: 80, height: 80 })
  page.drawText('beside', { x: 40, y: 500, size: 10 })
  const { call, fetchResult } = await signedIn()
  const convert = async () => {
    const { data } = await call('pdf-word', [['a.pdf', await document.save()]])
    const files = unzipSync((await fetchResult(data.url)).bytes)
    return { ...data, xml: strFromU8(files['word/document.xml'] ?? new Uint8Array()) }
  }
  expect((await convert()).xml).toMatch(/<wp:anchor.*<wp:posOffset>3810000<.*<wp:wrapSquare.*beside/)

  for (const text of ['No. 12', 'recognised '.repeat(6)]) {
    const scan = document.addPage([400, 600])
    scan.drawImage(picture, { x: 0, y: 0, width: 400, height: 600 })
    scan.drawText(text, { x: 40, y: 500, size: 10, renderMode: TextRenderingMode.Invisible })
  }
  const { xml, remark } = await convert()
  const found = xml.match(/<wp:anchor|No. 12|(recognised )+/g)
  expect(found).toEqual(['<wp:anchor', '<wp:anchor', 'No. 12', expect.stringContaining('recognised')])
  expect(remark).toBe('有 1 页是扫描件，只保留了其中识别出的文字，请对照原文校对。')
})

test('what was drawn later lies over the others in Word, also where it is less tall', async () => {
  const document = await PDFDocument.create()
  const photo = sharp({ create: { width: 20, height: 20, channels: 3, background: 'teal' } })
  const picture = await document.embedPng(await photo.png().toBuffer())
  const page = document.addPage([400, 600])
  for (const height of [200, 60]) page.drawImage(picture, { x: 300, y: 350, width: 80, height })
  page.drawText('beside', { x: 40, y: 400, size: 10 })
  const files = unzipSync(await (await signedIn()).run('pdf-word', [['a.pdf', await document.save()]]))
  const xml = strFromU8(files['word/document.xml'] ?? new Uint8Array())
  const levels = [...xml.matchAll(/relativeHeight="(\d+)".*?cy="(\d+)"/g)].map(([, level, height]) => [level, height])
  expect(levels.sort().map(([, height]) => Number(height) / 12700)).toEqual([200, 60])
})

test('Word gets what was filled into a form, behind its labels', async () => {
  const document = await PDFDocument.create()
  const page = document.addPage([400, 600])
  for (const [at, label] of ['Agreed', 'Name', 'Town'].entries())
    page.drawText(label, { x: 40, y: 400 + 40 * at, size: 10 })
  const form = document.getForm()
  const name = form.createTextField('name')
  name.setText('Bertha')
  name.addToPage(page, { x: 100, y: 434, width: 100, height: 20 })
  form.createTextField('town').addToPage(page, { x: 100, y: 474, width: 100, height: 20 })
  const agreed = form.createCheckBox('agreed')
  agreed.addToPage(page, { x: 100, y: 396, width: 14, height: 14 })
  agreed.check()
  const files = unzipSync(await (await signedIn()).run('pdf-word', [['a.pdf', await document.save()]]))
  const texts = strFromU8(files['word/document.xml'] ?? new Uint8Array()).replace(/<w:tab\/>/g, ' ')
  expect(texts.split('</w:p>').map((text) => text.replace(/<[^>]+>/g, ''))).toEqual(
    expect.arrayContaining(['Agreed ☑', 'Name Bertha', expect.stringMatching(/^Town _{9,}$/)]),
  )
})

test('Word gets captions of buttons, and characters that only the font itself names', async () => {
  const { call, fetchResult } = await signedIn()
  const document = await PDFDocument.create()
  const page = document.addPage([400, 600])
  const font = await embedChineseFont(document, '户口')
  page.drawText('户口', { x: 40, y: 400, size: 10, font })
  document.getForm().createButton('send').addToPage('Send', page, { x: 40, y: 300, width: 60, height: 20 })
  await document.flush()
  ;(document.context.lookup(font.ref) as PDFDict).delete(PDFName.of('ToUnicode'))
  // A glyph that is only numbered, and the numbers of glyphs in a font of Windows.
  const names = { Type: 'Encoding', Differences: [65, 'g12'] }
  const numbered = { Type: 'Font', Subtype: 'Type1', BaseFont: 'Helvetica', Encoding: names }
  const FontDescriptor = { Type: 'FontDescriptor', FontName: 'Arial', Flags: 32 }
  const part = { Type: 'Font', Subtype: 'CIDFontType2', BaseFont: 'Arial', FontDescriptor }
  const windows = { Type: 'Font', Subtype: 'Type0', BaseFont: 'Arial', Encoding: 'Identity-H', DescendantFonts: [part] }
  for (const [at, [dict, codes]] of (
    [
      [numbered, '4142'],
      [windows, '002B004C'],
    ] as const
  ).entries()) {
    page.node.setFontDictionary(PDFName.of(`Font${at}`), document.context.register(document.context.obj(dict)))
    const text = showText(PDFHexString.of(codes))
    page.pushOperators(beginText(), setFontAndSize(`Font${at}`, 10), moveText(40, 200 - 50 * at), text, endText())
  }

  const { data } = await call('pdf-word', [['a.pdf', await document.save()]])
  const xml = strFromU8(unzipSync((await fetchResult(data.url)).bytes)['word/document.xml'] ?? new Uint8Array())
  expect(xml.split('</w:p>').map((text) => text.replace(/<[^>]+>/g, ''))).toEqual(['户口', 'Send', '�B', 'Hi', ''])
  expect(data.remark).toContain('有 1 个字符的字体没有注明是什么字')
})

test('a small file that unpacks to gigabytes is refused before it does', async () => {
  const { run } = await signedIn()
  const once = deflateSync(Buffer.alloc(300 * 1024 * 1024), { level: 1 })
  const objects = { Filter: 'FlateDecode', Type: 'Abcdef', N: 1, First: 4 }
  const cases = [
    ['pdf-word', once, { Filter: 'FlateDecode' }],
    ['pdf-word', deflateSync(once), { Filter: ['FlateDecode', 'FlateDecode'] }],
    // The library would leave out a stream of objects, so this one gets its name later.
    ['pdf-merge', once, objects],
    ['pdf-merge', deflateSync(`9 0 [${'1 '.repeat(3_000_000)}]`), objects],
  ] as const
  for (const [name, contents, dict] of cases) {
    const document = await PDFDocument.create()
    const stream = PDFRawStream.of(document.context.obj(dict) as PDFDict, contents)
    document.addPage().node.set(PDFName.of('Contents'), document.context.register(stream))
    const file = Buffer.from(await document.save({ useObjectStreams: false }))
    const at = file.indexOf('Abcdef')
    if (at > 0) file.write('ObjStm', at)
    expect(await run(name, [['a.pdf', file]])).toBe('「a.pdf」解压后的内容过大，无法处理，请换一个文件')
  }
})

test.each([
  ['笔记.pdf', '你好', '「笔记.pdf」不是 PDF 文件，请重新选择'],
  ['a.pdf', '%PDF-1.4 hello', '「a.pdf」已损坏，读不出页面，请换一个文件'],
])('what is no PDF gets its sentence: %s %s', async (name, content, sentence) => {
  expect(await (await signedIn()).run('pdf-split', [[name, content]])).toBe(sentence)
})

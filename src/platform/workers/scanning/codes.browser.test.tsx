import { expect, test } from 'vitest'
import * as BarcodeTools from '@/domain/services/scanning/barcode_tools'
import type { QrCorrection } from '@/domain/services/scanning/qr_code_image_tools'
import { canvasOf, rasterOf } from '@/platform/images/canvas'
import { readCodes } from '@/platform/images/code_jobs'
import { codeService } from './code_worker'

/** As a reader sees it: on white paper. */
async function seen(svg: string) {
  const image = new Image(1040, 360)
  image.src = `data:image/svg+xml,${encodeURIComponent(svg)}`
  await image.decode()
  const { canvas, context } = canvasOf(1200, 500)
  context.fillStyle = 'white'
  context.fillRect(0, 0, 1200, 500)
  context.drawImage(image, 80, 70, 1040, 360)
  return context.getImageData(0, 0, canvas.width, canvas.height) as never
}

test.each([
  ['code128', 'TESSEL-2026', 'Code128', 'TESSEL-2026'],
  ['code128', 'a~"<1234567&\tB', 'Code128', 'a~"<1234567&\tB'],
  ['ean13', '6901234567892', 'EAN13', '6901234567892'],
  ['ean13', '690123456789', 'EAN13', '6901234567892'],
  ['upcA', '03600029145', 'UPCA', '0036000291452'],
  ['code39', 'A-1 $/+%.Z', 'Code39', 'A-1 $/+%.Z'],
] as const)('%s %s is read by another reader', async (format, data, kind, text) => {
  const codes = await readCodes(await seen(BarcodeTools.generate(data, format, 520, 180, true)), { formats: [kind] })
  expect(codes.map((code) => [code.format, code.text])).toEqual([[kind, text]])
})

const generate = (content: string, correction: QrCorrection = 'medium', size = 512, front = '#111111', back = '#fff') =>
  codeService.run('generateQrCode', [content, correction, size, front, back])

test.each([
  ['https://example.com', 'medium', 25],
  ['0123456789'.repeat(200), 'high', 145],
  ['HTTPS://EXAMPLE.COM/A', 'low', 21],
  ['Grüße', 'low', 21],
  ['你好，世界 🌏', 'quartile', 29],
  [' ', 'high', 21],
] as const)('QR code %# is read by another reader', async (content, correction, modules) => {
  const { bytes, size, moduleCount } = await generate(content, correction)
  expect(moduleCount).toBe(modules)
  expect(size).toBe(Math.floor(512 / (modules + 8)) * (modules + 8))
  const picture = await createImageBitmap(new Blob([bytes]))
  expect([picture.width, picture.height]).toEqual([size, size])
  const [code] = await readCodes(rasterOf(picture), { formats: ['QRCode'] })
  expect(code?.text).toBe(content)
  // Readers guess how other letters are written unless the code says it.
  expect(code?.hasECI).toBe(/[^\0-\x7f]/.test(content))
})

test.each([
  ['', 'medium', 512, '', '请输入二维码内容'],
  ['a'.repeat(2001), 'low', 512, '', '二维码内容不能超过 2000 个字符'],
  ['a', 'low', 127, '', '图片尺寸需在 128 到 2048 之间'],
  ['a', 'low', 2049, '', '图片尺寸需在 128 到 2048 之间'],
  ['a'.repeat(2000), 'high', 2048, '', '内容过长，无法生成当前纠错等级的二维码'],
  ['a'.repeat(2000), 'low', 128, '', '图片尺寸过小，放不下该内容的二维码'],
  ['a', 'low', 512, '#F0F0F0', '前景色和背景色太接近，手机扫不出来'],
  ['a', 'low', 512, '#12345', '请输入 3 位或 6 位 HEX 颜色值'],
] as const)('what makes no QR code gets its sentence: %#', async (content, correction, size, color, message) => {
  await expect(generate(content, correction, size, color)).rejects.toThrow(message)
})

test('a turned light code on a dark ground is found in a large picture', async () => {
  const { bytes } = await generate('tel:10086', 'low', 580, '#ffffff', '#202020')
  const { canvas, context } = canvasOf(4800, 3600)
  context.fillStyle = '#202020'
  context.fillRect(0, 0, 4800, 3600)
  context.translate(3000, 2000)
  context.rotate(Math.PI / 2)
  // 21 modules of 40 pixels and the empty border of 4.
  context.drawImage(await createImageBitmap(new Blob([bytes])), 0, 0, 1160, 1160)
  const { codes, picture } = await codeService.run('scanQrCodes', [await canvas.convertToBlob()])
  const [code] = codes
  expect(code).toMatchObject({ text: 'tel:10086', type: '电话号码', imageWidth: 4800, imageHeight: 3600, qrVersion: 1 })
  expect([picture.width, picture.height]).toEqual([1200, 900])
  // Lower left, upper left and upper right: in the picture half as large, 7.5 and 21.5 modules from the turning point.
  const expected = [
    [1500 - 430, 1000 + 150],
    [1500 - 150, 1000 + 150],
    [1500 - 150, 1000 + 430],
  ]
  for (const [place, { x, y }] of (code?.points ?? []).entries()) {
    expect(Math.hypot(x - (expected[place]?.[0] ?? 0), y - (expected[place]?.[1] ?? 0))).toBeLessThan(6)
  }
  expect(code?.points).toHaveLength(3)
})

test('all codes of a picture are read, those that say the same once', async () => {
  const { canvas, context } = canvasOf(1650, 500)
  context.fillStyle = 'white'
  context.fillRect(0, 0, 1650, 500)
  for (const [at, content] of ['https://example.com', 'WIFI:T:WPA;S:家;;', 'https://example.com'].entries()) {
    context.drawImage(await createImageBitmap(new Blob([(await generate(content)).bytes])), 550 * at, 0)
  }
  const { codes } = await codeService.run('scanQrCodes', [await canvas.convertToBlob()])
  expect(codes.map(({ type }) => type).sort()).toEqual(['Wi-Fi 配置', '网址'])
})

test('a small code with one mark is read, also where it is faint and blurred', async () => {
  // "12345678", one number for each row.
  const rows = [8149, 4184, 5981, 5965, 5960, 4177, 8129, 7, 7408, 3584, 7303, 2764, 6569]
  const { canvas, context } = canvasOf(900, 700)
  context.fillStyle = 'rgb(190 190 190)'
  context.fillRect(0, 0, 900, 700)
  context.fillStyle = 'rgb(160 160 160)'
  context.filter = 'blur(4px)'
  for (const [y, row] of rows.entries()) {
    for (let x = 0; x < rows.length; x++)
      if ((row >> (rows.length - 1 - x)) & 1) context.fillRect(200 + 20 * x, 100 + 20 * y, 20, 20)
  }
  const { codes } = await codeService.run('scanQrCodes', [await canvas.convertToBlob()])
  expect(codes).toMatchObject([{ text: '12345678', qrVersion: 'M2' }])
  expect(codes[0]?.points).toHaveLength(1)
  const [mark] = codes[0]?.points ?? []
  expect(Math.hypot((mark?.x ?? 0) - 270, (mark?.y ?? 0) - 170)).toBeLessThan(8)
})

test('a picture without a code is shown, and what is no picture gets its sentence', async () => {
  const { codes } = await codeService.run('scanQrCodes', [await canvasOf(300, 200).canvas.convertToBlob()])
  expect(codes).toEqual([])
  const noPicture = codeService.run('scanQrCodes', [new Blob(['hello'])])
  await expect(noPicture).rejects.toThrow('无法读取图片，支持 PNG、JPEG、WebP 与 BMP')
  const tooLarge = codeService.run('scanQrCodes', [new Blob([new Uint8Array(20 * 1024 * 1024 + 1)])])
  await expect(tooLarge).rejects.toThrow('二维码图片不能超过 20 MB')
})

test('a grey code without a border becomes black on white, with one', async () => {
  const { canvas, context } = canvasOf(40, 20)
  context.fillStyle = 'rgb(127, 127, 127)'
  context.fillRect(0, 0, 10, 20)
  context.fillStyle = 'rgb(128, 128, 128)'
  context.fillRect(10, 0, 10, 20)
  const file = await canvas.convertToBlob()
  const result = await codeService.run('repairQrCode', [file, { threshold: 128, quietZone: 24 }])
  expect([result.width, result.height, result.extension]).toEqual([88, 68, 'png'])
  const { data } = rasterOf(await createImageBitmap(new Blob([result.bytes])))
  const greys = [23, 24, 33, 34, 44].map((x) => data[4 * (88 * 30 + x)])
  // The right half is transparent: white, as paper.
  expect(greys).toEqual([255, 0, 0, 255, 255])
  await expect(codeService.run('repairQrCode', [file, { threshold: 39, quietZone: 0 }])).rejects.toThrow('40 到 220')
})

import { expect, test } from 'vitest'
import { pdfOf, pdfOfJpegs } from './pdf_images'

/** The start of a colour JPEG, filled up to a length. */
function jpeg(width: number, height: number, length = 1000): Blob {
  const head = [0xff, 0xd8, 0xff, 0xc0, 0, 17, 8, height >> 8, height & 255, width >> 8, width & 255, 3]
  return new Blob([Uint8Array.of(...head), new Uint8Array(length - head.length)])
}

const read = async (pdf: Blob) => new TextDecoder('latin1').decode(await pdf.arrayBuffer())

test('a page is written byte by byte as the format wants it', async () => {
  const text = await read(await pdfOfJpegs([jpeg(2200, 1650)]))
  expect(text).toHaveLength(1707)
  expect([1, 2, 3, 4, 5].map((number) => text.indexOf(`${number} 0 obj`))).toEqual([15, 64, 122, 258, 353])
  expect(text).toContain('/Length 46 >>\nstream\nq\n559.28 0 0 419.46 18.00 211.22 cm\n/Im0 Do\nQ\nendstream')
  expect(text.slice(1523)).toMatch(/^xref\n0 6\n0{10} 65535 f \n0000000015 00000 n \n[\s\S]*startxref\n1523\n%%EOF\n$/)
})

test('each picture has a page of its own, in their order', async () => {
  const text = await read(pdfOf([1650, 1000].map((width) => ({ jpeg: jpeg(width, 2200), width, height: 2200 }))))
  expect(text).toContain('/Count 2 /Kids [3 0 R 6 0 R ]')
  expect(text).toContain('/Size 9 ')
  expect(text.indexOf('/Width 1650')).toBeLessThan(text.indexOf('/Width 1000'))
})

test('what is no JPEG is refused', async () => {
  await expect(pdfOfJpegs([])).rejects.toThrow('没有可用的页面图片')
  await expect(pdfOfJpegs([new Blob(['\x89PNG'])])).rejects.toThrow('页面图片不是有效的 JPEG')
})

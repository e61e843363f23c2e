import { unzipSync } from 'fflate'
import { expect, test } from 'vitest'
import { checkPdf, packResults, pageNumbers, resultName, stemOf } from './pdf_files'

test('a renamed file is refused by its content', async () => {
  await expect(checkPdf(new File(['\n%PDF-1.7'], 'a.pdf'))).resolves.toBeUndefined()
  await expect(checkPdf(new File(['\xff\xd8'], '照片.pdf'))).rejects.toThrow('「照片.pdf」不是 PDF 文件')
})

test.each([
  [' 1, 3、5', '1,3,5'],
  ['１－３，8 至 9', '1,2,3,8,9'],
  ['5-3', undefined],
  ['1;3', undefined],
])('the pages %s', (typed, numbers) => {
  if (numbers) expect(pageNumbers(typed)).toBe(numbers)
  else expect(() => pageNumbers(typed)).toThrow('页码格式应为')
})

test.each([
  ['parts.pdf', true, 'parts.pdf.zip'],
  [' a:b?.PDF ', false, 'a_b_.PDF'],
  ['a.docx', false, 'own.pdf'],
  [undefined, true, 'own.zip'],
])('a result suggested as %s is named after what it is', (suggested, zipped, name) => {
  expect(resultName(suggested, zipped, 'own')).toBe(name)
})

test('several results become one archive under the name of the first file', async () => {
  const stem = stemOf('我的 照片.v2.JPG')
  const archive = await packResults([new Blob(['%PDF-']), new Blob(['PK\x03\x04'])], stem)
  expect(Object.keys(unzipSync(archive))).toEqual(['我的_照片_v2_1.pdf', '我的_照片_v2_2.zip'])
})

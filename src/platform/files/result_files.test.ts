import { expect, test } from 'vitest'
import { mediaCapabilities, mediaExtension } from '@/domain/services/media/media_model'
import * as filters from './import_filters'
import { safeFileName } from './result_file_exporter'

test.each([
  ['a/b:c?.png', 'a_b_c_.png'],
  ['   ', 'tessel-result.bin'],
  ['结果\t1.txt', '结果_1.txt'],
])('%j is saved as %j', (name, saved) => {
  expect(safeFileName(name)).toBe(saved)
})

test.each([
  ['Photo.JPG', true],
  ['x.png?sig=1', true],
  ['png', false],
  ['x.', false],
  ['a.txt', false],
])('the picture filter on %s: %s', (name, accepted) => {
  expect(filters.accepts(filters.imageFiles, name)).toBe(accepted)
})

test('a filter says what it takes and offers it', () => {
  expect(filters.accepts(filters.allFiles, '任何文件')).toBe(true)
  expect(filters.unsupportedMessage(filters.sheetFiles, 'a.txt')).toBe(
    'a.txt 不是支持的表格文件；请选择 XLSX、XLS、CSV 格式',
  )
  expect(filters.acceptAttribute(filters.allFiles)).toBe('')
  expect(filters.acceptAttribute(filters.videoFiles)).toMatch(/^video\/\*,.mp4,.*,.avi,/)
  expect(filters.acceptAttribute(filters.zipFiles)).toBe('application/zip,.zip')
})

test('the media engine takes every sound and clip that can be chosen', () => {
  const { acceptsAudio, acceptsVideo } = mediaCapabilities
  const refused = (extensions: readonly string[], accepts: (extension: string) => boolean) =>
    extensions.filter((extension) => !accepts(mediaExtension(`a.${extension}`)))
  expect(refused(filters.audioFiles.extensions, acceptsAudio)).toEqual([])
  expect(refused(filters.videoFiles.extensions, acceptsVideo)).toEqual([])
})

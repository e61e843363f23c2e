import { afterEach, expect, test, vi } from 'vitest'
import { wordsOf } from './words'

afterEach(() => vi.restoreAllMocks())

test('words are found whatever the browser calls one', () => {
  const segments = ['很好', '。', 'iPhone', ' ', '15', '！'].map((segment) => ({ segment, isWordLike: false }))
  vi.spyOn(Intl.Segmenter.prototype, 'segment').mockReturnValue(segments as unknown as Intl.Segments)
  expect([...wordsOf('很好。iPhone 15！')]).toEqual(['很好', 'iPhone', '15'])
})

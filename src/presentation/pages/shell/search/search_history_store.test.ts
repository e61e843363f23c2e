import { expect, test } from 'vitest'
import { withSearch } from './search_history_store'

test('a search moves to the front of the history, which keeps the newest ten', () => {
  const history = Array.from({ length: 10 }, (_, index) => `词${index}`)
  expect(withSearch(history, '词3')).toEqual(['词3', ...history.filter((text) => text !== '词3')])
  expect(withSearch(history, 'PDF')).toEqual(['PDF', ...history.slice(0, 9)])
  expect(withSearch(['PDF'], 'pdf')).toEqual(['pdf', 'PDF'])
})

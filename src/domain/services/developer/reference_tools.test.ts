import { expect, test } from 'vitest'
import { httpStatuses } from '@/data/reference/http_statuses'
import { mimeTypes } from '@/data/reference/mime_types'
import { searchHttpStatus, searchMime } from './reference_tools'

test.each([
  ['404', '404'],
  ['４０４', '404'],
  ['缓存', '304'],
  [' 30', '300 301 302 303 304 307 308'],
  ['FOUND', '302 404'],
])('the HTTP status codes for "%s" are %s', (query, codes) => {
  expect(
    searchHttpStatus(httpStatuses, query)
      .map(({ code }) => code)
      .join(' '),
  ).toBe(codes)
})

test.each([
  ['.PNG', 'png'],
  ['js', 'js json'],
  ['docx', 'docx'],
  ['jpeg', 'jpg'],
  ['a.pplication/json', 'json'],
])('the extensions for "%s" are %s', (query, extensions) => {
  expect(
    searchMime(mimeTypes, query)
      .map(({ extension }) => extension)
      .join(' '),
  ).toBe(extensions)
})

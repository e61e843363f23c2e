import { expect, test } from 'vitest'
import { readPictureLink } from './picture_link'

test.each([
  ['{"url": " https://a.test/1.png ", "expires_at": "2027-01-30"}', 'https://a.test/1.png', '2027-01-30'],
  [
    '{"url": "/1.png", "expires_at": 5, "data": {"2": "x", "1": ["https://a.test/1", "https://a.test/2"]}}',
    'https://a.test/1',
  ],
  ['{"url": 7, "b": {"20": "http://b.test"}, "10": "http://a.test"}', 'http://b.test'],
  ['"http://a.test/1"', 'http://a.test/1'],
])('%s leads to the picture', (reply, address, lastDay = undefined) => {
  expect(readPictureLink(reply)).toEqual({ address, lastDay })
})

test.each(['<html>', '{"url": "/1.png"}', 'null', ''])('%s is no answer', (reply) => {
  expect(() => readPictureLink(reply)).toThrow('上传服务返回了无法识别的结果，请稍后重试')
})

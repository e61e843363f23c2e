import { expect, test } from 'vitest'
import { listIn, objectIn, readAcceptedReply, readReply, textIn } from './reply'

test.each([
  ['{"msg":"好"}', '好'],
  ['{"code":0,"msg":2.0}', '2.0'],
  ['{"code":200.0,"msg":12345678901234567890}', '12345678901234567890'],
  ['{"code":200,"msg":null}', undefined],
])('%s is accepted', (text, expected) => {
  expect(textIn(readAcceptedReply(text), 'msg')).toBe(expected)
})

test.each([
  ['{"code":500,"msg":"太忙了"}', '太忙了'],
  ['{"code":"200"}', '服务返回失败'],
  ['{"code":false}', '服务返回失败'],
  ['[]', '服务返回的数据格式不正确'],
  ['<html>', '服务返回的数据格式不正确'],
])('%s fails with "%s", which is no whole sentence for the page', (text, message) => {
  expect(() => readAcceptedReply(text)).toThrow(expect.objectContaining({ name: 'Error', message }))
})

test('a missing part is an empty one, a part of another kind a failure', () => {
  const reply = readReply('{"none":null,"text":"x"}')
  expect([objectIn(reply, 'none').size, listIn(reply, 'other')]).toEqual([0, []])
  expect(() => objectIn(reply, 'text')).toThrow('格式不正确')
  expect(() => listIn(reply, 'text')).toThrow('格式不正确')
})

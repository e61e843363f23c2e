import { expect, test } from 'vitest'
import { parseRandomFlower } from './random_flower'

test.each([
  ['{"code": 200, "echo": " https://a.test/花.jpg "}', 'https://a.test/花.jpg'],
  ['{"code": 200, "echo": "http://a.test/1.jpg"}', '随机鲜花未返回安全图片地址'],
  ['{"code": 200, "echo": "https://"}', '随机鲜花未返回安全图片地址'],
  ['{"code": 200}', '随机鲜花未返回安全图片地址'],
  ['{"code": "200", "echo": "https://a.test/1.jpg"}', '随机鲜花服务响应异常'],
  ['[]', '随机鲜花服务响应异常'],
])('%s gives %s', (reply, expected) => {
  const read = () => {
    try {
      return parseRandomFlower(reply)
    } catch (error) {
      return (error as Error).message
    }
  }
  expect(read()).toBe(expected)
})

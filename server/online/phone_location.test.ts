import { expect, test } from 'vitest'
import { testServer } from '../test_server'

test.each([
  ['13912345678', '江苏 常州 中国移动 0519'],
  ['18612345678', '北京 北京 中国联通 010'],
  ['13000000000', '山东 济南 中国联通 0531'],
  ['18999790000', '新疆 阿勒泰地区 中国电信 0906'],
  ['19912345678', '中国电信'],
  ['12345678901', '这个号码不在已知的手机号段内'],
])('%s belongs to %s', async (phone, expected) => {
  const { result, msg } = await testServer().call('GET', `/api/v1/vantor/phone-location?phone=${phone}`)
  const { mobileprovice, mobilearea, mobiletype, areacode } = result ?? {}
  expect([mobileprovice, mobilearea, mobiletype, areacode, msg].filter(Boolean).join(' ')).toBe(expected)
})

import { createDecipheriv, pbkdf2Sync } from 'node:crypto'
import { expect, test } from 'vitest'
import * as AesTools from './aes_tools'

const password = '密码 correct horse'
const text = '你好 \u{1f600}\n'

/** Made by Node's own crypto; users may have stored such texts. */
const packet = 'KVQ-AES-1:G+YjKEVEJth9VdM0wMmqAxA3lTU44NiJwV1gG9DgHw3Zd9uOauhUea1r59cWVZcZ0Evw3MI2BrE='

test('a text that was encrypted long ago can still be read, also out of a mail', () => {
  expect(AesTools.decryptText(` ${packet.replace(/.{30}/g, '$&\r\n')}\n`, password)).toBe(text)
})

test('other software reads what is written here, and no two packets are alike', () => {
  const { packetText, plainByteCount, packetByteCount } = AesTools.encryptText('abc', password)
  expect([plainByteCount, packetByteCount, packetText.length]).toEqual([3, 47, 74])
  const bytes = Buffer.from(packetText.slice(10), 'base64')
  const key = pbkdf2Sync(password, bytes.subarray(0, 16), 120_000, 32, 'sha256')
  const decipher = createDecipheriv('aes-256-gcm', key, bytes.subarray(16, 28))
  decipher.setAAD(Buffer.from('KVQ-AES-1:')).setAuthTag(bytes.subarray(-16))
  expect(decipher.update(bytes.subarray(28, -16)).toString() + decipher.final().toString()).toBe('abc')
  expect(AesTools.encryptText('abc', password).packetText).not.toBe(packetText)
})

test('what can not be encrypted', () => {
  expect(() => AesTools.encryptText('', 'short')).toThrow('请输入需要加密的文本')
  expect(() => AesTools.encryptText(' ', '1234567')).toThrow('密码至少需要 8 个字符')
})

const changed = `${packet.slice(0, 60)}${packet[60] === 'A' ? 'B' : 'A'}${packet.slice(61)}`
test.each([
  ['', '1234567', '密码至少需要 8 个字符'],
  ['', password, '密文格式无效，应以 KVQ-AES-1: 开头'],
  [packet.toLowerCase(), password, '密文格式无效，应以 KVQ-AES-1: 开头'],
  ['KVQ-AES-1:', password, '密文内容不完整'],
  [packet.replace(/.{8}$/, '*$&'), password, '解密失败：密码错误、密文损坏或格式无效'],
  [packet, `${password} `, '解密失败：密码错误或密文已被篡改'],
  [changed, password, '解密失败：密码错误或密文已被篡改'],
])('%j is refused', (packetText, password, message) =>
  expect(() => AesTools.decryptText(packetText, password)).toThrow(message),
)

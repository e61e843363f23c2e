import { expect, test } from 'vitest'
import * as FifthBatchDeveloperTools from './inspection_tools'

const { encodeBase32, encodeBase58, encodeHex, decodeBase32, decodeBase58, decodeHex } = FifthBatchDeveloperTools

// RFC 4648, section 10, and published Base58 vectors
test.each([
  [
    encodeBase32,
    decodeBase32,
    {
      f: 'MY======',
      fo: 'MZXQ====',
      foo: 'MZXW6===',
      foob: 'MZXW6YQ=',
      fooba: 'MZXW6YTB',
      foobar: 'MZXW6YTBOI======',
      中: '4S4K2===',
      '': '',
    },
  ],
  [
    encodeBase58,
    decodeBase58,
    {
      'hello world': 'StV1DL6CwTryKyV',
      'Hello World!': '2NEpo7TZRRrLZSi2U',
      'The quick brown fox jumps over the lazy dog.': 'USm3fpXnKG5EUBx2ndxBDMPVciP5hGey2Jh4NDv6gmeo1LkMeiKrLJUUBk6Z',
      '\0a': '12g',
      '\0\0': '11',
      '': '',
    },
  ],
  [encodeHex, decodeHex, { 中: 'e4b8ad', '\n': '0a', '': '' }],
] as const)('%o and back', (encode, decode, vectors) => {
  for (const [text, encoded] of Object.entries(vectors)) {
    expect(encode(text)).toBe(encoded)
    expect(decode(encoded)).toBe(text)
  }
})

const { ipv4Subnet, ipv6Subnet, cidrRange, ipBinary, passwordStrength, hmac, totp } = FifthBatchDeveloperTools

test.each([
  [decodeBase32, 'my ===', 'f'],
  [decodeBase32, 'MZXW\n6yq', 'foob'],
  [decodeHex, 'E4 b8:AD-\n', '中'],
  [decodeHex, 'D6D0 B9FA', '中国'],
  [decodeHex, '{ 0x48, 0x69 };', 'Hi'],
  [decodeHex, '\\xe4\\xb8\\xad 0xE4, 0xB8, 0xAD %e4%b8%ad', '中中中'],
])('%o reads %j', (decode, encoded, text) => expect(decode(encoded)).toBe(text))

test.each([
  [decodeBase32, 'M1', 'Base32 包含无效字符'],
  [decodeBase58, 'a ', 'Base58 包含无效字符'],
  [decodeBase58, 'Il', 'Base58 包含无效字符'],
  [decodeHex, 'abc', 'Hex 必须由偶数个十六进制字符组成'],
  [decodeHex, 'zz', 'Hex 必须由偶数个十六进制字符组成'],
  [decodeHex, 'ff', '内容不是有效的 UTF-8 文本'],
])('%o refuses %j', (decode, encoded, message) => expect(() => decode(encoded)).toThrow(message))

test('HMAC by RFC 4231, test case 2', () => {
  const message = 'what do ya want for nothing?'
  expect(hmac(message, 'Jefe', 'SHA-256')).toBe('5bdcc146bf60754e6a042426089575c75a003f089d2739839dec58b964ec3843')
  expect(hmac(message, 'Jefe', 'SHA-512')).toMatch(/^164b7a7bfcf819e2e395fbe73b56e0a387bd64222e831fd610270cd7ea250554/)
  expect(() => hmac(message, '', 'SHA-256')).toThrow('密钥不能为空')
})

// RFC 6238, appendix B: the last six of its eight digits
test.each([
  [59, '287082'],
  [1111111109, '081804'],
  [1111111111, '050471'],
  [1234567890, '005924'],
  [2000000000, '279037'],
  [20000000000, '353130'],
])('the code of second %i is %s', (second, code) =>
  expect(totp('gezd gnbv-gy3t-qojq GEZDGNBVGY3TQOJQ==', second * 1000)).toBe(code),
)

test('the address in a QR code gives its key', () => {
  const address = 'otpauth://totp/Site:me?issuer=Site&secret=GEZDGNBVGY3TQOJQGEZDGNBVGY3TQOJQ'
  expect(totp(`${address}&algorithm=sha1`, 59_000)).toBe('287082')
  expect(() => totp(`${address}&digits=8`)).toThrow('只能计算每 30 秒更新的 6 位验证码（SHA-1）')
  expect(() => totp('====')).toThrow('密钥太短，请检查是否复制完整')
})

test.each([
  ['192.168.1.10/24', '255.255.255.0 192.168.1.0 192.168.1.255 192.168.1.1 192.168.1.254 256 254'],
  ['010.001.000.001/31', '255.255.255.254 10.1.0.0 10.1.0.1 10.1.0.0 10.1.0.1 2 2'],
  ['10.0.0.1/32', '255.255.255.255 10.0.0.1 10.0.0.1 10.0.0.1 10.0.0.1 1 1'],
  ['１０。0。0。1／32', '255.255.255.255 10.0.0.1 10.0.0.1 10.0.0.1 10.0.0.1 1 1'],
  ['200.1.2.3/0', '0.0.0.0 0.0.0.0 255.255.255.255 0.0.0.1 255.255.255.254 4294967296 4294967294'],
])('the network of %s', (text, facts) => {
  const { address, prefix, ...found } = JSON.parse(ipv4Subnet(text).file)
  expect(Object.values(found).join(' ')).toBe(facts)
})

test('a network as the page tells it', () => {
  expect(cidrRange(' 10.1.2.3/8 ').text).toBe(
    `IP 地址：10.1.2.3（前缀 /8）
子网掩码：255.0.0.0
网络地址：10.0.0.0
广播地址：10.255.255.255
可用主机范围：10.0.0.1 ~ 10.255.255.254
地址总数：16777216
可用主机数：16777214`,
  )
  expect(cidrRange('2001:DB8::1/64').text).toBe(
    `IP 地址：2001:db8::1（前缀 /64）
完整展开：2001:0db8:0000:0000:0000:0000:0000:0001
网络段：2001:db8::/64
起始地址：2001:db8::
结束地址：2001:db8::ffff:ffff:ffff:ffff
地址总数：18446744073709551616`,
  )
  expect(ipBinary('192.168.1.10').text).toBe(
    `点分十进制：192.168.1.10
二进制：11000000.10101000.00000001.00001010
十六进制：0xC0A8010A
十进制整数：3232235786`,
  )
})

// RFC 4291, section 2.2, and RFC 5952, section 4
test.each([
  ['2001:DB8:0:0:8:800:200C:417A', '2001:db8::8:800:200c:417a'],
  ['FF01:0:0:0:0:0:0:101', 'ff01::101'],
  ['0:0:0:0:0:0:0:1', '::1'],
  ['::', '::'],
  ['2001:db8:0:0:1:0:0:1', '2001:db8::1:0:0:1'],
  ['2001:0:0:1:0:0:0:1', '2001:0:0:1::1'],
  ['2001:db8:0:1:1:1:1:1', '2001:db8:0:1:1:1:1:1'],
  ['1:2:3:4::5:6:7:8', '1:2:3:4:5:6:7:8'],
  ['10:0:0:0:a0:0:0:0', '10::a0:0:0:0'],
  ['::ffff:192.168.1.1', '::ffff:c0a8:101'],
  ['fe80::1%eth0', 'fe80::1'],
])('%s is written %s', (address, short) => {
  expect(JSON.parse(ipv6Subnet(`${address}/128`).file).address).toBe(short)
})

test.each([
  [ipv4Subnet, '10.0.0.1', '请输入 IPv4/CIDR，例如 192.168.1.10/24'],
  [ipv4Subnet, '256.1.1.1/24', 'IPv4 地址格式错误'],
  [ipv4Subnet, '1.1.1/33', 'IPv4 地址格式错误'],
  [ipv4Subnet, '10.0.0.1 255.0.255.0', '255.0.255.0 不是子网掩码'],
  [ipv4Subnet, '10.0.0.1/33', 'IPv4 前缀必须在 0 到 32 之间'],
  [ipv6Subnet, '::1', '请输入 IPv6/CIDR，例如 2001:db8::1/64'],
  [ipv6Subnet, '::1/x', 'IPv6 前缀必须在 0 到 128 之间'],
  [ipBinary, '192.168.1.10/24', 'IPv4 地址格式错误'],
])('%o refuses %s', (operation, text, message) => expect(() => operation(text)).toThrow(message))

test.each(['1::2::3', '12345::', '1:2:3:4:5:6:7', '1::2:3:4:5:6:7:1.2.3.4', ':1::', '1:'])(
  '%s is no IPv6 address',
  (address) => expect(() => ipv6Subnet(`${address}/64`)).toThrow('IPv6 地址格式错误'),
)

test.each([
  ['zhangsan1990', '一般 36 60.0', ['缺少大写字母', '缺少符号', '重复、键盘顺序或生日很容易被猜到']],
  [
    'abcdefgh',
    '弱 26 32.0',
    ['缺少大写字母', '缺少数字', '缺少符号', '重复、键盘顺序或生日很容易被猜到', '建议至少使用 12 个字符'],
  ],
  ['abcdefgh1234', '弱 36 60.0', ['缺少大写字母', '缺少符号', '重复、键盘顺序或生日很容易被猜到']],
  ['Abcdefgh12 ', '弱 95 66.0', ['重复、键盘顺序或生日很容易被猜到', '建议至少使用 12 个字符']],
  ['P@ssword123!', '弱 95 72.0', ['“password”是最常用的密码之一，加上数字和符号也很容易被猜到']],
  ['Abcdefgh1234567!', '弱 95 96.0', ['重复、键盘顺序或生日很容易被猜到']],
  ['zhangsan19900101', '一般 36 80.0', ['缺少大写字母', '缺少符号', '重复、键盘顺序或生日很容易被猜到']],
  ['v^6L;sz!i84iX}#4', '很强 95 96.0', []],
])('the password %j', (password, facts, advice) => {
  const { text, file } = passwordStrength(password)
  expect(text.match(/(?<=强度：|池：|熵值：)\S+/g)?.join(' ')).toBe(facts)
  expect(JSON.parse(file).warnings).toEqual(advice)
})

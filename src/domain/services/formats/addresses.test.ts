import { expect, test } from 'vitest'
import { extractIpAddresses } from './addresses'

const all = { ipv4: true, ipv6: true, unique: false }

test.each([
  ['2001:db8::1 先于 192.168.1.1。再见 fe80::1%eth0', ['2001:db8::1', '192.168.1.1', 'fe80::1']],
  ['256.1.1.1 01.2.3.4 1.2.3.4.5 1.2.3 00.0.0.0 ', []],
  ['10.0.0.1 to 10.0.0.2.', ['10.0.0.1', '10.0.0.2']],
  ['1.2.3.4 - "Chrome/126.0.0.0" localhost/127.0.0.1 net/10.0.0.0/8', ['1.2.3.4', '127.0.0.1', '10.0.0.0']],
  [':: 2001:db8::1::2 12:30 00:1A:2B:3C:4D:5E 1:2:3:4:5:6:7:8:9 12345::', ['::']],
  ['1:2:3:4:5:6:7:8: 1:2:3:4:5:6:7::: (::1:)', ['1:2:3:4:5:6:7:8', '1:2:3:4:5:6:7::', '::1']],
  ['地址:2001:DB8::1 IPv6:fe80::2 ip:::1 IP:10.0.0.1:80', ['2001:DB8::1', 'fe80::2', '::1', '10.0.0.1']],
  ['::ffff:192.168.0.1', ['192.168.0.1']],
  ['客户端:ip:fe80::1 2001:db8::1:http _fe80::2_', ['fe80::1', '2001:db8::1', 'fe80::2']],
  ['std::cout Face::Bar Foo::Bad db::query abc::def::run crate::fed_up', []],
])('the addresses of %j', (text, addresses) => {
  expect(extractIpAddresses(text, all)).toEqual(addresses)
})

test('either kind can be left out, and repeated ones dropped', () => {
  const text = '10.0.0.1 ::a 0.0.0.0 10.0.0.1 ::A'
  expect(extractIpAddresses(text, { ...all, unique: true })).toEqual(['10.0.0.1', '::a', '0.0.0.0', '::A'])
  expect(extractIpAddresses(text, { ...all, ipv4: false })).toEqual(['::a', '::A'])
  expect(extractIpAddresses(text, { ...all, ipv6: false })).toEqual(['10.0.0.1', '0.0.0.0', '10.0.0.1'])
})

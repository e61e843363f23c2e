import { FormatError } from '@/core/errors'
import { narrow, parseInteger } from '@/core/number_text'
import { trim } from '@/core/text'
import { type Report, record, report } from './report'

/** An IP address is a number of so many bits. */
interface Version {
  readonly name: string
  readonly bits: number
  readonly example: string
  readonly parse: (text: string) => bigint
}

const ipv4: Version = { name: 'IPv4', bits: 32, example: '192.168.1.10/24', parse: parseIpv4 }
const ipv6: Version = { name: 'IPv6', bits: 128, example: '2001:db8::1/64', parse: parseIpv6 }

export function ipv4Subnet(text: string): Report {
  const { address, prefix, first, last, count } = readSubnet(text, ipv4)
  // All but the smallest networks keep their first and last address for themselves.
  const kept = count > 2n ? 1n : 0n
  const subnet = {
    address: formatIpv4(address),
    prefix,
    mask: formatIpv4(2n ** 32n - count),
    network: formatIpv4(first),
    broadcast: formatIpv4(last),
    firstHost: formatIpv4(first + kept),
    lastHost: formatIpv4(last - kept),
    addressCount: String(count),
    usableHostCount: String(count - 2n * kept),
  }
  return report(record(subnet), [
    `IP 地址：${subnet.address}（前缀 /${prefix}）`,
    `子网掩码：${subnet.mask}`,
    `网络地址：${subnet.network}`,
    `广播地址：${subnet.broadcast}`,
    `可用主机范围：${subnet.firstHost} ~ ${subnet.lastHost}`,
    `地址总数：${subnet.addressCount}`,
    `可用主机数：${subnet.usableHostCount}`,
  ])
}

export function ipv6Subnet(text: string): Report {
  const { address, prefix, first, last, count } = readSubnet(text, ipv6)
  const subnet = {
    address: formatIpv6(address),
    expanded: groupsOf(address)
      .map((group) => group.padStart(4, '0'))
      .join(':'),
    prefix,
    network: `${formatIpv6(first)}/${prefix}`,
    first: formatIpv6(first),
    last: formatIpv6(last),
    addressCount: String(count),
  }
  return report(record(subnet), [
    `IP 地址：${subnet.address}（前缀 /${prefix}）`,
    `完整展开：${subnet.expanded}`,
    `网络段：${subnet.network}`,
    `起始地址：${subnet.first}`,
    `结束地址：${subnet.last}`,
    `地址总数：${subnet.addressCount}`,
  ])
}

export function cidrRange(text: string): Report {
  return narrow(text).includes(':') ? ipv6Subnet(text) : ipv4Subnet(text)
}

export function ipBinary(text: string): Report {
  const address = parseIpv4(narrow(text))
  const binary = address.toString(2).padStart(32, '0')
  const forms = {
    decimal: formatIpv4(address),
    binary: binary.replace(/\d{8}(?=\d)/g, '$&.'),
    hex: `0x${address.toString(16).toUpperCase().padStart(8, '0')}`,
    integer: address,
  }
  return report(record(forms), [
    `点分十进制：${forms.decimal}`,
    `二进制：${forms.binary}`,
    `十六进制：${forms.hex}`,
    `十进制整数：${forms.integer}`,
  ])
}

function readSubnet(text: string, { name, bits, example, parse }: Version) {
  const [addressText = '', prefixText, ...more] = trim(narrow(text)).split(/\s*\/\s*|\s+/)
  if (prefixText === undefined || more.length > 0) throw new FormatError(`请输入 ${name}/CIDR，例如 ${example}`)
  const address = parse(addressText)
  const prefix = bits === 32 && prefixText.includes('.') ? prefixOf(parse(prefixText)) : parseInteger(prefixText)
  if (prefix === undefined && prefixText.includes('.')) throw new FormatError(`${prefixText} 不是子网掩码`)
  if (prefix === undefined || prefix < 0n || prefix > bits)
    throw new FormatError(`${name} 前缀必须在 0 到 ${bits} 之间`)
  const count = 2n ** (BigInt(bits) - prefix)
  const first = address - (address % count)
  return { address, prefix, first, last: first + count - 1n, count }
}

/** 255.255.255.0 is 24; undefined for what is no mask. */
function prefixOf(mask: bigint): bigint | undefined {
  const [, ones] = /^(1*)0*$/.exec(mask.toString(2).padStart(32, '0')) ?? []
  return ones === undefined ? undefined : BigInt(ones.length)
}

function parseIpv4(text: string): bigint {
  const parts = text.split('.').map(parseInteger)
  if (parts.length !== 4) throw new FormatError('IPv4 地址格式错误')
  return parts.reduce<bigint>((address, part = -1n) => {
    if (part < 0n || part > 255n) throw new FormatError('IPv4 地址格式错误')
    return address * 256n + part
  }, 0n)
}

export function formatIpv4(address: bigint): string {
  return [24n, 16n, 8n, 0n].map((shift) => (address >> shift) & 255n).join('.')
}

/** The last two groups may stand there as in IPv4: "::ffff:192.168.1.1". Systems add their network card: "fe80::1%eth0". */
function parseIpv6(typed: string): bigint {
  const text = typed.replace(/%.*/, '').replace(/[\d.]*\.[\d.]*$/, (end) => groupsOf(parseIpv4(end)).slice(6).join(':'))
  const [head = [], tail = [], ...more] = text.split('::').map((part) => (part ? part.split(':') : []))
  const missing = 8 - head.length - tail.length
  const isShort = text.includes('::')
  const groups = [...head, ...Array<string>(Math.max(0, missing)).fill('0'), ...tail]
  const isValid = isShort ? missing >= 0 && more.length === 0 : missing === 0
  if (!isValid || !groups.every((group) => /^[\da-f]{1,4}$/i.test(group))) throw new FormatError('IPv6 地址格式错误')
  return BigInt(`0x${groups.map((group) => group.padStart(4, '0')).join('')}`)
}

/** Eight groups in hexadecimal digits. */
function groupsOf(address: bigint): string[] {
  return Array.from({ length: 8 }, (_, at) => ((address >> BigInt(112 - 16 * at)) & 0xffffn).toString(16))
}

/** With "::" for the first of the longest runs of zeros. */
export function formatIpv6(address: bigint): string {
  const text = groupsOf(address).join(':')
  const runs = text.match(/\b0(?::0\b)+/g) ?? []
  const longest = runs.reduce((best, run) => (run.length > best.length ? run : best), '')
  if (!longest) return text
  const at = text.search(new RegExp(`\\b${longest}\\b`))
  return `${text.slice(0, at).replace(/:$/, '')}::${text.slice(at + longest.length).replace(/^:/, '')}`
}

export interface IpAddressOptions {
  readonly ipv4: boolean
  readonly ipv6: boolean
  readonly unique: boolean
}

const dottedNumbers = /(?<![\d.])(?:\d{1,3}\.){3}\d{1,3}(?![\d.])/g
/** Whole words joined by colons, so that "std::cout" isn't taken for the address "d::c". */
const wordsWithColons = /(?<!\w)\w*:[\w:]+/g

/** The IP addresses of a text in their order, as they are written there. */
export function extractIpAddresses(text: string, { ipv4, ipv6, unique }: IpAddressOptions): string[] {
  const found: { start: number; address: string }[] = []
  if (ipv4) {
    for (const { 0: address, index } of text.matchAll(dottedNumbers)) {
      if (isIpv4(address)) found.push({ start: index, address })
    }
  }
  if (ipv6) {
    for (const { 0: words, index } of text.matchAll(wordsWithColons)) {
      const address = withoutPunctuation(words)
      if (isIpv6(address)) found.push({ start: index, address })
    }
  }
  const addresses = found.sort((a, b) => a.start - b.start).map(({ address }) => address)
  return unique ? [...new Set(addresses)] : addresses
}

function isIpv4(text: string): boolean {
  return text.split('.').every((part) => Number(part) <= 255 && (part === '0' || !part.startsWith('0')))
}

/** Without the label of "IPv6:fe80::1", and without a single colon at either end. */
function withoutPunctuation(words: string): string {
  const colon = words.indexOf(':')
  const address = /[^\da-f]/i.test(words.slice(0, colon)) ? words.slice(colon + 1) : words
  return address.replace(/^:(?=[^:]|::)/, '').replace(/(?<=[^:]|::):$/, '')
}

/** Eight groups of hexadecimal digits; one "::" may stand for some of them. */
function isIpv6(text: string): boolean {
  const halves = text.split('::')
  const groups = halves.flatMap((half) => (half === '' ? [] : half.split(':')))
  const isComplete = halves.length === 1 ? groups.length === 8 : halves.length === 2 && groups.length < 8
  return isComplete && groups.every((group) => /^[\da-f]{1,4}$/i.test(group))
}

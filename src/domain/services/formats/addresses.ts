export interface IpAddressOptions {
  readonly ipv4: boolean
  readonly ipv6: boolean
  readonly unique: boolean
}

/**
 * A full stop behind it ends a sentence. Each line of a server's log names a browser, too: "Chrome/126.0.0.0" is its
 * version.
 */
const dottedNumbers = /(?<![\d.]|[a-z]\/(?=[1-9]\d*\.0\.0\.0(?!\/)))(?:\d{1,3}\.){3}\d{1,3}(?!\.?\d)/gi
/** With the letter on either side that makes it part of a word: "std::cout" doesn't hold the address "d::c". */
const digitsWithColons = /(?:[g-z]|(?<![\da-f]))[\da-f]*:[\da-f:]+[g-z]?/gi
/** A single colon beside an address parts it from the text around, such as the label of "IPv6:fe80::1". */
const separators = /^(?:[g-z][\da-f]*)?:(?=[^:]|::)|(?<=[^:]|::):(?:[\da-f]*[g-z])?$/gi

/** The IP addresses of a text in their order, as they are written there. */
export function extractIpAddresses(text: string, { ipv4, ipv6, unique }: IpAddressOptions): string[] {
  const found: { start: number; address: string }[] = []
  if (ipv4) {
    for (const { 0: address, index } of text.matchAll(dottedNumbers)) {
      if (isIpv4(address)) found.push({ start: index, address })
    }
  }
  if (ipv6) {
    for (const { 0: run, index } of text.matchAll(digitsWithColons)) {
      // "::ffff:10.1.1.1" goes on as an IPv4 address.
      if (/^\.\d/.test(text.slice(index + run.length, index + run.length + 2))) continue
      const address = run.replace(separators, '')
      if (isIpv6(address)) found.push({ start: index, address })
    }
  }
  const addresses = found.sort((a, b) => a.start - b.start).map(({ address }) => address)
  return unique ? [...new Set(addresses)] : addresses
}

function isIpv4(text: string): boolean {
  return text.split('.').every((part) => Number(part) <= 255 && (part === '0' || !part.startsWith('0')))
}

/** Eight groups of hexadecimal digits; one "::" may stand for some of them. */
function isIpv6(text: string): boolean {
  const groups = text.split(':').filter((group) => group !== '')
  const gaps = text.split('::').length - 1
  const isComplete = gaps === 0 ? groups.length === 8 : gaps === 1 && groups.length < 8
  return isComplete && groups.every((group) => /^[\da-f]{1,4}$/i.test(group))
}

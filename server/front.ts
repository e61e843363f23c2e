import ipaddr from 'ipaddr.js'

/** How visitors reach a server that isn't for this machine alone. */
export interface Front {
  /** The names of the server's own site. */
  readonly names: readonly string[]
  /** Networks of the proxies before the server. */
  readonly proxies: readonly Network[]
}

type Address = ipaddr.IPv4 | ipaddr.IPv6
type Network = readonly [Address, number]

/** As the settings say. Throws a sentence about a network that is none. */
export function frontOf({ NAMES = '', PROXIES = '' }: NodeJS.ProcessEnv): Front {
  return { names: listIn(NAMES.toLowerCase()), proxies: listIn(PROXIES).map(networkOf) }
}

function listIn(text: string): string[] {
  return text.split(/[\s,]+/).filter(Boolean)
}

function networkOf(text: string): Network {
  if (ipaddr.isValidCIDR(text)) return ipaddr.parseCIDR(text)
  if (!ipaddr.isValid(text)) throw new Error(`PROXIES 里的「${text}」不是 IP 地址或网段`)
  const address = ipaddr.process(text)
  return [address, address.kind() === 'ipv4' ? 32 : 128]
}

/**
 * Who asks, as limits by address count it. `forwarded` names, from the left, whom each proxy heard: only what our own
 * proxies wrote counts, since everybody can send such a list.
 */
export function visitorOf(sender: string, forwarded: string, proxies: readonly Network[]): string {
  const isProxy = (hop: string) => {
    const address = ipaddr.isValid(hop) && ipaddr.process(hop)
    return address && proxies.some(([net, bits]) => address.kind() === net.kind() && address.match([net, bits]))
  }
  const hops = [...listIn(forwarded), sender]
  return household(hops.findLast((hop) => !isProxy(hop)) ?? sender)
}

/** The network of 48 bits around a visitor with IPv6. One person can hold it, or thousands of people share it. */
export function surroundingsOf(visitor: string): string | undefined {
  return ipaddr.IPv6.isValid(visitor) ? ipaddr.IPv6.networkAddressFromCIDR(`${visitor}/48`).toString() : undefined
}

/** With IPv6 everybody has as many addresses as they like, in a network of 64 bits. */
function household(address: string): string {
  if (!ipaddr.isValid(address)) return address
  const parsed = ipaddr.process(address)
  return (parsed.kind() === 'ipv4' ? parsed : ipaddr.IPv6.networkAddressFromCIDR(`${parsed}/64`)).toString()
}

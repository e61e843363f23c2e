import type { LookupAddress } from 'node:dns'
import { Resolver } from 'node:dns/promises'
import { isIP, type LookupFunction } from 'node:net'
import { networkInterfaces } from 'node:os'
import ipaddr from 'ipaddr.js'
import { Agent, buildConnector } from 'undici'

export type AddressRule = (address: string) => boolean

class AddressRefused extends Error {
  readonly code = 'ADDRESS_REFUSED'
}

class NameUnknown extends Error {
  readonly code = 'ENOTFOUND'
}

/** Where a cloud answers its own machines, their settings and keys included, among the addresses of the open internet. */
const cloudAddress = '168.63.129.16'

/** Whether an IP address belongs to the open internet: not to this machine, its network or a reserved range. */
export const isPublicAddress: AddressRule = (address) => {
  const parsed = ipaddr.process(address)
  const isOpen = parsed.range() === 'unicast' && parsed.toString() !== cloudAddress
  return isOpen && ipaddr.subnetMatch(parsed, { own: ownNetworks() }, 'other') === 'other'
}

/** With IPv6 the devices at home have global addresses, like all others. Asked for each time: laptops move. */
function ownNetworks(): [ipaddr.IPv4 | ipaddr.IPv6, number][] {
  const own = Object.values(networkInterfaces()).flatMap((addresses) => addresses ?? [])
  return own.flatMap(({ cidr }) => {
    if (!cidr) return []
    const [address, bits] = ipaddr.parseCIDR(cidr)
    // An IPv6 network has 64 bits, also where a machine was given a single address of it.
    return [[address, address.kind() === 'ipv6' ? Math.min(bits, 64) : bits]]
  })
}

/**
 * Asks the name servers themselves. The system's look-up takes one of a few threads, which files and passwords need too,
 * and for half a minute where nobody answers. It alone knows names at home, which aren't for strangers.
 */
async function addressesOf(host: string): Promise<LookupAddress[]> {
  if (/(^|\.)localhost$/i.test(host)) return [{ address: '127.0.0.1', family: 4 }]
  // A new one each time: it asks the servers of the network in which it was made, and laptops move.
  const resolver = new Resolver({ timeout: 2000, tries: 2 })
  const found = await Promise.all(
    [resolver.resolve4(host), resolver.resolve6(host)].map((asked) => asked.catch(() => [])),
  )
  return found.flat().map((address) => ({ address, family: isIP(address) }))
}

/**
 * Connects only to addresses that the rule allows. The check belongs to the connecting itself, so a name that changes
 * its address between two look-ups gains nothing.
 */
export function guardedAgent(isAllowed: AddressRule, options: Agent.Options): Agent {
  const guardedLookup: LookupFunction = async (host, _, answer) => {
    const found = await addressesOf(host)
    if (found.length === 0) answer(new NameUnknown(), [])
    else if (found.every(({ address }) => isAllowed(address))) answer(null, found)
    else answer(new AddressRefused(), [])
  }
  // Of the addresses that it gets, the connector then tries one after another.
  const connect = buildConnector({ lookup: guardedLookup, timeout: 20_000, autoSelectFamily: true })

  return new Agent({
    ...options,
    connect(target, answer) {
      // An address in place of a name is never looked up.
      const host = target.hostname.replace(/^\[|\]$/g, '')
      if (isIP(host) && !isAllowed(host)) answer(new AddressRefused(), null)
      else connect(target, answer)
    },
  })
}

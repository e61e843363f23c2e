import { lookup } from 'node:dns'
import { isIP, type LookupFunction } from 'node:net'
import { networkInterfaces } from 'node:os'
import ipaddr from 'ipaddr.js'
import { Agent, buildConnector } from 'undici'

export type AddressRule = (address: string) => boolean

class AddressRefused extends Error {
  readonly code = 'ADDRESS_REFUSED'
}

/** Whether an IP address belongs to the open internet: not to this machine, its network or a reserved range. */
export const isPublicAddress: AddressRule = (address) => {
  const parsed = ipaddr.process(address)
  return parsed.range() === 'unicast' && ipaddr.subnetMatch(parsed, { own: ownNetworks() }, 'other') === 'other'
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
 * Connects only to addresses that the rule allows. The check belongs to the connecting itself, so a name that changes
 * its address between two look-ups gains nothing.
 */
export function guardedAgent(isAllowed: AddressRule, options: Agent.Options): Agent {
  const guardedLookup: LookupFunction = (host, lookupOptions, answer) =>
    lookup(host, lookupOptions, (error, found, family) => {
      const addresses = typeof found === 'string' ? [found] : (found ?? []).map(({ address }) => address)
      answer(error ?? (addresses.every(isAllowed) ? null : new AddressRefused()), found, family)
    })
  const connect = buildConnector({ lookup: guardedLookup, timeout: 20_000 })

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

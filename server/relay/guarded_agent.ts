import { lookup } from 'node:dns'
import { isIP, type LookupFunction } from 'node:net'
import ipaddr from 'ipaddr.js'
import { Agent, buildConnector } from 'undici'

export type AddressRule = (address: string) => boolean

class AddressRefused extends Error {
  readonly code = 'ADDRESS_REFUSED'
}

/** Whether an IP address belongs to the open internet: not to this machine, its network or a reserved range. */
export const isPublicAddress: AddressRule = (address) => ipaddr.process(address).range() === 'unicast'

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

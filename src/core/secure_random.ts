import { toHex } from './bytes'

/** From the system's secure source, for passwords, keys and whatever else nobody may guess. */
export function secureBytes(length: number): Uint8Array<ArrayBuffer> {
  return crypto.getRandomValues(new Uint8Array(length))
}

/** A whole number from 0 to below `bound`, each as likely as the others. */
export function secureBelow(bound: number): number {
  return Number(secureBigBelow(BigInt(bound)))
}

/** The same for numbers of any size. */
export function secureBigBelow(bound: bigint): bigint {
  if (bound < 1n) throw new RangeError(`no number lies below ${bound}`)
  const bits = (bound - 1n).toString(2).length
  for (;;) {
    // Drawn again instead of reduced: a remainder would favour small numbers.
    const drawn = BigInt.asUintN(bits, BigInt(`0x${toHex(secureBytes(Math.ceil(bits / 8)))}`))
    if (drawn < bound) return drawn
  }
}

/**
 * Gives whole numbers from 0 to below a bound, each as likely as the others. The same seed, any whole number of 64 bits,
 * gives the same ones on every device. Not for secrets.
 */
export function randomNumbers(seed = BigInt(Math.floor(Math.random() * 2 ** 53))): (bound: number) => number {
  // The small fast counting generator with 32-bit words: a, b and c are mixed, the counter keeps the period long.
  let a = 0
  let b = Number(BigInt.asIntN(32, seed))
  let c = Number(BigInt.asIntN(32, seed >> 32n))
  let counter = 1

  const next = () => {
    const value = (a + b + counter) | 0
    counter = (counter + 1) | 0
    a = b ^ (b >>> 9)
    b = (c + (c << 3)) | 0
    c = (((c << 21) | (c >>> 11)) + value) | 0
    return value >>> 0
  }
  // Seeds that are alike must not begin alike.
  for (let round = 0; round < 15; round++) next()

  return (bound) => Math.floor((next() / 2 ** 32) * bound)
}

/** In another order, each as likely as the others. The same list and seed give the same one. */
export function shuffled<Item>(items: readonly Item[], seed?: bigint): Item[] {
  const mixed = [...items]
  const random = randomNumbers(seed)
  for (let last = mixed.length - 1; last > 0; last--) {
    const chosen = random(last + 1)
    ;[mixed[chosen], mixed[last]] = [mixed[last] as Item, mixed[chosen] as Item]
  }
  return mixed
}

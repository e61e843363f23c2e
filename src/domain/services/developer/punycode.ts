const digits = 'abcdefghijklmnopqrstuvwxyz0123456789'

/** "xn--fiqs8s" is how the network writes "中国" (RFC 3492). What is no such name stays as it is. */
export function readableHost(host: string): string {
  return host.replace(/(?<=^|\.)xn--([a-z\d-]+)(?=\.|$)/gi, (name, written) => decode(written.toLowerCase()) ?? name)
}

/** Each number tells by how many places and characters the next one lies behind the one before. */
function decode(written: string): string | undefined {
  const end = written.lastIndexOf('-')
  const characters = [...written.slice(0, Math.max(0, end))]
  let [code, place, bias] = [128, 0, 72]
  for (let at = end + 1; at < written.length; ) {
    const before = place
    let weight = 1
    for (let base = 36; ; base += 36) {
      const digit = digits.indexOf(written[at++] ?? '-')
      if (digit < 0) return undefined
      place += digit * weight
      const threshold = Math.min(Math.max(base - bias, 1), 26)
      if (digit < threshold) break
      weight *= 36 - threshold
    }
    const length = characters.length + 1
    bias = adapted(place - before, length, before === 0)
    code += Math.floor(place / length)
    place %= length
    if (code < 0xa0 || code > 0x10ffff) return undefined
    characters.splice(place++, 0, String.fromCodePoint(code))
  }
  return characters.join('')
}

function adapted(distance: number, length: number, isFirst: boolean): number {
  let rest = Math.floor(distance / (isFirst ? 700 : 2))
  rest += Math.floor(rest / length)
  let base = 0
  for (; rest > 455; base += 36) rest = Math.floor(rest / 35)
  return base + Math.floor((36 * rest) / (rest + 38))
}

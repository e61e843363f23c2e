/** The characters of a page but its spaces, in the order in which they are drawn. */
export interface PlacedCharacters {
  readonly characters: string
  /** The colour of each, and where it begins. */
  readonly colours: readonly (string | undefined)[]
  readonly lefts: readonly number[]
  /** The height at which each stands, and its size. */
  readonly bases: readonly number[]
  readonly sizes: readonly number[]
}

/** In heights of the text: no two letters of a word are so close. */
const nearest = 0.15

/** No character before it joins another one. */
const firstMark = 0x300

/**
 * Programs draw letters twice, a little apart, to make them bold where their font has no bold ones, or to give them a
 * shadow, which comes first. Tells which of the characters lie under others, and which are bold so.
 */
export function shadowsIn({ characters, colours, lefts, bases, sizes }: PlacedCharacters) {
  const [shadows, bold] = [new Set<number>(), new Set<number>()]
  // By sign and place: plots have the same sign at thousands of them.
  const seen = new Map<number, number[]>()
  for (let at = lefts.length - 1; at >= 0; at--) {
    const [x = 0, y = 0, size = 0] = [lefts[at], bases[at], sizes[at]]
    const code = characters.charCodeAt(at)
    // Long arrows over letters consist of many.
    if (!(size > 0) || (code >= firstMark && /\p{M}/u.test(characters.charAt(at)))) continue
    const keyOf = (column: number, line: number) => (column * 0x10000 + line) * 0x10000 + code
    const isNear = (other: number) => Math.hypot((lefts[other] ?? 0) - x, (bases[other] ?? 0) - y) < nearest * size
    const over = placesNear(x / size)
      .flatMap((column) => placesNear(y / size).flatMap((line) => seen.get(keyOf(column, line)) ?? []))
      .find(isNear)
    if (over === undefined) {
      const key = keyOf(Math.round(x / size), Math.round(y / size))
      const same = seen.get(key)
      if (same) same.push(at)
      else seen.set(key, [at])
      continue
    }
    shadows.add(at)
    const isApart = Math.hypot((lefts[over] ?? 0) - x, (bases[over] ?? 0) - y) > 0.01 * size
    if (isApart && colours[over] === colours[at]) bold.add(over)
  }
  return { shadows, bold }
}

function placesNear(place: number): number[] {
  const [first, last] = [Math.round(place - nearest), Math.round(place + nearest)]
  return first === last ? [first] : [first, last]
}

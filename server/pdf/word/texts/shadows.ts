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
  // By sign and place, in numbers that need no room of their own: the last one that was seen, and for each the one before.
  const last = new Map<number, number>()
  const before = new Int32Array(lefts.length)
  const isUnder = (at: number, other: number) => {
    const [right, down] = [(lefts[other] ?? 0) - (lefts[at] ?? 0), (bases[other] ?? 0) - (bases[at] ?? 0)]
    return characters[at] === characters[other] && Math.hypot(right, down) < nearest * (sizes[at] ?? 0)
  }
  for (let at = lefts.length - 1; at >= 0; at--) {
    const [x = 0, y = 0, size = 0] = [lefts[at], bases[at], sizes[at]]
    const code = characters.charCodeAt(at)
    // Long arrows over letters consist of many.
    if (!(size > 0) || (code >= firstMark && /\p{M}/u.test(characters.charAt(at)))) continue
    const [column, line] = [x / size, y / size]
    let over = -1
    for (let across = Math.round(column - nearest); across <= Math.round(column + nearest); across++) {
      for (let down = Math.round(line - nearest); down <= Math.round(line + nearest); down++) {
        let other = last.get(keyOf(code, across, down)) ?? -1
        while (other >= 0 && !isUnder(at, other)) other = before[other] ?? -1
        if (other >= 0) over = other
      }
    }
    if (over < 0) {
      const key = keyOf(code, Math.round(column), Math.round(line))
      before[at] = last.get(key) ?? -1
      last.set(key, at)
      continue
    }
    shadows.add(at)
    const isApart = Math.hypot((lefts[over] ?? 0) - x, (bases[over] ?? 0) - y) > 0.01 * size
    if (isApart && colours[over] === colours[at]) bold.add(over)
  }
  return { shadows, bold }
}

function keyOf(code: number, column: number, line: number): number {
  return Math.imul(column, 73_856_093) ^ Math.imul(line, 19_349_663) ^ Math.imul(code, 83_492_791)
}

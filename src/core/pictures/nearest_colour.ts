/** The place of the colour closest to red, green, blue and alpha. */
export type Find = (colour: ArrayLike<number>, at?: number) => number

/** Colours that differ by less than four levels share an answer: most are there already. */
export function finderIn(sorted: SortedColours): Find {
  const bits = 18
  const colours = new Int32Array(1 << bits).fill(-1)
  const places = new Uint8Array(1 << bits)
  return (colour, at = 0) => {
    const red = (colour[at] as number) >> 2
    const green = (colour[at + 1] as number) >> 2
    const blue = (colour[at + 2] as number) >> 2
    const alpha = (colour[at + 3] as number) >> 2
    const key = (alpha << 18) | (blue << 12) | (green << 6) | red
    const slot = Math.imul(key, 0x9e3779b1) >>> (32 - bits)
    if (colours[slot] !== key) {
      colours[slot] = key
      places[slot] = search(sorted, whole(red), whole(green), whole(blue), whole(alpha))
    }
    return places[slot] as number
  }
}

/** The middle of four levels; black, white and full opacity are exact. */
function whole(sixBits: number): number {
  return sixBits === 0 ? 0 : sixBits === 63 ? 255 : 4 * sixBits + 1.5
}

export interface SortedColours {
  readonly colours: Uint8ClampedArray
  /** For each green value the first colour that has it or more. */
  readonly firsts: Uint16Array
}

export function sortByGreen(trained: Float32Array): SortedColours {
  const size = trained.length / 4
  const places = Array.from({ length: size }, (_, place) => place)
  places.sort((one, other) => (trained[4 * one + 1] as number) - (trained[4 * other + 1] as number))
  const colours = Uint8ClampedArray.from(
    places.flatMap((place) => [...trained.subarray(4 * place, 4 * place + 4)].map((value) => Math.round(value))),
  )
  const firsts = new Uint16Array(256)
  for (let green = 0, place = 0; green < 256; green++) {
    while (place < size - 1 && (colours[4 * place + 1] as number) < green) place++
    firsts[green] = place
  }
  return { colours, firsts }
}

/** Goes up and down from the colours of the same green, until green alone is further away than the best one found. */
export function search(
  { colours, firsts }: SortedColours,
  red: number,
  green: number,
  blue: number,
  alpha: number,
): number {
  const size = colours.length / 4
  let best = 0
  let least = Number.POSITIVE_INFINITY
  let up = firsts[Math.round(green)] as number
  let down = up - 1
  const look = (place: number): boolean => {
    const at = 4 * place
    const distance = Math.abs((colours[at + 1] as number) - green)
    if (distance >= least) return false
    const whole =
      distance +
      Math.abs((colours[at] as number) - red) +
      Math.abs((colours[at + 2] as number) - blue) +
      Math.abs((colours[at + 3] as number) - alpha)
    if (whole < least) {
      least = whole
      best = place
    }
    return true
  }
  while (up < size || down >= 0) {
    if (up < size) up = look(up) ? up + 1 : size
    if (down >= 0) down = look(down) ? down - 1 : -1
  }
  return best
}

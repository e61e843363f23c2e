import {
  channelsOf,
  distanceFromEdge,
  fillInwards,
  halved,
  type MarkedPicture,
  markedPicture,
  withColours,
} from './marked_picture'
import type { Raster } from './raster'
import { followSlopes, type Slopes } from './slopes'

/** How far a patch reaches from its middle: 7 × 7 pixels. */
const reach = 3
const smallest = 32
const mostRounds = 10
/** With more marked pixels a size only takes over what the smaller one has found. */
const mostRefined = 250_000

interface Patches {
  /** Middles of the patches that touch the marks. */
  readonly targets: Int32Array
  /** How many pixels each of them lies behind the edge of the marks. */
  readonly inside: Float32Array
}

/** For every patch that touches the marks, the middle of the unmarked patch that it looks like, and how little it does. */
interface Matches extends Patches {
  /** By the middle's place; -1 where there is no patch to fill. */
  readonly sources: Int32Array
  readonly costs: Float32Array
}

/**
 * Fills the marked pixels with what fits in there, taken from the rest of the picture. It begins with a tiny picture, in
 * which large shapes are found, and refines them size by size. The same input gives the same result.
 */
export function fillMarks(picture: Raster, marked: Uint8Array): Raster {
  const levels = [markedPicture(picture, marked)]
  for (let last = levels[0]; last && Math.min(last.width, last.height) >= smallest; last = levels.at(-1)) {
    levels.push(halved(last))
  }
  const random = randomSource()
  let smaller: { level: MarkedPicture; matches: Matches } | undefined
  for (let size = levels.length - 1; size >= 0; size--) {
    const level = levels[size] as MarkedPicture
    const usable = usableSources(level)
    if (usable.length === 0) {
      fillInwards(level)
      continue
    }
    const matches = smaller ? takenOver(level, smaller, usable, random) : firstMatches(level, usable, random)
    if (smaller) vote(level, measured(level, matches))
    const isRefined = level.marked.reduce((sum, mark) => sum + mark, 0) <= mostRefined
    const rounds = isRefined ? Math.min(mostRounds, 2 + 2 * size) : 0
    for (let round = 0; round < rounds; round++) {
      measured(level, matches)
      sweep(level, matches, usable, random, false)
      sweep(level, matches, usable, random, true)
      vote(level, matches)
    }
    smaller = { level, matches }
  }
  if (smaller) followSlopes(smaller.level, proposedSlopes(smaller.level, smaller.matches))
  return withColours(picture, levels[0] as MarkedPicture)
}

/** Middles of patches that lie in the picture and touch no mark. */
function usableSources({ width, height, marked }: MarkedPicture): Int32Array {
  const touching = touchingMarks(width, height, marked)
  const usable: number[] = []
  for (let y = reach; y < height - reach; y++) {
    for (let x = reach; x < width - reach; x++) if (!touching[y * width + x]) usable.push(y * width + x)
  }
  return Int32Array.from(usable)
}

/** Grows the marks by a patch's reach, first across, then down. */
function touchingMarks(width: number, height: number, marked: Uint8Array): Uint8Array {
  const across = new Uint8Array(marked.length)
  const grown = new Uint8Array(marked.length)
  for (let at = 0; at < marked.length; at++) {
    if (!marked[at]) continue
    const x = at % width
    across.fill(1, at - Math.min(reach, x), at + Math.min(reach, width - 1 - x) + 1)
  }
  for (let at = 0; at < marked.length; at++) {
    if (!across[at]) continue
    const y = Math.floor(at / width)
    for (let row = Math.max(0, y - reach); row <= Math.min(height - 1, y + reach); row++) {
      grown[row * width + (at % width)] = 1
    }
  }
  return grown
}

function patchesOver(level: MarkedPicture): Patches {
  const { width, height, marked } = level
  const touching = touchingMarks(width, height, marked)
  const targets: number[] = []
  for (let y = reach; y < height - reach; y++) {
    for (let x = reach; x < width - reach; x++) if (touching[y * width + x]) targets.push(y * width + x)
  }
  const distances = distanceFromEdge(level)
  return {
    targets: Int32Array.from(targets),
    inside: Float32Array.from(targets, (target) => distances[target] as number),
  }
}

function firstMatches(level: MarkedPicture, usable: Int32Array, random: () => number): Matches {
  fillInwards(level)
  const patches = patchesOver(level)
  const sources = new Int32Array(level.marked.length).fill(-1)
  for (const target of patches.targets) sources[target] = usable[Math.floor(random() * usable.length)] as number
  return { ...patches, sources, costs: new Float32Array(level.marked.length) }
}

/** Doubles the distances that the smaller picture has found. */
function takenOver(
  level: MarkedPicture,
  { level: small, matches }: { level: MarkedPicture; matches: Matches },
  usable: Int32Array,
  random: () => number,
): Matches {
  const { width, height, marked } = level
  const isUsable = new Uint8Array(marked.length)
  for (const source of usable) isUsable[source] = 1
  const patches = patchesOver(level)
  const sources = new Int32Array(marked.length).fill(-1)
  for (const target of patches.targets) {
    const [x, y] = [target % width, Math.floor(target / width)]
    const place = Math.min(small.height - 1 - reach, Math.max(reach, y >> 1)) * small.width
    const from = place + Math.min(small.width - 1 - reach, Math.max(reach, x >> 1))
    const found = matches.sources[from] ?? -1
    const sourceX = x + 2 * ((found % small.width) - (from % small.width))
    const sourceY = y + 2 * (Math.floor(found / small.width) - Math.floor(from / small.width))
    const source = sourceY * width + sourceX
    const isInside =
      found >= 0 && sourceX >= reach && sourceX < width - reach && sourceY >= reach && sourceY < height - reach
    sources[target] = isInside && isUsable[source] ? source : (usable[Math.floor(random() * usable.length)] as number)
  }
  return { ...patches, sources, costs: new Float32Array(marked.length) }
}

function measured(level: MarkedPicture, matches: Matches): Matches {
  for (const target of matches.targets) {
    matches.costs[target] = difference(level, target, matches.sources[target] as number, Number.POSITIVE_INFINITY)
  }
  return matches
}

/** The squared colour difference of two patches; it stops counting at `limit`. */
function difference(level: MarkedPicture, one: number, other: number, limit: number): number {
  const { colours, width } = level
  const channels = channelsOf(level)
  let sum = 0
  for (let row = -reach; row <= reach; row++) {
    let a = channels * (one + row * width - reach)
    let b = channels * (other + row * width - reach)
    for (const end = a + channels * (2 * reach + 1); a < end; a++, b++) {
      const apart = (colours[a] as number) - (colours[b] as number)
      sum += apart * apart
    }
    if (sum >= limit) return sum
  }
  return sum
}

/** Each patch tries what its neighbours have found, moved along with it, and then places closer and closer to its own. */
function sweep(
  level: MarkedPicture,
  { targets, sources, costs }: Matches,
  usable: Int32Array,
  random: () => number,
  back: boolean,
) {
  const { width, height } = level
  const isUsable = new Uint8Array(level.marked.length)
  for (const source of usable) isUsable[source] = 1
  const step = back ? 1 : -1
  const neighbours = [step, step * width]
  for (let count = 0; count < targets.length; count++) {
    const target = targets[back ? targets.length - 1 - count : count] as number
    let best = sources[target] as number
    let cost = costs[target] as number
    const attempt = (source: number) => {
      if (source === best || !isUsable[source]) return
      const tried = difference(level, target, source, cost)
      if (tried < cost) [best, cost] = [source, tried]
    }
    for (const neighbour of neighbours) {
      const source = sources[target + neighbour] ?? -1
      if (source >= 0) attempt(source - neighbour)
    }
    for (let radius = Math.max(width, height); radius >= 1; radius /= 2) {
      const x = Math.round((best % width) + (2 * random() - 1) * radius)
      const y = Math.round(Math.floor(best / width) + (2 * random() - 1) * radius)
      if (x >= reach && x < width - reach && y >= reach && y < height - reach) attempt(y * width + x)
    }
    sources[target] = best
    costs[target] = cost
  }
}

// A patch counts most for the pixels in its middle.
const inPatch = Float32Array.from({ length: (2 * reach + 1) ** 2 }, (_, at) => {
  const x = (at % (2 * reach + 1)) - reach
  const y = Math.floor(at / (2 * reach + 1)) - reach
  return Math.exp(-(x * x + y * y) / (2 * 2 * 2))
})

/** Every marked pixel becomes the mean of what the patches over it propose. */
function vote(level: MarkedPicture, matches: Matches): void {
  const { targets, sources } = matches
  const { width, colours, marked } = level
  const channels = channelsOf(level)
  const sums = new Float32Array(colours.length)
  const weights = new Float32Array(marked.length)
  const weigh = weighed(matches)
  for (let count = 0; count < targets.length; count++) {
    const target = targets[count] as number
    const source = sources[target] as number
    const weight = weigh(count)
    for (let row = -reach, place = 0; row <= reach; row++) {
      for (let column = -reach; column <= reach; column++, place++) {
        const to = target + row * width + column
        if (!marked[to]) continue
        const share = weight * (inPatch[place] as number)
        weights[to] = (weights[to] as number) + share
        let from = channels * (source + row * width + column)
        for (let sum = channels * to; sum < channels * (to + 1); sum++, from++) {
          sums[sum] = (sums[sum] as number) + share * (colours[from] as number)
        }
      }
    }
  }
  for (let at = 0; at < marked.length; at++) {
    const weight = weights[at] as number
    if (!marked[at] || weight === 0) continue
    for (let place = channels * at; place < channels * (at + 1); place++) {
      colours[place] = (sums[place] as number) / weight
    }
  }
}

/** How the patches over the marks propose that colours change from pixel to pixel. */
function proposedSlopes(level: MarkedPicture, matches: Matches): Slopes {
  const { width, colours, marked } = level
  const channels = channelsOf(level)
  const right = new Float32Array(colours.length)
  const down = new Float32Array(colours.length)
  const weights = new Float32Array(marked.length)
  const weigh = weighed(matches)
  for (let count = 0; count < matches.targets.length; count++) {
    const target = matches.targets[count] as number
    const source = matches.sources[target] as number
    const weight = weigh(count)
    for (let row = -reach; row < reach; row++) {
      for (let column = -reach; column < reach; column++) {
        const to = target + row * width + column
        const from = source + row * width + column
        weights[to] = (weights[to] as number) + weight
        for (let channel = 0; channel < channels; channel++) {
          const at = channels * from + channel
          const colour = colours[at] as number
          const place = channels * to + channel
          right[place] = (right[place] as number) + weight * ((colours[at + channels] as number) - colour)
          down[place] = (down[place] as number) + weight * ((colours[at + channels * width] as number) - colour)
        }
      }
    }
  }
  for (let place = 0; place < right.length; place++) {
    const weight = weights[Math.floor(place / channels)] as number
    // No patch tells of the last row and column: their colours stay as they are.
    const colour = colours[place] as number
    right[place] = weight ? (right[place] as number) / weight : (colours[place + channels] ?? colour) - colour
    down[place] = weight ? (down[place] as number) / weight : (colours[place + channels * width] ?? colour) - colour
  }
  return { right, down }
}

/** Alike patches and those near the edge count most. */
function weighed({ targets, inside, costs }: Matches): (count: number) => number {
  const spread = 2 * Math.max(1, quantile(targets, costs, 0.75))
  return (count) =>
    Math.exp(-(costs[targets[count] as number] as number) / spread) * 1.3 ** -(inside[count] as number) + 1e-12
}

function quantile(targets: Int32Array, costs: Float32Array, share: number): number {
  const step = Math.max(1, Math.floor(targets.length / 2000))
  const sample = Float32Array.from({ length: Math.ceil(targets.length / step) }, (_, at) => {
    return costs[targets[at * step] as number] as number
  }).sort()
  return sample[Math.floor(share * (sample.length - 1))] ?? 0
}

/** Quick, and the same each time. */
function randomSource(): () => number {
  let state = 0x2f6e2b1
  return () => {
    state ^= state << 13
    state ^= state >>> 17
    state ^= state << 5
    return (state >>> 0) / 2 ** 32
  }
}

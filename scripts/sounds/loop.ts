import { randomNumbers } from '../../src/core/random'

/** Samples in a second. */
export const rate = 32_000
/** All loops are one turn long. Whatever is put into them goes round, so that the end leads into the beginning. */
export const seconds = 20

const random = randomNumbers(20n)
/** From 0 to below 1. */
export const chance = () => random(2 ** 32) / 2 ** 32
export const between = (low: number, high: number) => low + (high - low) * chance()
/** The same for frequencies and times, which are heard by their ratios. */
export const ratioBetween = (low: number, high: number) => low * (high / low) ** chance()

export type Samples = Float32Array

export function silence(): Samples {
  return new Float32Array(rate * seconds)
}

export function whiteNoise(): Samples {
  return silence().map(() => between(-1, 1))
}

/** Calls `draw` for every moment of a sound that begins at `start` and ends `duration` seconds later. */
export function add(loop: Samples, start: number, duration: number, draw: (time: number) => number): void {
  const first = Math.round(start * rate)
  for (let at = 0; at < duration * rate; at++) {
    const place = (first + at) % loop.length
    loop[place] = (loop[place] ?? 0) + draw(at / rate)
  }
}

export function mixed(...parts: readonly (readonly [Samples, number])[]): Samples {
  return silence().map((_, at) => parts.reduce((sum, [part, gain]) => sum + (part[at] ?? 0) * gain, 0))
}

/** Follows a curve over the whole loop, given the seconds since its beginning. */
export function shaped(loop: Samples, gain: (time: number) => number): Samples {
  return loop.map((sample, at) => sample * gain(at / rate))
}

/** A slow curve between -1 and 1 that never stands still and ends as it began. */
export function wandering(slowest: number, fastest: number): (time: number) => number {
  const waves = Array.from(
    { length: 6 },
    () => [Math.round(between(slowest, fastest) * seconds), between(0, 1)] as const,
  )
  return (time) =>
    waves.reduce((sum, [turns, phase]) => sum + Math.sin(2 * Math.PI * ((turns * time) / seconds + phase)), 0) / 6
}

type Filter = 'lowpass' | 'highpass' | 'bandpass'

/** A filter of the second order. */
export function filtered(loop: Samples, kind: Filter, frequency: number, q = Math.SQRT1_2): Samples {
  const angle = (2 * Math.PI * frequency) / rate
  const cosine = Math.cos(angle)
  const width = Math.sin(angle) / (2 * q)
  const [b0, b1, b2] = {
    lowpass: [(1 - cosine) / 2, 1 - cosine, (1 - cosine) / 2],
    highpass: [(1 + cosine) / 2, -1 - cosine, (1 + cosine) / 2],
    bandpass: [width, 0, -width],
  }[kind] as [number, number, number]
  const result = new Float32Array(loop.length)
  let [x1, x2, y1, y2] = [0, 0, 0, 0]
  // The second turn begins as the first one ended.
  for (let turn = 0; turn < 2; turn++) {
    for (const [at, x] of loop.entries()) {
      const y = (b0 * x + b1 * x1 + b2 * x2 + 2 * cosine * y1 - (1 - width) * y2) / (1 + width)
      ;[x1, x2, y1, y2] = [x, x1, y, y1]
      result[at] = y
    }
  }
  return result
}

/** Each octave as strong as the others, as in most sounds of nature. */
export function pinkNoise(): Samples {
  const noise = whiteNoise()
  const octaves = Array.from(
    { length: 9 },
    (_, octave) => [filtered(noise, 'lowpass', 40 * 2 ** octave, 0.5), 2 ** (-octave / 2)] as const,
  )
  return mixed(...octaves)
}

/** What comes back from the surroundings: ever softer and duller. */
export function withEcho(loop: Samples, amount: number, length: number): Samples {
  const echo = silence()
  for (let reflection = 0; reflection < 90; reflection++) {
    const delay = Math.round(between(0.012, length) * rate)
    const gain = (chance() < 0.5 ? -1 : 1) * Math.exp((-4 * delay) / rate / length)
    for (const [at, sample] of loop.entries()) {
      const place = (at + delay) % loop.length
      echo[place] = (echo[place] ?? 0) + sample * gain
    }
  }
  return mixed([loop, 1], [filtered(echo, 'lowpass', 3500), amount / 5])
}

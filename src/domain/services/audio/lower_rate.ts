import type { Sound } from './sound_type'

/** How many samples of the lower rate the filter looks back and ahead. */
const reach = 20

/**
 * The same sound with fewer samples a second. Tones that these can't hold are left out: they would come back as other,
 * wrong ones.
 */
export function withLowerRate(sound: Sound, sampleRate: number): Sound {
  const { channels } = sound
  const half = Math.ceil((reach * sound.sampleRate) / sampleRate)
  const filters = new Map<number, Float64Array>()
  /** For a place that lies so many parts of `sampleRate` behind a frame. */
  const filterAt = (rest: number) => {
    const filter = filters.get(rest) ?? lowPass(rest / sampleRate, half, sampleRate / sound.sampleRate)
    filters.set(rest, filter)
    return filter
  }
  return {
    ...sound,
    sampleRate,
    frames: Math.max(1, Math.round((sound.frames * sampleRate) / sound.sampleRate)),
    read(block, first) {
      const count = block.length / channels
      const placeOf = (frame: number) => Math.floor((frame * sound.sampleRate) / sampleRate)
      const from = placeOf(first) - half
      const planes = planesOf(sound, from, placeOf(first + count - 1) + half + 2)
      for (let frame = 0; frame < count; frame++) {
        const begin = placeOf(first + frame) - half - from
        const filter = filterAt(((first + frame) * sound.sampleRate) % sampleRate)
        for (let channel = 0; channel < channels; channel++) {
          block[frame * channels + channel] = filtered(planes[channel] as Float64Array, begin, filter)
        }
      }
    },
  }
}

/** Each channel by itself. Before its start and behind its end a sound stays at its first and last sample. */
function planesOf(sound: Sound, from: number, to: number): Float64Array[] {
  const { channels, frames } = sound
  const [start, end] = [Math.max(0, from), Math.min(frames, to)]
  const samples = new Float64Array((end - start) * channels)
  sound.read(samples, start)
  return Array.from({ length: channels }, (_, channel) => {
    const plane = new Float64Array(to - from)
    for (let frame = start; frame < end; frame++) {
      plane[frame - from] = samples[(frame - start) * channels + channel] as number
    }
    plane.fill(plane[start - from] as number, 0, start - from)
    return plane.fill(plane[end - 1 - from] as number, end - from)
  })
}

function filtered(samples: Float64Array, begin: number, filter: Float64Array): number {
  // Two sums side by side are quicker than one.
  let [even, odd] = [0, 0]
  for (let at = 0; at < filter.length; at += 2) {
    even += (samples[begin + at] as number) * (filter[at] as number)
    odd += (samples[begin + at + 1] as number) * (filter[at + 1] as number)
  }
  return even + odd
}

/** Lets through what the lower rate can hold, seen from a place that lies `behind` the frame in the middle. */
function lowPass(behind: number, half: number, ratio: number): Float64Array {
  const weights = Float64Array.from({ length: 2 * half + 2 }, (_, at) => {
    const distance = Math.PI * (at - half - behind)
    const wave = distance * 0.86 * ratio
    const turn = distance / (half + 1)
    const window = 0.42 + 0.5 * Math.cos(turn) + 0.08 * Math.cos(2 * turn)
    return window * (wave === 0 ? 1 : Math.sin(wave) / wave)
  })
  const sum = weights.reduce((before, weight) => before + weight, 0)
  return weights.map((weight) => weight / sum)
}

import { withLowerRate } from './lower_rate'
import type { Sound } from './sound_type'

export type { Sound }

const blockFrames = 4096

/** Goes through a sound once, from its first frame to its last. The block is the same each time, filled anew. */
export function eachBlock(sound: Sound, work: (block: Float64Array, first: number) => void): void {
  const whole = new Float64Array(blockFrames * sound.channels)
  for (let first = 0; first < sound.frames; first += blockFrames) {
    const block = whole.subarray(0, Math.min(blockFrames, sound.frames - first) * sound.channels)
    sound.read(block, first)
    work(block, first)
  }
}

/** `change` works on the samples in their block. */
export function changed(sound: Sound, change: (block: Float64Array, first: number) => void): Sound {
  return {
    ...sound,
    read(block, first) {
      sound.read(block, first)
      change(block, first)
    },
  }
}

export function part(sound: Sound, from: number, to: number): Sound {
  return { ...sound, frames: to - from, read: (block, first) => sound.read(block, from + first) }
}

/** One after the other; all have the first one's rate and channels. */
export function joined(sounds: readonly [Sound, ...Sound[]]): Sound {
  const { sampleRate, channels } = sounds[0]
  return {
    sampleRate,
    channels,
    frames: sounds.reduce((sum, { frames }) => sum + frames, 0),
    read(block, first) {
      const end = first + block.length / channels
      let start = 0
      for (const sound of sounds) {
        const from = Math.max(first, start)
        const to = Math.min(end, start + sound.frames)
        if (from < to) sound.read(block.subarray((from - first) * channels, (to - first) * channels), from - start)
        start += sound.frames
      }
    },
  }
}

/** One channel is the mean of all. Otherwise channels keep their places, and a single one is heard left and right. */
export function withChannels(sound: Sound, channels: number): Sound {
  const { channels: given } = sound
  if (channels === given) return sound
  const samples = blockOf()
  return {
    ...sound,
    channels,
    read(block, first) {
      const frames = block.length / channels
      const source = samples(frames * given)
      sound.read(source, first)
      for (let frame = 0; frame < frames; frame++) {
        for (let channel = 0; channel < channels; channel++) {
          block[frame * channels + channel] =
            channels === 1
              ? meanOf(source, frame * given, given)
              : channel < given
                ? (source[frame * given + channel] as number)
                : given === 1 && channel === 1
                  ? (source[frame] as number)
                  : 0
        }
      }
    },
  }
}

function meanOf(samples: Float64Array, from: number, count: number): number {
  let sum = 0
  for (let at = from; at < from + count; at++) sum += samples[at] as number
  return sum / count
}

/** A higher rate gets its samples from straight lines between those that are there. */
export function withRate(sound: Sound, sampleRate: number): Sound {
  if (sampleRate === sound.sampleRate) return sound
  if (sampleRate < sound.sampleRate) return withLowerRate(sound, sampleRate)
  const frames = Math.round((sound.frames * sampleRate) / sound.sampleRate)
  return { ...taken(sound, frames, (frame) => (sound.sampleRate * frame) / sampleRate), sampleRate }
}

/** Shorter and higher, or longer and lower, as a tape that runs at another speed. */
export function atSpeed(sound: Sound, factor: number): Sound {
  return taken(sound, Math.round(sound.frames / factor), (frame) => frame * factor)
}

/** Frame by frame from the place that `placeOf` gives, which may lie between two. */
function taken(sound: Sound, frames: number, placeOf: (frame: number) => number): Sound {
  const { channels } = sound
  const last = sound.frames - 1
  const samples = blockOf()
  return {
    ...sound,
    frames: Math.max(frames, 1),
    read(block, first) {
      const count = block.length / channels
      const from = Math.min(Math.floor(placeOf(first)), last)
      const to = Math.min(Math.floor(placeOf(first + count - 1)) + 1, last)
      const source = samples((to - from + 1) * channels)
      sound.read(source, from)
      for (let frame = 0; frame < count; frame++) {
        const place = placeOf(first + frame)
        const before = Math.min(Math.floor(place), last)
        const at = (before - from) * channels
        const next = before < last ? at + channels : at
        for (let channel = 0; channel < channels; channel++) {
          const sample = source[at + channel] as number
          block[frame * channels + channel] = sample + ((source[next + channel] as number) - sample) * (place - before)
        }
      }
    },
  }
}

/** Gives samples to write in, the same ones again as long as they are enough. */
function blockOf() {
  let samples = new Float64Array()
  return (length: number) => {
    if (samples.length < length) samples = new Float64Array(length)
    return samples.subarray(0, length)
  }
}

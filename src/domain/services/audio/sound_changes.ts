import type { Sound } from './sound'

/** Works on the samples in their block, whose first frame is `first` in the whole sound. */
export type SoundChange = (block: Float64Array, first: number) => void

export function levelOf(decibels: number): number {
  return 10 ** (decibels / 20)
}

/** What gets louder than a file can hold is cut off. */
export function louder(decibels: number): SoundChange {
  const factor = levelOf(decibels)
  return (block) => {
    for (let i = 0; i < block.length; i++) block[i] = Math.min(Math.max((block[i] as number) * factor, -1), 1)
  }
}

/** Seconds up from silence, and down to it. */
export function faded(
  { channels, sampleRate, frames }: Pick<Sound, 'channels' | 'sampleRate' | 'frames'>,
  fadeIn: number,
  fadeOut: number,
): SoundChange {
  const up = Math.round(fadeIn * sampleRate)
  const down = Math.round(fadeOut * sampleRate)
  return (block, first) => {
    for (let i = 0; i < block.length; i++) {
      const frame = first + Math.floor(i / channels)
      const left = Math.max(frames - 1 - frame, 0)
      if (frame < up || left < down)
        (block[i] as number) *= Math.min(frame < up ? frame / up : 1, left < down ? left / down : 1)
    }
  }
}

/**
 * Of two channels what both share, or what differs between them, the same on both sides: turned on one of them it would be
 * silent on phones with a single loudspeaker.
 */
export function ofBothSides(part: 'center' | 'side'): SoundChange {
  const ofRight = part === 'center' ? 1 : -1
  return (block) => {
    for (let at = 0; at < block.length; at += 2) {
      const mix = ((block[at] as number) + ofRight * (block[at + 1] as number)) / 2
      block[at] = mix
      block[at + 1] = mix
    }
  }
}

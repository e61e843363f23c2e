export interface SoundLevels {
  /** The loudest sample of each stretch of the sound, from 0 to 1, for drawing it. */
  readonly waveform: readonly number[]
  readonly peakDbfs: number
  readonly rmsDbfs: number
  readonly integratedLufs: number
  readonly crestFactorDb: number
  readonly dcOffset: number
}

/**
 * Measures a sound that comes in pieces, their channels side by side. `frames` is its whole length, as far as it is
 * known: it only decides where the waveform's stretches end.
 */
export function soundMeter(format: { sampleRate: number; channels: number; frames: number }, waveformPoints: number) {
  const { sampleRate, channels, frames } = format
  const waveform = new Float64Array(Math.min(frames, waveformPoints))
  const framesInBlock = Math.max(Math.round(sampleRate * 0.4), 1)
  /** The mean square of each 400 ms. */
  const blocks: number[] = []
  let frame = 0
  let peak = 0
  let sum = 0
  let squares = 0
  let blockSquares = 0

  const endBlock = () => {
    const inBlock = frame % framesInBlock || framesInBlock
    blocks.push(blockSquares / (inBlock * channels))
    squares += blockSquares
    blockSquares = 0
  }

  return {
    add(samples: Float64Array): void {
      for (let at = 0; at < samples.length; at += channels) {
        let framePeak = 0
        for (let i = at; i < at + channels; i++) {
          const sample = samples[i] as number
          const size = Math.abs(sample)
          if (size > framePeak) framePeak = size
          sum += sample
          blockSquares += sample * sample
        }
        if (framePeak > peak) peak = framePeak
        const stretch = Math.min(Math.floor((waveform.length * frame) / frames), waveform.length - 1)
        if (framePeak > (waveform[stretch] as number)) waveform[stretch] = framePeak
        frame++
        if (frame % framesInBlock === 0) endBlock()
      }
    },

    /** After the last piece. */
    levels(): SoundLevels {
      if (frame % framesInBlock !== 0) endBlock()
      const meanSquare = squares / (frame * channels)
      const peakDbfs = decibels(peak, 20)
      const rmsDbfs = decibels(Math.sqrt(meanSquare), 20)
      return {
        waveform: [...waveform],
        peakDbfs,
        rmsDbfs,
        integratedLufs: decibels(gatedMean(blocks) ?? meanSquare, 10) - 0.691,
        crestFactorDb: peakDbfs - rmsDbfs,
        dcOffset: sum / (frame * channels),
      }
    },
  }
}

/** Silence counts for nothing, and neither does what is 10 dB quieter than the rest. */
function gatedMean(blocks: readonly number[]): number | undefined {
  const audible = blocks.filter((block) => block > 10 ** ((-70 + 0.691) / 10))
  const mean = meanOf(audible)
  return mean && (meanOf(audible.filter((block) => block >= mean / 10)) ?? mean)
}

function meanOf(values: readonly number[]): number | undefined {
  return values.length > 0 ? values.reduce((sum, value) => sum + value, 0) / values.length : undefined
}

function decibels(value: number, factor: 10 | 20): number {
  return value > 1e-12 ? factor * Math.log10(value) : -120
}

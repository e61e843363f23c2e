import { FormatError } from '@/core/errors'
import { checkDataSize, headerOf, peakOf, writeShorts } from '@/domain/services/audio/wav_codec'

export interface SoundForm {
  readonly sampleRate: number
  readonly channels: number
}

const handedOver = 2 ** 24

/** A 16-bit WAV file that is written block by block: the browser takes over what is written, and may put it on the disk. */
export function growingWav({ sampleRate, channels }: SoundForm) {
  let blocks: Int16Array<ArrayBuffer>[] = []
  const parts: Blob[] = []
  const handOver = () => {
    parts.push(new Blob(blocks))
    blocks = []
  }
  let samples = 0
  let peak = 0
  return {
    add(block: Float64Array): void {
      if (block.length === 0) return
      const written = new Int16Array(block.length)
      writeShorts(block, written, 0)
      blocks.push(written)
      if (blocks.length * written.length > handedOver) handOver()
      peak = Math.max(peak, peakOf(block))
      samples += block.length
      checkDataSize(samples * 2)
    },
    finish() {
      if (samples === 0) throw new FormatError('文件里没有声音')
      handOver()
      const header = headerOf({ sampleRate, channels, bits: 16 }, samples * 2)
      const bytes = new Blob([header, ...parts], { type: 'audio/wav' })
      return { bytes, durationSeconds: samples / channels / sampleRate, peak }
    },
  }
}

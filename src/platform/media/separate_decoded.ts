import { FormatError } from '@/core/errors'
import { ofBothSides } from '@/domain/services/audio/sound_changes'
import { readSamples } from './browser_codecs/read_samples'
import { growingWav } from './growing_wav'
import { interleaved } from './interleaved'

const parts = ['center', 'side'] as const

/**
 * Takes any sound with two channels apart while the browser decodes it: what both share, and what differs. Undefined: it
 * can't decode it, or there are more, which the media engine makes two.
 */
export async function separateDecoded(file: Blob, seconds: number, report: (done: number) => void) {
  const wavs: ReturnType<typeof growingWav>[] = []
  let channels = 0
  let done = 0
  const isWhole = await readSamples(file, (piece) => {
    channels ||= piece.channels.length
    if (channels === 1) throw new FormatError('这段声音只有一个声道，分不出人声和伴奏。请换一个双声道（立体声）的文件')
    if (channels > 2) return
    for (const [at, part] of parts.entries()) {
      const block = interleaved(piece, 2)
      ofBothSides(part)(block, 0)
      wavs[at] ??= growingWav({ sampleRate: piece.sampleRate, channels })
      wavs[at].add(block)
    }
    done += (piece.channels[0]?.length ?? 0) / piece.sampleRate
    report(Math.min(1, done / seconds))
  })
  if (!isWhole || channels > 2) return undefined
  const [center, side] = wavs.map((wav) => wav.finish())
  if (!center || !side) throw new FormatError('文件里没有声音')
  return { center: center.bytes, side: side.bytes, durationSeconds: center.durationSeconds }
}

import { decodedForm, readSamples } from './browser_codecs/read_samples'
import { growingWav } from './growing_wav'
import { interleaved } from './interleaved'

/**
 * Joins sounds into a 16-bit WAV file while the browser decodes them. Undefined: it can't decode one of them, or they
 * differ in rate or channels, which the media engine evens out.
 */
export async function mergeDecoded(files: readonly File[], seconds: number, report: (done: number) => void) {
  const [form, ...others] = await Promise.all(files.map(decodedForm))
  if (!form) return undefined
  const { sampleRate, channels } = form
  if (others.some((other) => other?.sampleRate !== sampleRate || other.channels !== channels)) return undefined

  const wav = growingWav(form)
  let frames = 0
  for (const file of files) {
    const isWhole = await readSamples(file, (piece) => {
      wav.add(interleaved(piece, channels))
      frames += piece.channels[0]?.length ?? 0
      report(Math.min(1, frames / sampleRate / seconds))
    })
    if (!isWhole) return undefined
  }
  return wav.finish()
}

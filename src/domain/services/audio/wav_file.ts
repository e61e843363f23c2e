import { readBytes } from '@/core/read_file'
import { findLayout, isWav, soundOf, withShortForm } from './wav_codec'
import * as WavProcessingTools from './wav_processing_tools'

const beginning = 2 ** 16

/** Most files end with their samples: there the beginning tells it, and 100 MB needn't be read. */
export async function duration(file: File): Promise<number> {
  const start = new File([file.slice(0, beginning)], file.name)
  const bytes = await readBytes(start)
  const layout = isWav(bytes) && findLayout(withShortForm(bytes, file.size), file.size)
  if (layout && layout.dataAt + layout.dataSize + 8 > file.size) {
    const { frames, sampleRate } = soundOf(bytes, layout)
    return frames / sampleRate
  }
  return WavProcessingTools.duration(withShortForm(await readBytes(file)))
}

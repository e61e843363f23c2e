import { readBytes } from '@/core/read_file'
import { chunksOf, findLayout, isWav, soundOf, withShortForm } from './wav_codec'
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

/** Written by programs that hand a sound on while they make it. */
const unknownSize = 2 ** 32 - 1

/**
 * A recording that ended with the battery has all its samples, but says that neither it nor they have a length. Here it
 * gets the right one. Other files stay as they are.
 */
export async function withItsLength(file: File): Promise<File> {
  const head = new Uint8Array(await file.slice(0, beginning).arrayBuffer())
  if (!isWav(head)) return file
  const view = new DataView(head.buffer)
  for (const { name, body, size } of chunksOf(head, Number.POSITIVE_INFINITY)) {
    if (name !== 'data') continue
    const isCounted = size === 0 ? view.getUint32(4, true) + 8 > body : size < unknownSize
    if (isCounted || body === file.size) return file
    view.setUint32(4, file.size - 8, true)
    view.setUint32(body - 4, file.size - body, true)
    return new File([head, file.slice(beginning)], file.name, file)
  }
  return file
}

/** Whole numbers, real ones, two kinds of telephone, and the long form, which holds one of them. */
const commonTags = [1, 3, 6, 7, 65534]

/** Dictating machines and telephone exchanges write encodings that no browser knows. */
export async function isRareWav(file: Blob): Promise<boolean> {
  const { tag } = (await formOf(file)) ?? {}
  return tag !== undefined && !commonTags.includes(tag)
}

/** As of films: what comes from the middle, mostly the voices, has a channel of its own. */
export async function isSurroundWav(file: Blob): Promise<boolean> {
  const { channels = 0 } = (await formOf(file)) ?? {}
  return channels > 2
}

async function formOf(file: Blob): Promise<{ tag: number; channels: number } | undefined> {
  const head = new Uint8Array(await file.slice(0, beginning).arrayBuffer())
  if (!isWav(head)) return undefined
  for (const { name, body } of chunksOf(head, Number.POSITIVE_INFINITY)) {
    const [low = 0, high = 0, channels = 0] = head.subarray(body)
    if (name === 'fmt ') return { tag: low + 256 * high, channels }
  }
  return undefined
}

import { FormatError } from '@/core/errors'
import { baseName } from '@/core/file_names'
import { maxBytes } from '@/domain/services/audio/wav_codec'
import { withItsLength } from '@/domain/services/audio/wav_file'
import { audioFiles, byName, extensionOf, mayAccept } from '@/platform/files/import_filters'
import { readMediaInfo } from '@/platform/media/media_reader'
import { audioService } from '@/platform/workers/audio/audio_worker'
import { useOpenedFile } from '@/presentation/models/use_opened_file'
import type { ToolTask } from '@/presentation/models/use_tool_task'

/** The sound file that a page works on. */
export interface PickedSound {
  readonly file: File
  readonly durationSeconds: number
  /** A WAV file of a common kind: `audioService` edits it, without the media engine. */
  readonly isPlainWav: boolean
  /** Bits per second and channels, where it isn't kept sample by sample, as in an MP3. */
  readonly packed?: { readonly bitRate: number; readonly channels: number }
}

/** Lets the user choose a sound. Once one is read, the page's result is dropped. */
export function useSound(task: Pick<ToolTask<unknown>, 'clear' | 'fail'>, refusal?: (extension: string) => string) {
  const open = async (file: File, signal: AbortSignal): Promise<PickedSound> => {
    if (refusal && !mayAccept(audioFiles, file.name)) throw new FormatError(refusal(extensionOf(file.name)))
    const opened = await openSound(byName(audioFiles)(file), signal)
    if (!signal.aborted) task.clear()
    return opened
  }
  return useOpenedFile(task, { filter: audioFiles, open })
}

/** A large cover may stand before these: then the media engine goes by the extension alone. */
const behindCovers = ['mp3', 'aac', 'flac']

export async function openSound(picked: File, signal?: AbortSignal): Promise<PickedSound> {
  // Chat apps write voice messages in an encoding of their own, mostly as ".amr".
  if ((await picked.slice(0, 8).text()).includes('#!SILK')) {
    throw new FormatError('这是聊天软件的语音消息（SILK 编码），目前无法读取，请先转换为 MP3 或 M4A')
  }
  const file = await withItsLength(picked)
  if (extensionOf(file.name) === 'wav' && file.size <= maxBytes) {
    // Rarer kinds of WAV, and whatever else bears the name, are read below.
    const durationSeconds = await audioService.run('duration', [file], signal).catch(() => undefined)
    if (durationSeconds) return { file, durationSeconds, isPlainWav: true }
  }
  const { audio, container, durationSeconds } = await readMediaInfo(file, signal)
  if (!audio || durationSeconds === 0) throw new FormatError('文件里没有声音')
  const [extension, kind] = [extensionOf(file.name), container.toLowerCase()]
  // Phones hand over some files without an extension, and downloads bear a wrong one.
  const isTold = behindCovers.includes(kind) ? extension === kind : extension !== ''
  const named = isTold ? file : new File([file], `${baseName(file.name)}.${kind}`)
  const bitRate = audio.bitRate ?? (8 * file.size) / durationSeconds
  const packed = audio.codec?.startsWith('pcm') ? undefined : { bitRate, channels: audio.channels }
  return { file: named, durationSeconds, isPlainWav: false, packed }
}

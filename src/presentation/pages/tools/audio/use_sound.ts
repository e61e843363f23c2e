import { useEffect, useRef, useState } from 'react'
import { FormatError } from '@/core/errors'
import { maxBytes } from '@/domain/services/audio/wav_codec'
import { accepts, extensionOf, type ResultFileImportFilter, unsupportedMessage } from '@/platform/files/import_filters'
import { pickFile } from '@/platform/files/result_file_importer'
import { readMediaInfo } from '@/platform/media/media_reader'
import { audioService } from '@/platform/workers/audio/audio_worker'
import type { ToolTask } from '@/presentation/models/use_tool_task'

/** The sound file that a page works on. */
export interface PickedSound {
  readonly file: File
  readonly durationSeconds: number
  /** A WAV file of a common kind: `audioService` edits it, without the media engine. */
  readonly isPlainWav: boolean
}

/**
 * Lets the user choose a sound. Once one is read, the page's result is dropped; when it can't be read, the one before
 * stays, and the page's notice says why.
 */
export function useSound(task: Pick<ToolTask<unknown>, 'clear' | 'fail'>, filter: ResultFileImportFilter) {
  const [sound, setSound] = useState<PickedSound>()
  const [opening, setOpening] = useState(false)
  const page = useRef<AbortController>(undefined)
  useEffect(() => {
    const controller = new AbortController()
    page.current = controller
    return () => controller.abort()
  }, [])

  const pick = async (): Promise<PickedSound | undefined> => {
    const signal = page.current?.signal
    try {
      const file = await pickFile({ filter })
      if (!file || signal?.aborted) return undefined
      setOpening(true)
      const isOther = extensionOf(file.name) !== '' && !accepts(filter, file.name)
      if (isOther) throw new FormatError(unsupportedMessage(filter, file.name))
      const opened = await openSound(file, signal)
      if (signal?.aborted) return undefined
      task.clear()
      setSound(opened)
      return opened
    } catch (error) {
      if (!signal?.aborted) task.fail(error)
      return undefined
    } finally {
      setOpening(false)
    }
  }

  return { sound, opening, pick }
}

export async function openSound(file: File, signal?: AbortSignal): Promise<PickedSound> {
  if (extensionOf(file.name) === 'wav' && file.size <= maxBytes) {
    // Rarer kinds of WAV, and whatever else bears the name, are read below.
    const durationSeconds = await audioService.run('duration', [file], signal).catch(() => undefined)
    if (durationSeconds) return { file, durationSeconds, isPlainWav: true }
  }
  const { audio, durationSeconds } = await readMediaInfo(file, signal)
  if (!audio) throw new FormatError('文件里没有声音')
  return { file, durationSeconds, isPlainWav: false }
}

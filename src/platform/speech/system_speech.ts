import { FormatError } from '@/core/errors'
import type { SpeechSettings } from '@/platform/workers/audio/speech_worker'

/** A service that hasn't begun by then never will. */
const patience = 10_000

/** The device's own voices. Those that would send the text to a server are left out, and some browsers have none. */
export function systemVoices(): SpeechSynthesisVoice[] {
  return globalThis.speechSynthesis?.getVoices().filter(({ localService }) => localService) ?? []
}

/** Ends when the sentence has been said. */
export async function say(
  sentence: string,
  voice: SpeechSynthesisVoice,
  settings: SpeechSettings,
  signal: AbortSignal,
): Promise<void> {
  signal.throwIfAborted()
  const ended = new AbortController()
  try {
    await new Promise<void>((resolve, reject) => {
      const fail = () => reject(new FormatError('系统语音播放失败'))
      const late = setTimeout(fail, patience)
      const utterance = Object.assign(new SpeechSynthesisUtterance(sentence), { voice, lang: voice.lang, ...settings })
      utterance.onstart = () => clearTimeout(late)
      utterance.onend = () => resolve()
      utterance.onerror = fail
      signal.addEventListener('abort', () => reject(signal.reason), { signal: ended.signal })
      ended.signal.addEventListener('abort', () => clearTimeout(late))
      speechSynthesis.speak(utterance)
    })
  } catch (error) {
    speechSynthesis.cancel()
    throw error
  } finally {
    ended.abort()
  }
}

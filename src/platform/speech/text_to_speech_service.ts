import { type SpeechSettings, speechService } from '@/platform/workers/audio/speech_worker'
import { speakOwn } from './own_speech'
import { say, systemVoices } from './system_speech'

export interface SpeechVoiceOption {
  readonly id: string
  readonly name: string
  readonly locale: string
  readonly isDefault: boolean
}

/** Comes with the app: for devices without voices, and for files, because browsers don't give away what theirs say. */
const ownVoice: SpeechVoiceOption = { id: 'own', name: '内置合成音', locale: 'zh-CN', isDefault: false }

/** Tells the voices, again when they change: many browsers find theirs late. Gives the function that ends it. */
export function followVoices(listen: (voices: readonly SpeechVoiceOption[]) => void): () => void {
  const tell = () => {
    const voices = systemVoices().map(({ voiceURI, name, lang, default: isDefault }) => {
      return { id: voiceURI, name, locale: lang.replace('_', '-'), isDefault }
    })
    listen([...voices, ownVoice])
  }
  tell()
  globalThis.speechSynthesis?.addEventListener('voiceschanged', tell)
  return () => globalThis.speechSynthesis?.removeEventListener('voiceschanged', tell)
}

/** Speaks the sentences one after the other and ends when all is said. An abort silences it at once. */
export async function speak(
  sentences: readonly string[],
  voiceId: string | undefined,
  settings: SpeechSettings,
  signal: AbortSignal,
): Promise<void> {
  const voice = systemVoices().find(({ voiceURI }) => voiceURI === voiceId)
  if (!voice) return speakOwn(sentences, settings, signal)
  for (const sentence of sentences) await say(sentence, voice, settings, signal)
}

/** Speaks them into a WAV file, in Mandarin. */
export function synthesize(
  sentences: readonly string[],
  settings: SpeechSettings,
  signal: AbortSignal,
  report: (done: number) => void,
): Promise<Uint8Array<ArrayBuffer>> {
  return speechService.run('synthesize', [sentences, settings, report], signal)
}

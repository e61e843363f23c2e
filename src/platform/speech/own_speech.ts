import { type SpeechSettings, speechService } from '@/platform/workers/audio/speech_worker'

/** Speaks with the voice that comes with the app. The next sentence is made while one is heard. */
export async function speakOwn(
  sentences: readonly string[],
  settings: SpeechSettings,
  signal: AbortSignal,
): Promise<void> {
  const context = new AudioContext()
  const make = (sentence: string | undefined) =>
    sentence === undefined ? undefined : speechService.run('synthesize', [[sentence], settings], signal)
  try {
    await context.resume()
    let speech = await make(sentences[0])
    for (let next = 1; speech; next++) {
      const buffer = await context.decodeAudioData(speech.buffer)
      ;[speech] = await Promise.all([make(sentences[next]), playThrough(context, buffer, signal)])
    }
  } finally {
    context.close()
  }
}

async function playThrough(context: AudioContext, buffer: AudioBuffer, signal: AbortSignal): Promise<void> {
  signal.throwIfAborted()
  await new Promise((resolve, reject) => {
    const source = new AudioBufferSourceNode(context, { buffer })
    source.connect(context.destination)
    source.onended = resolve
    signal.addEventListener('abort', () => reject(signal.reason), { once: true })
    source.start()
  })
}

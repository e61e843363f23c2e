import { FormatError } from '@/core/errors'
import { ports } from '@/core/ports'
import { within } from '@/core/within'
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
    await start(context, signal)
    let speech = await make(sentences[0])
    for (let next = 1; speech; next++) {
      const buffer = await context.decodeAudioData(speech.buffer)
      ;[speech] = await Promise.all([make(sentences[next]), playThrough(context, buffer, signal)])
    }
  } finally {
    context.close()
  }
}

/** iPhones that want a tap first, as after signing in, don't refuse: they wait for it without a word. */
async function start(context: AudioContext, signal: AbortSignal): Promise<void> {
  const starts = () =>
    within(1500, context.resume()).then(
      () => true,
      () => false,
    )
  if (await starts()) return
  signal.throwIfAborted()
  if (!(await ports.askForTap())) throw new FormatError('浏览器要在点按后才能播放')
  if (!(await starts())) throw new FormatError('这台设备现在放不出声音，请检查后重试')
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

import wasmAddress from 'espeak-ng/dist/espeak-ng.wasm?url'
import { FormatError } from '@/core/errors'
import { service } from '@/platform/workers/service'

export interface SpeechSettings {
  /** 1 is normal speed, pitch and loudness. */
  readonly rate: number
  readonly pitch: number
  readonly volume: number
}

/** 18 MB, compiled once for all sentences of a text. */
let compiled: Promise<WebAssembly.Module> | undefined

/** Speaks Mandarin into a WAV file, without any service of the device. */
async function synthesize(
  sentences: readonly string[],
  { rate, pitch, volume }: SpeechSettings,
  report?: (done: number) => void,
): Promise<Uint8Array<ArrayBuffer>> {
  compiled ??= WebAssembly.compileStreaming(fetch(wasmAddress))
  const code = await compiled.catch(() => {
    compiled = undefined
    throw new FormatError('语音组件没有载入，请检查网络后重试')
  })
  const { default: runESpeak } = await import('espeak-ng')
  const text = new TextEncoder().encode(sentences.map((sentence) => `${sentence.replace(/\s+/g, ' ')}\n`).join(''))
  let read = 0
  const { FS } = await runESpeak({
    arguments: [
      ...['-v', 'cmn', '-b', '1', '-w', 'speech.wav'],
      ...['-s', `${Math.round(175 * rate)}`],
      ...['-p', `${Math.min(Math.round(50 * pitch), 99)}`],
      ...['-a', `${Math.round(100 * volume)}`],
    ],
    stdin() {
      report?.(read / text.length)
      return text[read++] ?? null
    },
    instantiateWasm(imports, receive) {
      WebAssembly.instantiate(code, imports).then(receive)
      return {}
    },
  })
  const speech = FS.readFile('speech.wav')
  if (speech.length <= 44) throw new FormatError('系统语音服务没有生成有效音频文件')
  return speech
}

export const speechService = service(
  { synthesize },
  () => new Worker(new URL('./speech_worker.ts', import.meta.url), { type: 'module' }),
  { always: ['synthesize'] },
)

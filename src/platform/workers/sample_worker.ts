import { FormatError, UnsupportedError } from '@/core/errors'
import { CopiedText } from '@/core/text_builder'
import { service } from './service'

const errors = { FormatError, UnsupportedError, AbortError: DOMException }

const sampleOperations = {
  countMatches: (pattern: string, text: string): number => [...text.matchAll(new RegExp(pattern, 'gu'))].length,
  splitLines: (text: string): string[] => text.split('\n'),
  upperCase: (text: string): string => text.toUpperCase(),
  copyText: (text: string): { text: CopiedText; length: number } => {
    const copy = new CopiedText()
    copy.add(text)
    return { text: copy, length: text.length }
  },
  isInPage: (_text: string): boolean => 'document' in globalThis,
  isSlowInPage: (): boolean => 'document' in globalThis,
  giveFunction: (): unknown => () => 'functions stay where they are',
  fail: (name: keyof typeof errors, sentence: string): never => {
    throw new errors[name](sentence, name as never)
  },
  crash: (): Promise<void> =>
    new Promise(() =>
      setTimeout(() => {
        throw new Error('nobody waits for this')
      }),
    ),
  fillMemory: (): string => 'long'.repeat(2 ** 28),
  countTo: async (end: number, report: (done: number) => void): Promise<number> => {
    for (let count = 1; count <= end; count++) report(count / end)
    return end
  },
  invert: async (picture: ImageData): Promise<{ picture: ImageData; bitmap: ImageBitmap }> => {
    for (const [at, value] of picture.data.entries()) if (at % 4 < 3) picture.data[at] = 255 - value
    return { picture, bitmap: await createImageBitmap(picture) }
  },
}

export const sampleService = service(
  sampleOperations,
  () => new Worker(new URL('./sample_worker.ts', import.meta.url), { type: 'module' }),
  { always: ['isSlowInPage', 'giveFunction', 'fail', 'crash', 'fillMemory', 'countTo', 'invert'] },
)

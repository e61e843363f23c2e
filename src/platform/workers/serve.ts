import { changeText } from '@/core/text_builder'
import { transferablesOf } from './hand_over'

// biome-ignore lint/suspicious/noExplicitAny: any function can be served
export type Operations = Record<string, (...args: any[]) => unknown>

/** Long texts come first, in pieces; `reports` are the places of the functions among the arguments. */
export type Request = { argument: number; piece: string } | { name: string; args: unknown[]; reports: number[] }

export type Reply =
  | { begun: true }
  | { argument: number; reported: unknown }
  | { items: unknown[] }
  /** `units` are those of the text that belongs into the result. */
  | { value: unknown; units?: readonly Uint16Array[] }
  | { failure: { name: string; message: string } }

const itemsInPiece = 2000

/** In the worker: answers one call after the other by the operation's name. */
export function serve(operations: Operations): void {
  /** By the argument's place: what has come of the long ones. */
  const texts: string[][] = []
  self.onmessage = async ({ data }: MessageEvent<Request>) => {
    if ('piece' in data) {
      texts[data.argument] ??= []
      texts[data.argument]?.push(data.piece)
      return
    }
    try {
      const args = data.args.map(
        (given, at) => texts[at]?.join('') ?? (data.reports.includes(at) ? reportFor(at) : given),
      )
      texts.length = 0
      reply({ begun: true })
      const operation = operations[data.name]
      if (!operation) throw new Error(`the worker has no operation ${data.name}`)
      let units: readonly Uint16Array[] | undefined
      const value = changeText(await operation(...args), ({ pieces }) => {
        units = pieces
      })
      const isLong = Array.isArray(value) && value.length > itemsInPiece
      if (isLong) for (const items of piecesOf(value, itemsInPiece)) reply({ items })
      // This fails when the browser can't copy the result, for want of memory for example.
      reply({ value: isLong ? undefined : value, units })
    } catch (error) {
      const { name, message } = error instanceof Error ? error : { name: 'Error', message: String(error) }
      reply({ failure: { name, message } })
    }
  }
  self.onmessageerror = () => reply({ failure: { name: 'RangeError', message: 'the arguments are out of memory' } })
}

function reply(message: Reply): void {
  self.postMessage(message, { transfer: Object.values(message).flatMap((given) => transferablesOf(given)) })
}

/** A number is reported once for each hundredth, however often the operation tells it. */
function reportFor(argument: number) {
  let last: unknown
  return (reported: unknown) => {
    const step = typeof reported === 'number' ? Math.floor(reported * 100) : reported
    if (step !== last) reply({ argument, reported })
    last = step
  }
}

export function* piecesOf<Piece>(whole: { length: number; slice(from: number, to: number): Piece }, step: number) {
  for (let from = 0; from < whole.length; from += step) yield whole.slice(from, from + step)
}

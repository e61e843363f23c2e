import { isPlainObject } from './plain_object'

/** Where an answer of an online service comes from. The server sends it along, and the page shows it. */
export interface AnswerSource {
  readonly name: string
  /** When the source gave the answer, in milliseconds since 1970. */
  readonly at: number
  /** The source is away, and this is the last good answer. */
  readonly kept: boolean
}

export const answerSourceHeader = 'answer-source'

/** Headers take no Chinese. */
export function writeAnswerSource(source: AnswerSource): string {
  return encodeURIComponent(JSON.stringify(source))
}

/** Undefined for answers that are the service's own. */
export function readAnswerSource(header: string | null): AnswerSource | undefined {
  if (!header) return undefined
  try {
    const source: unknown = JSON.parse(decodeURIComponent(header))
    if (!isPlainObject(source)) return undefined
    const { name, at, kept } = source
    return typeof name === 'string' && typeof at === 'number' ? { name, at, kept: kept === true } : undefined
  } catch {
    return undefined
  }
}

/** Whom to name for what is put together of two answers: nothing old passes as new. */
export function olderSource(one: AnswerSource | undefined, other: AnswerSource | undefined): AnswerSource | undefined {
  return one && other && other.at < one.at ? other : (one ?? other)
}

/** "12月30日 10:20" by the clock on the wall. */
export function answerTime({ at }: AnswerSource): string {
  const date = new Date(at)
  const time = [date.getHours(), date.getMinutes()].map((part) => String(part).padStart(2, '0')).join(':')
  return `${date.getMonth() + 1}月${date.getDate()}日 ${time}`
}

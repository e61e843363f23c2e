import { dateText, dateTimeText } from '@/core/dates'
import { type JsonObject, type JsonValue, writeJson } from '@/core/json'

/** What a tool has found out, as the page tells it and as the saved file holds it. */
export interface Report {
  readonly text: string
  readonly file: string
  /** What it has left out. */
  readonly note?: string
}

/** Lines that don't apply are false. */
export function report(found: JsonValue, lines: readonly (string | false)[]): Report {
  return { text: lines.filter((line) => line !== false).join('\n'), file: writeJson(found, 2) }
}

export function record(members: Readonly<Record<string, JsonValue>>): JsonObject {
  return new Map(Object.entries(members))
}

/** "2026-12-30 08:05（本地时间）" */
export function localTimeText(date: Date): string {
  const [, time = ''] = dateTimeText(date).split('T')
  return `${dateText(date)} ${time.slice(0, 5)}（本地时间）`
}

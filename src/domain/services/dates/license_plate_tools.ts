import { quotedCell } from '@/core/csv'
import { findRows } from './find_rows'

export interface LicensePlateEntry {
  /** The usual one first. */
  readonly abbreviations: readonly string[]
  readonly region: string
  readonly capital: string
}

type Entries = readonly LicensePlateEntry[]

/** A whole plate is found by its first character. */
export function search(entries: Entries, query: string): Entries {
  const [, first = query] = /^\s*(\p{Script=Han})[a-z][a-z0-9·\s]*$/iu.exec(query) ?? []
  return findRows(entries, first, ({ abbreviations, region, capital }) => [...abbreviations, region, capital])
}

/** "川 / 蜀" */
export function plateText({ abbreviations }: LicensePlateEntry): string {
  return abbreviations.join(' / ')
}

export function toCsv(entries: Entries): string {
  const lines = entries.map((entry) => [plateText(entry), entry.region, entry.capital].map(quotedCell).join(','))
  return ['Plate abbreviation,Province-level region,Capital', ...lines].join('\n')
}

export function copyText(entry: LicensePlateEntry): string {
  return [plateText(entry), entry.region, `省会/首府：${entry.capital}`].join('\t')
}

import { quotedCell } from '@/core/csv'
import type { CountryReferenceEntry } from './country_code_tools'
import { findRows } from './find_rows'

type Entries = readonly CountryReferenceEntry[]

/** The countries and regions of this list. */
export function withCapital(entries: Entries): Entries {
  return entries.filter(({ alpha2, capital }) => capital && alpha2 !== 'TW')
}

export function search(entries: Entries, query: string): Entries {
  return findRows(entries, query, ({ nameZh, alpha2, alpha3, capital }) => [nameZh, alpha2, alpha3, capital])
}

export function toCsv(entries: Entries): string {
  const lines = entries.map(({ nameZh, alpha2, capital }) =>
    [quotedCell(nameZh), alpha2, quotedCell(capital)].join(','),
  )
  return ['Country zh-Hans,Alpha-2,Capital', ...lines].join('\n')
}

export function copyText({ nameZh, alpha2, capital }: CountryReferenceEntry): string {
  return `${nameZh}（${alpha2}）\t${capital}`
}

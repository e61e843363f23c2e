import { quotedCell } from '@/core/csv'
import { type CountryReferenceEntry, otherNamesOf } from './country_code_tools'
import { findRows } from './find_rows'

export interface CapitalEntry extends CountryReferenceEntry {
  readonly capitalZh: string
}

type Entries = readonly CapitalEntry[]

/** The countries and regions of this list, with the Chinese names of their capitals. */
export function withCapital(
  entries: readonly CountryReferenceEntry[],
  names: Readonly<Record<string, string>>,
): Entries {
  return entries
    .filter(({ alpha2, capital }) => capital && alpha2 !== 'TW')
    .map((entry) => ({ ...entry, capitalZh: names[entry.alpha2] ?? '' }))
}

export function search(entries: Entries, query: string): Entries {
  return findRows(entries, query, (entry) => [entry.nameZh, ...otherNamesOf(entry), entry.capital, entry.capitalZh])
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

import { searchable } from '@/core/text'
import type { CountryReferenceEntry } from './country_code_tools'
import { findRows } from './find_rows'

type Entries = readonly CountryReferenceEntry[]

/** As it is written and dialled: "+1 264", "1-264" and "001264" are the same. */
export function search(entries: Entries, query: string): Entries {
  return findRows(
    entries,
    searchable(query)
      .replace(/(?<=\d)-|\s/g, '')
      .replace(/^00/, '+'),
    (entry) => [entry.nameZh, entry.alpha2, copyText(entry), copyText(entry).slice(1)],
  )
}

/** As phones dial it. */
export function copyText({ dialCode }: CountryReferenceEntry): string {
  return dialCode.replaceAll(' ', '')
}

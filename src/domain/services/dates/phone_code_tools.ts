import type { CountryReferenceEntry } from './country_code_tools'
import { findRows } from './find_rows'

type Entries = readonly CountryReferenceEntry[]

/** Blanks make no difference: "+1264" finds "+1 264". */
export function search(entries: Entries, query: string): Entries {
  return findRows(entries, query.replaceAll(' ', ''), (entry) => [
    entry.nameZh,
    entry.alpha2,
    copyText(entry),
    copyText(entry).slice(1),
  ])
}

/** As phones dial it. */
export function copyText({ dialCode }: CountryReferenceEntry): string {
  return dialCode.replaceAll(' ', '')
}

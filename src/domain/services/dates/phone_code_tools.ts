import { searchable } from '@/core/text'
import { type CountryReferenceEntry, codesOf } from './country_code_tools'
import { findRows } from './find_rows'

type Entries = readonly CountryReferenceEntry[]

/** As it is written and dialled: "+1 264", "1-264" and "001264" are the same. A whole number tells from where it calls. */
export function search(entries: Entries, query: string): Entries {
  const sought = searchable(query)
    .replace(/(?<=\d)-|[\s()]/g, '')
    .replace(/^00/, '+')
  const found = findRows(entries, sought, (entry) => [
    entry.nameZh,
    ...codesOf(entry),
    copyText(entry),
    copyText(entry).slice(1),
  ])
  if (found.length > 0 || !/^\+\d{5,}$/.test(sought)) return found
  const callers = entries.filter((entry) => sought.startsWith(copyText(entry)))
  const longest = Math.max(...callers.map((entry) => copyText(entry).length))
  return callers.filter((entry) => copyText(entry).length === longest)
}

/** As phones dial it. */
export function copyText({ dialCode }: CountryReferenceEntry): string {
  return dialCode.replaceAll(' ', '')
}

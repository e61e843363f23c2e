import { searchable } from '@/core/text'
import { type CountryReferenceEntry, otherNamesOf } from './country_code_tools'
import { findRows } from './find_rows'

type Entries = readonly CountryReferenceEntry[]

/** Behind "+1", where a place has several and therefore none in the list. */
const areas: Readonly<Record<string, readonly number[]>> = { DO: [809, 829, 849], JM: [658, 876], PR: [787, 939] }

/** As it is written and dialled: "+1 264", "1-264" and "001264" are the same. A whole number tells from where it calls. */
export function search(entries: Entries, query: string): Entries {
  const sought = searchable(query)
    .replace(/(?<=\d)-|[\s()]/g, '')
    .replace(/^00/, '+')
  const found = findRows(entries, sought, (entry) => [
    entry.nameZh,
    ...otherNamesOf(entry),
    ...dialled(entry).flatMap((code) => [code, code.slice(1)]),
  ])
  if (found.length > 0 || !/^\+\d{5,}$/.test(sought)) return found
  const leading = (entry: CountryReferenceEntry) =>
    Math.max(0, ...dialled(entry).map((code) => (sought.startsWith(code) ? code.length : 0)))
  const longest = Math.max(1, ...entries.map(leading))
  return entries.filter((entry) => leading(entry) === longest)
}

function dialled(entry: CountryReferenceEntry): string[] {
  return [copyText(entry), ...(areas[entry.alpha2] ?? []).map((area) => `+1${area}`)]
}

/** As phones dial it. */
export function copyText({ dialCode }: CountryReferenceEntry): string {
  return dialCode.replaceAll(' ', '')
}

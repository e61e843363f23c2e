import { quotedCell } from '@/core/csv'
import { findRows } from './find_rows'

export interface CountryReferenceEntry {
  /** ISO 3166-1: "CN". */
  readonly alpha2: string
  /** "CHN" */
  readonly alpha3: string
  /** "156" */
  readonly numeric: string
  readonly nameZh: string
  /** "+86", "+1 264" */
  readonly dialCode: string
  /** By its international name; empty where there is none. */
  readonly capital: string
}

type Entries = readonly CountryReferenceEntry[]

/** What people also call them. */
const everydayNames: Readonly<Record<string, readonly string[]>> = {
  AE: ['UAE'],
  AU: ['澳洲'],
  CI: ['象牙海岸'],
  GB: ['UK'],
  KP: ['北韩'],
  KR: ['南韩'],
  RU: ['俄国'],
}

/** All but the name in the list. */
export function otherNamesOf({ alpha2, alpha3 }: CountryReferenceEntry): string[] {
  return [alpha2, alpha3, ...(everydayNames[alpha2] ?? [])]
}

export function search(entries: Entries, query: string): Entries {
  return findRows(entries, query, (entry) => [entry.nameZh, ...otherNamesOf(entry), entry.numeric])
}

export function toCsv(entries: Entries): string {
  const lines = entries.map(({ nameZh, alpha2, alpha3, numeric }) =>
    [quotedCell(nameZh), alpha2, alpha3, numeric].join(','),
  )
  return ['Name zh-Hans,Alpha-2,Alpha-3,Numeric', ...lines].join('\n')
}

/** For pasting into a sheet. */
export function copyText({ nameZh, alpha2, alpha3, numeric }: CountryReferenceEntry): string {
  return [nameZh, alpha2, alpha3, numeric].join('\t')
}

import { quotedCell } from '@/core/csv'
import { findRows } from './find_rows'

export interface LicensePlateEntry {
  /** The usual one first. */
  readonly abbreviations: readonly string[]
  readonly region: string
  readonly capital: string
  /** What the letter behind the character stands for: "A广州 B深圳". Where a city is its own region, all letters do. */
  readonly cities?: string
  /** The one that was asked for: "粤B · 深圳". */
  readonly city?: string
}

type Entries = readonly LicensePlateEntry[]

/** "苏州市" and "恩施州" have shorter names here; those of two characters are whole. */
const withoutKind = (name: string) => name.replace(/市$|(?<=..)(?:[州盟]|地区)$/, '')

/**
 * A whole plate is found by its first character, and tells its city by the letter behind it; a city finds its letter. Plates
 * of trailers, learners, the police and cars from Hong Kong end in a character.
 */
export function search(entries: Entries, query: string): Entries {
  const [, first, letter] = /^\s*(\p{Script=Han})\s*([a-z])[a-z0-9·\s]*[挂学警港澳试领超]?\s*$/iu.exec(query) ?? []
  const sought = first ?? query.trim()
  const names = [sought, withoutKind(sought)]
  const cityOf = ({ cities = '' }: LicensePlateEntry) =>
    cities.split(' ').find((city) => (letter ? city.startsWith(letter.toUpperCase()) : names.includes(city.slice(1))))
  const found = findRows(entries, sought, (entry) => [
    ...entry.abbreviations,
    entry.region,
    entry.capital,
    ...(letter ? [] : [cityOf(entry)?.slice(1) ?? '']),
  ])
  return found.map((entry) => {
    const [sign, ...name] = cityOf(entry) ?? ''
    return sign ? { ...entry, city: `${entry.abbreviations[0]}${sign} · ${name.join('')}` } : entry
  })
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

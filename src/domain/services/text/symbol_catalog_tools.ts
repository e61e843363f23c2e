import { searchable, trim } from '@/core/text'

/** A character, or a few that belong together, that people look up to copy it. */
export interface SymbolEntry {
  readonly symbol: string
  readonly name: string
  readonly category: string
  readonly keywords?: readonly string[]
}

export type SymbolFilter = (entries: readonly SymbolEntry[], category: string, query: string) => readonly SymbolEntry[]

export const allCategories = '全部'

/** The entries called exactly as the query, if there are any: "元" finds "¥", not every "…元符号". Else as `search`. */
export const filter: SymbolFilter = (entries, category, query) => {
  const found = search(entries, category, query)
  const exact = found.filter((entry) => words(entry).includes(normalized(query)))
  return exact.length > 0 ? exact : found
}

/** The entries of a category whose symbol, name, keywords or code points contain the query. */
export const search: SymbolFilter = (entries, category, query) => {
  const sought = normalized(query)
  return entries.filter(
    (entry) =>
      (category === allCategories || entry.category === category) &&
      [...words(entry), codePoints(entry).toLowerCase()].some((word) => word.includes(sought)),
  )
}

/** Those of a table by category, with a line "🎄|圣诞树|圣诞|树" each. */
export function entriesIn(table: Readonly<Record<string, string>>): SymbolEntry[] {
  return Object.entries(table).flatMap(([category, lines]) =>
    lines.split('\n').map((line) => {
      const [symbol = '', name = '', ...keywords] = line.split('|')
      return { symbol, name, category, keywords }
    }),
  )
}

/** "“”" → "U+201C U+201D" */
export function codePoints({ symbol }: SymbolEntry): string {
  return Array.from(symbol, (character) => {
    const value = character.codePointAt(0) ?? 0
    return `U+${value.toString(16).toUpperCase().padStart(4, '0')}`
  }).join(' ')
}

function normalized(query: string): string {
  return searchable(trim(query))
}

function words({ symbol, name, keywords = [] }: SymbolEntry): string[] {
  return [symbol, name, ...keywords].map(searchable)
}

import { trim } from '@/core/text'

export interface RegexPreset {
  readonly id: string
  readonly title: string
  readonly category: string
  readonly pattern: string
  readonly description: string
  /** A text that the pattern finds. */
  readonly sample: string
}

export const allCategories = '全部'

export function categories(presets: readonly RegexPreset[]): string[] {
  return [allCategories, ...new Set(presets.map(({ category }) => category))]
}

/** The presets of a category whose title, description or pattern contains the query. */
export function search(presets: readonly RegexPreset[], category: string, query: string): RegexPreset[] {
  const sought = trim(query).toLowerCase()
  return presets.filter(
    (preset) =>
      (category === allCategories || preset.category === category) &&
      [preset.title, preset.description, preset.pattern].some((text) => text.toLowerCase().includes(sought)),
  )
}

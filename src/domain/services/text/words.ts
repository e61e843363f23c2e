import { FormatError } from '@/core/errors'
import { countCodePoints, splitLines, trim } from '@/core/text'
import { wordsOf } from '@/core/words'

export interface WordFrequency {
  readonly word: string
  readonly count: number
}

export interface FrequencyOptions {
  readonly ignoreCase: boolean
  readonly minLength: number
}

const mostWords = 100

/** The most frequent words; equally frequent ones in the order of their characters. */
export function wordFrequency(text: string, { ignoreCase, minLength }: FrequencyOptions): WordFrequency[] {
  const counts = new Map<string, number>()
  for (const found of wordsOf(text)) {
    if (countCodePoints(found) < minLength) continue
    const counted = ignoreCase ? found.toLowerCase() : found
    counts.set(counted, (counts.get(counted) ?? 0) + 1)
  }
  return [...counts]
    .sort(([word, count], [otherWord, otherCount]) => otherCount - count || (word < otherWord ? -1 : 1))
    .slice(0, mostWords)
    .map(([word, count]) => ({ word, count }))
}

export interface KeywordOptions {
  readonly keywords: readonly string[]
  readonly caseSensitive: boolean
  /** Otherwise the matching lines are dropped. */
  readonly keepMatches: boolean
  /** Otherwise one keyword is enough. */
  readonly requireAll: boolean
}

export function filterLinesByKeywords(text: string, options: KeywordOptions): string {
  const { caseSensitive, keepMatches, requireAll } = options
  const comparable = (part: string) => (caseSensitive ? part : part.toLowerCase())
  const keywords = options.keywords.map((keyword) => comparable(trim(keyword))).filter((keyword) => keyword !== '')
  if (keywords.length === 0) throw new FormatError('请输入至少一个关键词')
  return splitLines(text)
    .filter((line) => {
      const searched = comparable(line)
      const contains = (keyword: string) => searched.includes(keyword)
      return keepMatches === (requireAll ? keywords.every(contains) : keywords.some(contains))
    })
    .join('\n')
}

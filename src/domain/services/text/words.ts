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

/** A name or an answer that has a line or cell of its own, as in a vote. No dictionary knows "李四" or "宫保鸡丁". */
const entry = /(?<=(?:^(?:\d+[.、)）])?|[\t,]) *)\p{Script=Han}{2,6}(?= *(?:$|[\t,]))/gmu

/** The most frequent words; equally frequent ones in the order of their characters. */
export function wordFrequency(text: string, { ignoreCase, minLength }: FrequencyOptions): WordFrequency[] {
  const counts = new Map<string, number>()
  const count = (found: string) => {
    if (countCodePoints(found) < minLength) return
    const counted = ignoreCase ? found.toLowerCase() : found
    counts.set(counted, (counts.get(counted) ?? 0) + 1)
  }
  const sentences = text.replace(entry, (found) => {
    count(found)
    return ' '
  })
  for (const found of wordsOf(sentences)) count(found)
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

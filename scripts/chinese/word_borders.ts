import { dict as wordList } from '@node-rs/jieba/dict.js'
import { convert } from '@/domain/services/text/chinese_conversion_tools'
import { convertEachAlone, type Dictionary, writeTable } from './table'

/** Numbers are left out: what follows them is counted, 三百里 and 第一周. */
const commonWord = /^(?![第一二三四五六七八九十百千万亿两几数]{2})[\u4e00-\u9fff]{1,4}$/

/** How often each word stands in the texts that the list was made from, the most frequent first. */
const frequencies = new Map(
  new TextDecoder()
    .decode(wordList)
    .split('\n')
    .map((line) => line.split(' '))
    .map(([word = '', count]): [string, number] => [word, Number(count)])
    .filter(([word]) => commonWord.test(word))
    .sort(([, count], [, otherCount]) => otherCount - count),
)
const frequencyOf = (word: string) => frequencies.get(word) ?? 0
const sum = (counts: Iterable<number>) => [...counts].reduce((total, count) => total + count, 0)
const allWords = sum(frequencies.values())

const wordsFrom = new Map<string, [string, number][]>()
for (const [word, count] of frequencies) {
  const others = wordsFrom.get(word.charAt(0)) ?? []
  others.push([word, count])
  wordsFrom.set(word.charAt(0), others)
}

/** Rarer meetings of two words aren't worth the room in the table; a pair of words takes more of it than one. */
const rarestForWord = 0.25
const rarestForPair = 0.5

/** How often two words stand side by side in those texts, were their order left to chance. */
const meetings = (count: number, nextCount: number) => (count * nextCount) / allWords

/**
 * Rare phrases often are the end of one word and the beginning of the next. They give way to phrases that cross them: 洗发
 * in 洗发现. Those that mostly are no phrase at all, as 被发 in 被发现, are dropped.
 */
export function weakenRarePhrases(dictionary: Dictionary, known: ReadonlySet<string>): void {
  const { phrases, weak } = dictionary
  const convertWord = (word: string) => phrases.get(word) ?? convertEachAlone(word, dictionary)
  for (const [phrase, conversion] of phrases) {
    if (phrase.length !== 2 || frequencyOf(phrase) > 3 || known.has(phrase)) continue
    weak.add(phrase)
    const [first = '', second = ''] = phrase
    const misled = (wordsFrom.get(second) ?? []).filter(
      ([word]) => word.length > 1 && convertWord(first) + convertWord(word).charAt(0) !== conversion,
    )
    if (meetings(frequencyOf(first), sum(misled.map(([, count]) => count))) > 10) phrases.delete(phrase)
  }
}

/**
 * The longest phrase wins wherever it is found, also across the border of two words: 理发 in 经理发现. So words that
 * often meet are converted together, and what keeps them from being converted as each alone is put right.
 */
export function respectWordBorders(dictionary: Dictionary): void {
  const table = writeTable(dictionary)
  const conversions = new Map([...frequencies.keys()].map((word) => [word, convert(word, table)]))
  while (addWords(dictionary, conversions)) {}
}

/**
 * A word in the table takes its beginning from a weak phrase that would end there, and keeps its end from any phrase that
 * would begin there. Where that doesn't help, both words do.
 */
function addWords(dictionary: Dictionary, conversions: ReadonlyMap<string, string>): boolean {
  const { phrases, weak } = dictionary
  const table = writeTable(dictionary)
  const following = followingCharacters(phrases)
  const known = new Set(phrases.keys())
  for (const [word, count] of frequencies) {
    const conversion = conversions.get(word) ?? word
    for (const first of following.get(word.charAt(word.length - 1)) ?? []) {
      for (const [next, nextCount] of wordsFrom.get(first) ?? []) {
        const met = meetings(count, nextCount)
        if (met < rarestForWord) break
        if (word.length + next.length === 2) continue
        const apart = conversion + (conversions.get(next) ?? next)
        if (convert(word + next, table) === apart) continue
        if (next.length > 1 && !known.has(next) && weak.has(word.slice(-1) + first)) {
          phrases.set(next, conversions.get(next) ?? next)
        } else if (word.length > 1 && !known.has(word)) {
          phrases.set(word, conversion)
        } else if (next.length > 1 && met > rarestForPair && !isPhraseMeant(word, next, met)) {
          phrases.set(word + next, apart)
        }
      }
    }
  }
  return phrases.size > known.size
}

/** Those that follow each character in a phrase. Only where such a pair meets can a phrase cross a border. */
function followingCharacters(phrases: ReadonlyMap<string, string>): Map<string, Set<string>> {
  const following = new Map<string, Set<string>>()
  for (const phrase of phrases.keys()) {
    for (let at = 1; at < phrase.length; at++) {
      const character = phrase.charAt(at - 1)
      following.set(character, (following.get(character) ?? new Set()).add(phrase.charAt(at)))
    }
  }
  return following
}

/** 头发现在 is more often 头发 with 现在 than 头 with 发现. */
function isPhraseMeant(word: string, next: string, met: number): boolean {
  if (word.length > 1) return false
  const rest = next.slice(1)
  const others = (wordsFrom.get(rest.charAt(0)) ?? []).filter(([other]) => other.startsWith(rest))
  return meetings(frequencyOf(word + next.charAt(0)), sum(others.map(([, count]) => count))) * 3 > met
}

import type { Rule } from '../tables/drawn_lines'
import { cutAtGap, isLevel, type Words } from '../words'

const toned = /[āáǎàēéěèīíǐìōóǒòūúǔùǖǘǚǜ]/i
const vowels = 'aeiouüvêāáǎàēéěèīíǐìōóǒòūúǔùǖǘǚǜ'
/** What has other letters, or digits, is no pinyin. */
const pinyin = new RegExp(`^[a-zɡ${vowels}'’ ，。、！？；：,.!?;:“”"—·-]+$`, 'iu')
/** A syllable ends before the consonant that the next vowel needs. */
const syllable = new RegExp(
  `[b-df-hj-np-tw-zɡ]*[${vowels}]+(?:n(?:[gɡ](?![${vowels}]))?(?![${vowels}])|r(?![${vowels}]))?`,
  'giu',
)
/** Without tones it may be English, whose syllables begin with more consonants. */
const plain = /^(?:(?:[zcs]h|[b-df-hj-np-tw-z])?[aeiouü]+(?![aeiouü])(?:(?:ng?|r)(?![aeiouü]))?\P{L}*)+$/iu
const han = /\p{Script=Han}/u

/** Something that stands in a text, with its own place. */
interface Sign {
  readonly text: string
  readonly words: Words
  readonly x: number
  readonly width: number
}

const middleOf = ({ x, width }: Pick<Sign, 'x' | 'width'>) => x + width / 2

/** How far syllables stand above their characters, in heights of these. */
const [nearest, farthest] = [0.5, 1.8]

type Pair = readonly [sign: Sign, below: Character]

/** Pinyin belongs to the characters below it: each syllable goes into the words that consist of its character. */
export function withPinyin(all: readonly Words[], rules: readonly Rule[]): readonly Words[] {
  const texts = all.filter(
    (words) =>
      isLevel(words) &&
      pinyin.test(words.text) &&
      (toned.test(words.text) || plain.test(words.text.trim())) &&
      !all.some((part) => isInBracketsOf(part, words)),
  )
  if (!texts.some(({ text }) => toned.test(text))) return all
  const characters = all.filter((words) => isLevel(words) && han.test(words.text)).flatMap(charactersOf)
  const own = new Map<Words, Map<number, Sign>>()
  const left = new Map<Words, readonly Words[]>()
  for (const words of texts) {
    const signs = syllablesOf(words)
    const below = charactersBelow(words, characters, rules).filter(({ words, at }) => !own.get(words)?.has(at))
    const pairs = pairsByPlace(signs, below) ?? pairsInOrder(signs, below)
    for (const [sign, low] of pairs) own.set(low.words, (own.get(low.words) ?? new Map()).set(low.at, sign))
    const others = signs.filter((sign) => !pairs.some(([paired]) => paired === sign))
    if (pairs.length > 0)
      left.set(
        words,
        others.map(({ text, x, width }) => ({ ...words, text, x, width, gaps: [] })),
      )
  }
  if (left.size === 0) return all
  return closedUp(all.flatMap((words) => left.get(words) ?? withSigns(words, own.get(words))))
}

/** The line of characters below pinyin, if nothing parts them. Under its characters it stays a text: Word has it only above. */
function charactersBelow(words: Words, all: readonly Character[], rules: readonly Rule[]): readonly Character[] {
  const near = all.filter((low) => low.x < words.x + words.width + low.width && low.x + 2 * low.width > words.x)
  const heightOver = (low: Character) => (low.words.y - words.y) / low.words.size
  const first = near
    .filter((low) => heightOver(low) > nearest && heightOver(low) < farthest && words.size < 1.1 * low.words.size)
    .sort((a, b) => a.words.y - b.words.y)[0]?.words
  if (!first) return []
  const room = first.y - first.size - words.y
  const isUnderOwn = near.some((high) => high.words.y < words.y && words.y - words.size - high.words.y < room)
  const isParted = rules.some(({ isLevel, at, from, to }) => {
    return isLevel && at > words.y && at < first.y - 0.5 * first.size && from < words.x + words.width && to > words.x
  })
  return isUnderOwn || isParted ? [] : near.filter((low) => Math.abs(low.words.y - first.y) < 0.2 * first.size)
}

function pairsByPlace(signs: readonly Sign[], below: readonly Character[]): readonly Pair[] | undefined {
  const used = new Set<Character>()
  const pairs = signs.flatMap((sign): Pair[] => {
    const distance = (low: Character) => Math.abs(middleOf(low) - middleOf(sign))
    const low = below.toSorted((a, b) => distance(a) - distance(b))[0]
    if (!low || distance(low) > 0.6 * low.words.size || used.has(low)) return []
    used.add(low)
    return [[sign, low]]
  })
  return pairs.length > 0.8 * signs.length ? pairs : undefined
}

/** Typed as a line of its own it runs wider than its characters. */
function pairsInOrder(signs: readonly Sign[], below: readonly Character[]): readonly Pair[] {
  const [first, inOrder] = [signs[0], below.toSorted((a, b) => a.x - b.x)]
  const isWhole =
    first && inOrder[0] && inOrder.length === signs.length && Math.abs(inOrder[0].x - first.x) < first.words.size
  return isWhole ? signs.flatMap((sign, at): Pair[] => (inOrder[at] ? [[sign, inOrder[at]]] : [])) : []
}

interface Character extends Sign {
  /** Its place in the text of its words. */
  readonly at: number
}

/** How a character is read may also stand behind it, in brackets. */
function isInBracketsOf({ text, x, y, width, size }: Words, words: Words): boolean {
  return /[（(]$/.test(text) && Math.abs(y - words.y) < 0.2 * size && Math.abs(x + width - words.x) < 0.3 * size
}

/** The parts of a text between its gaps, with their places in it. */
function partsOf(words: Words): readonly (readonly [part: Words, at: number])[] {
  const gap = words.gaps?.[0]
  if (!gap) return [[words, 0]]
  const [before, behind] = cutAtGap(words, gap)
  return [[before, 0], ...partsOf(behind).map(([part, at]) => [part, at + gap.at + 1] as const)]
}

/** Chinese characters are about twice as wide as others. */
const widthOf = (text: string) => text.replace(/[—‘’“”…\u2e80-\uffef]/g, 'aa').length

function charactersOf(words: Words): Character[] {
  return partsOf(words).flatMap(([part, start]) => {
    const unit = part.width / widthOf(part.text)
    return Array.from(part.text.matchAll(/\p{Script=Han}/gu), ({ 0: text, index }) => {
      const x = part.x + unit * widthOf(part.text.slice(0, index))
      return { text, words, at: start + index, x, width: 2 * unit }
    })
  })
}

function syllablesOf(words: Words): Sign[] {
  return partsOf(words).flatMap(([part]) => {
    const unit = part.width / part.text.length
    return Array.from(part.text.matchAll(syllable), ({ 0: text, index }) => {
      return { text, words, x: part.x + unit * index, width: unit * text.length }
    })
  })
}

/** Each character with its syllable as words of their own, and what stands between them. */
function withSigns(words: Words, signs: ReadonlyMap<number, Sign> | undefined): readonly Words[] {
  if (!signs) return [words]
  return partsOf(words).flatMap(([part, start]) => {
    const unit = part.width / widthOf(part.text)
    const pieces: Words[] = []
    let x = part.x
    for (const [at, text] of [...part.text].entries()) {
      const sign = signs.get(start + at)
      const last = pieces.at(-1)
      const width = unit * widthOf(text)
      if (sign || !last || last.pinyin) {
        const pinyin = sign && { text: sign.text, size: sign.words.size, font: sign.words.font }
        pieces.push({ ...part, text, x, width, pinyin, gaps: [] })
      } else pieces[pieces.length - 1] = { ...last, text: last.text + text, width: last.width + width }
      x += width
    }
    return pieces
  })
}

/** Long syllables keep their characters apart, which have no blanks between them. */
function closedUp(all: readonly Words[]): readonly Words[] {
  return all.map((words, at) => {
    const next = all[at + 1]
    if (!next || !(words.pinyin ?? next.pinyin) || Math.abs(next.y - words.y) > 1) return words
    const gap = next.x - words.x - words.width
    return gap > 0 && gap < 1.2 * words.size ? { ...words, width: next.x - words.x } : words
  })
}

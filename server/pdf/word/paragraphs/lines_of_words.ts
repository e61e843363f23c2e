import { spacedTitle, withLetterSpacing } from '../texts/letter_spacing'
import { cutAtGap, largestOf, type Words } from '../words'
import { dot, type Line } from './lines'

/** Puts words, in the order in which they were written, together to lines. */
export function linesOf(all: readonly Words[]): Line[] {
  const lines: [Words, ...Words[]][] = []
  for (const words of all) {
    // What lies between words is seen from their places.
    if (!words.text.trim()) continue
    const line = lines.at(-1)
    const last = line?.at(-1)
    const size = Math.max(words.size, last?.size ?? 0)
    const isNext = last && words.x > last.x + last.width - size
    const isClose = isNext && words.x < last.x + last.width + 0.2 * size
    const isRaised = Math.min(words.size, last?.size ?? 0) < (isClose ? 0.95 : 0.8) * size
    const goesOn = isNext && Math.abs(words.y - last.y) < (isRaised ? 0.6 : 0.5) * size
    if (line && goesOn) line.push(words)
    else if (!line || !isFilledIn(line, words)) lines.push([words])
  }
  return lines.map((line) => {
    const words = withBlanks(closedUp(line))
    // The dot of a list may be larger than its text.
    const texts = words.filter((_, at) => at > 0 || words.length === 1 || !dot.test(words[0].text.trim()))
    const largest = largestOf(texts)
    const right = Math.max(...words.map(({ x, width }) => x + width))
    return { words, left: words[0].x, right, y: largest.y, size: largest.size }
  })
}

/** All words in the order of their places, whenever they were written. */
export function linesFromAbove(all: readonly Words[]): Line[] {
  const lines: [Words, ...Words[]][] = []
  for (const words of all.toSorted((a, b) => a.y - b.y)) {
    const line = lines.at(-1)
    if (line && words.y - line[0].y < words.size / 2) line.push(words)
    else lines.push([words])
  }
  return lines.map((line) => {
    line.sort((a, b) => a.x - b.x)
    const [left, right] = [Math.min(...line.map(({ x }) => x)), Math.max(...line.map(({ x, width }) => x + width))]
    return { words: line, left, right, y: largestOf(line).y, size: largestOf(line).size }
  })
}

/** Programs draw signs that a font lacks behind its texts, which have room for them: they are put there. */
function isFilledIn(line: [Words, ...Words[]], words: Words): boolean {
  const end = words.x + words.width
  const isLevel = (part: Words | undefined) => part && Math.abs(words.y - part.y) < words.size / 4
  for (const [at, part] of line.entries()) {
    const gap = part.gaps?.find(({ from, to }) => from < words.x + 1 && to > end - 1)
    if (!gap || !isLevel(part)) continue
    const [before, behind] = cutAtGap(part, gap)
    line.splice(at, 1, before, words, behind)
    return true
  }
  const at = line.findIndex(({ x }) => x > words.x)
  const [last, next] = [line[at - 1], line[at]]
  // The sign of a written sum may be drawn behind its number.
  const fits = last ? last.x + last.width < words.x + 1 : /^[+＋−×÷-]$/.test(words.text.trim())
  if (!next || !fits || end > next.x + 1 || !isLevel(last ?? next)) return false
  line.splice(at, 0, words)
  return true
}

/** The room for an answer between brackets belongs to the text. A little less keeps several of them on their line. */
function withBlanks([first, ...others]: readonly [Words, ...Words[]]): readonly [Words, ...Words[]] {
  const words: [Words, ...Words[]] = [first]
  for (const next of others) {
    const last = words[words.length - 1] ?? first
    const gap = next.x - last.x - last.width
    if (gap > 0.8 * next.size && gap < 12 * next.size && /[（(]$/.test(last.text) && /^[）)]/.test(next.text))
      words[words.length - 1] = {
        ...last,
        text: last.text + '\u3000'.repeat(Math.round((0.93 * gap) / next.size)),
        width: next.x - last.x,
      }
    words.push(next)
  }
  return words
}

const chinese = '[\\u3001-\\u303f\\u3400-\\u9fff\\uff01-\\uff65]'
const spaced = new RegExp(`(?<=${chinese}) (?=${chinese})`, 'g')
/** Those around quotation marks, too, and before marks, which have none in Chinese. */
const stretched = new RegExp(`(?<=[‘’“”]|${chinese}) (?=[‘’“”]|${chinese})| (?=[、，。；：！？])`, 'g')
const closed = new RegExp(`${chinese}(?=${chinese})`, 'g')

/** In a Chinese line that was stretched to the margin, the gaps between the characters were read as spaces. */
function closedUp(words: readonly [Words, ...Words[]]): readonly [Words, ...Words[]] {
  const title = spacedTitle(words)
  if (title) return [title]
  const count = (pattern: RegExp) => words.reduce((sum, { text }) => sum + (text.match(pattern)?.length ?? 0), 0)
  const gaps = count(spaced)
  const parted = words.map(withLetterSpacing)
  // No program stretches words and numbers.
  const isSpread = parted.some(({ text, letterSpacing }) => letterSpacing && /\w{2}/.test(text))
  if (isSpread || gaps < 12 || gaps < 2 * count(closed)) return parted.map(withoutNarrowGaps) as [Words, ...Words[]]
  const close = (part: Words): Words => ({ ...part, text: part.text.replace(stretched, '') })
  const [first, ...others] = words
  return [close(first), ...others.map(close)]
}

const oneGap = new RegExp(`^${chinese} ${chinese}$`)

/** Where only some gaps of a line were read as spaces, these are narrower than any space between Chinese characters. */
function withoutNarrowGaps(words: Words): Words {
  const { text, gaps = [], size } = words
  const narrow = gaps.filter(({ at, from, to }) => to - from < 0.2 * size && oneGap.test(text.slice(at - 1, at + 2)))
  if (narrow.length === 0) return words
  return {
    ...words,
    text: narrow.reduceRight((rest, { at }) => rest.slice(0, at) + rest.slice(at + 1), text),
    gaps: [],
  }
}

import type { Mark } from '../drawings/drawn_marks'
import { cutAtGap, isLevel, type Words } from '../words'

interface Dot {
  readonly x: number
  /** Its middle. */
  readonly y: number
  readonly size: number
  readonly own: Words | Mark
}

/** More are those of a plot. */
const most = 300

/** In heights of the text: how far below its line a dot stands that tells a character apart, and how far above. */
const [below, above] = [
  [0, 0.62],
  [-1.4, -0.95],
] as const

const chinese = /\p{Script=Han}/u

/** Exercises have dots above or below the characters they ask about, drawn or as texts: Word has them as a style. */
export function withEmphasis<Page extends { readonly words: readonly Words[]; readonly marks: readonly Mark[] }>(
  page: Page,
): Page {
  const texts = page.words.filter(({ text }) => text.trim())
  const isDot = ({ text }: Words) => /^[•·.．]$/.test(text.trim())
  // Between words it is a sign of their line.
  const isAlone = (dot: Words) =>
    texts.every((part) => {
      const gap = Math.max(part.x - dot.x - dot.width, dot.x - part.x - part.width)
      return isDot(part) || Math.abs(part.y - dot.y) > 0.1 * dot.size || gap > 2 * dot.size
    })
  const drawn = texts.filter(isDot)
  if (drawn.length > most) return page
  const dots = [
    ...drawn.filter(isAlone).map((own): Dot => {
      const { x, y, width, size, text } = own
      // Full stops are smaller, and stand on their line.
      const [rise, part] = /[.．]/.test(text) ? [0.05, 0.12] : [0.3, 0.33]
      return { x: x + width / 2, y: y - rise * size, size: part * size, own }
    }),
    ...page.marks.flatMap((mark): Dot[] =>
      mark.sign === '•' ? [{ x: mark.x + mark.size / 2, y: mark.y, size: mark.size, own: mark }] : [],
    ),
  ]
  if (dots.length === 0 || dots.length > most) return page
  const used = new Set<Words | Mark>()
  const words = page.words.flatMap((part) => {
    if (!chinese.test(part.text) || !isLevel(part)) return [part]
    const own = dots.filter((dot) => !used.has(dot.own) && isBeside(dot, part))
    if (own.length === 0) return [part]
    const letters = lettersOf(part).map((letter): Words => {
      const dot = own.find(({ x }) => Math.abs(x - letter.x - letter.width / 2) < 0.2 * part.size)
      if (!dot || !chinese.test(letter.text)) return letter
      used.add(dot.own)
      return { ...letter, dots: dot.y > part.y ? 'below' : 'above' }
    })
    return joined(letters)
  })
  if (used.size === 0) return page
  return {
    ...page,
    words: words.filter((part) => !used.has(part)),
    marks: page.marks.filter((mark) => !used.has(mark)),
  }
}

function isBeside(dot: Dot, { x, y, width, size }: Words): boolean {
  const step = (dot.y - y) / size
  const isAtHeight = [below, above].some(([least, most]) => step > least && step < most)
  return isAtHeight && dot.x > x && dot.x < x + width && dot.size < 0.3 * size
}

function lettersOf(words: Words): Words[] {
  const [gap] = words.gaps ?? []
  if (gap) {
    const [first, rest] = cutAtGap(words, gap)
    return [...lettersOf(first), ...lettersOf(rest)]
  }
  const letters = [...words.text]
  const unit = words.width / letters.reduce((sum, letter) => sum + widthOf(letter), 0)
  let { x } = words
  return letters.map((text) => {
    const letter = { ...words, text, x, width: unit * widthOf(text), gaps: [] }
    x += letter.width
    return letter
  })
}

function joined(letters: readonly Words[]): Words[] {
  const words: Words[] = []
  for (const next of letters) {
    const last = words.at(-1)
    if (last && last.dots === next.dots && next.x - last.x - last.width < 0.1)
      words[words.length - 1] = { ...last, text: last.text + next.text, width: last.width + next.width }
    else words.push(next)
  }
  return words
}

const widthOf = (letter: string) => (/[\u2e80-\uffef]/.test(letter) ? 2 : 1)

import type { Words } from '../words'

const first = /(^|[【[（(])\p{Script=Han}$/u
const last = /^\p{Script=Han}(\s*[】\]）):：]|\u3000)/u
/** In heights of the text. */
const [narrowest, widest] = [0.7, 4.5]

/** Short labels are spread to the width of others, as in "姓　　名：". Each stays one text, with its blanks. */
export function withSpreadLabels(all: readonly Words[]): readonly Words[] {
  const texts: Words[] = []
  for (const [place, words] of all.entries()) {
    const at = texts.findLastIndex(({ text }) => text.trim())
    const label = texts[at]
    const isLabel = () => last.test(words.text) || isBeforeText(words, all.slice(place + 1, place + 3))
    if (label && isSpread(label, words) && isLabel()) texts.splice(at, texts.length, joined(label, words))
    else texts.push(words)
  }
  return texts
}

/** Labels without a colon are written in another font than the text a blank behind them. */
function isBeforeText({ text, x, y, width, size, font }: Words, others: readonly Words[]): boolean {
  const next = others.find((part) => part.text.trim())
  if (!next || next.y !== y || next.font === font || !lastAlone.test(text)) return false
  const gap = (next.x - x - width) / size
  return gap > narrowest && gap < 1.5 && /^\s*\p{Script=Han}{2}/u.test(next.text)
}

/** One that stands by itself in its cell, as "合　计" does. */
export function withSpreadLabel(words: readonly Words[]): readonly Words[] {
  const [label, rest, ...others] = words
  return label && rest && others.length === 0 && lastAlone.test(rest.text) && isSpread(label, rest)
    ? [joined(label, rest)]
    : words
}

/** Between a month and a day stands what is to be written there. */
const lastAlone = /^(?![年月日])\p{Script=Han}$/u

function joined(label: Words, words: Words): Words {
  const gap = words.x - label.x - label.width
  const text = label.text.trimEnd() + '\u3000'.repeat(Math.round(gap / words.size)) + words.text.trimStart()
  return { ...label, text, width: words.x + words.width - label.x, gaps: [] }
}

function isSpread(label: Words, words: Words): boolean {
  const gap = (words.x - label.x - label.width) / words.size
  const isLevel = Math.abs(words.y - label.y) < 0.1 * words.size && Math.abs(words.size - label.size) < 0.1 * words.size
  const isSame = words.font === label.font && words.colour === label.colour
  return isLevel && isSame && gap > narrowest && gap < widest && first.test(label.text.trimEnd())
}

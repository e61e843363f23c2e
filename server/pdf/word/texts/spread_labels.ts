import type { Words } from '../words'

const first = /(^|[【[（(])\p{Script=Han}$/u
const last = /^\p{Script=Han}\s*[】\]）):：]/u
/** In heights of the text. */
const [narrowest, widest] = [0.7, 4.5]

/** Short labels are spread to the width of others, as in "姓　　名：". Each stays one text, with its blanks. */
export function withSpreadLabels(all: readonly Words[]): readonly Words[] {
  const texts: Words[] = []
  for (const words of all) {
    const at = texts.findLastIndex(({ text }) => text.trim())
    const label = texts[at]
    if (label && isSpread(label, words)) {
      const gap = words.x - label.x - label.width
      const text = label.text.trimEnd() + '\u3000'.repeat(Math.round(gap / words.size)) + words.text.trimStart()
      texts.splice(at, texts.length, { ...label, text, width: words.x + words.width - label.x, gaps: [] })
    } else texts.push(words)
  }
  return texts
}

function isSpread(label: Words, words: Words): boolean {
  const gap = (words.x - label.x - label.width) / words.size
  const isLevel = Math.abs(words.y - label.y) < 0.1 * words.size && Math.abs(words.size - label.size) < 0.1 * words.size
  const isSame = words.font === label.font && words.colour === label.colour
  return (
    isLevel && isSame && gap > narrowest && gap < widest && first.test(label.text.trimEnd()) && last.test(words.text)
  )
}

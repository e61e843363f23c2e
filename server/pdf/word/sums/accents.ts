import type { Words } from '../words'

const arrow = '\u20d7'
const signs = new Map([
  ...[['^', '\u0302'] as const, ['ˆ', '\u0302'] as const, ['˜', '\u0303'] as const, ['¯', '\u0304'] as const],
  ['˙', '\u0307'],
  ...['\u0302', '\u0303', '\u0304', '\u0305', '\u0307', arrow].map((sign) => [sign, sign] as const),
])
/** Right behind another sign, a blank may follow them. */
const drawnFirst =
  /(?<![\p{L}\p{M}])([\u0302-\u0307\u20d7])(?:(?<=[^\s\p{L}\p{M}].) )?([\p{sc=Latin}\p{sc=Greek}\u{1d400}-\u{1d7ff}])/gu
const longArrow = /\u20d7{3,} ?(\p{L}{1,3})/gu

/** Formulas have their accents and arrows drawn before the letters under them, where texts have them behind. */
export function withAccentsBehind(all: readonly Words[]): readonly Words[] {
  const words = all.filter(({ text, picture }) => text.trim() && !picture)
  const changed = new Map<Words, Words | undefined>()
  const seen = (part: Words) => changed.get(part) ?? part
  for (const [at, part] of words.entries()) {
    // The next letter may have one too.
    const own = seen(part)
    const text = own.text
      .replace(longArrow, (_, letters) => withArrow(letters))
      .replace(drawnFirst, (_, sign, letter) => letter + sign)
    if (text !== own.text) changed.set(part, { ...own, text })
    const next = words[at + 1]
    const sign = signs.get(text.trimEnd().slice(-1))
    const isOver = next && next.x < part.x + part.width - 0.25 * part.size && next.x > part.x - 0.6 * part.size
    const isDrawnAlone = next && part.width < 0.01 && isOn(next.x - part.x, part.size)
    if (
      next &&
      sign &&
      (isOver || isDrawnAlone) &&
      /^[\p{L}\d]/u.test(next.text) &&
      Math.abs(next.y - part.y) < next.size
    ) {
      const rest = text.trimEnd().slice(0, -1)
      changed.set(part, rest.trim() ? { ...seen(part), text: rest.trimEnd(), width: next.x - part.x } : undefined)
      const [letter = '', ...others] = next.text
      changed.set(next, { ...next, text: (letter + sign).normalize('NFC') + others.join('') })
    }
    if (text.trim() === '→') addArrow(words, at, changed)
  }
  return changed.size === 0 ? all : all.flatMap((part) => (changed.has(part) ? (changed.get(part) ?? []) : [part]))
}

const isOn = (step: number, size: number) => step > -0.6 * size && step < 0.2 * size

function withArrow(letters: string): string {
  return [...letters].map((letter) => letter + arrow).join('')
}

/** Long arrows consist of lines and a head. */
function addArrow(words: readonly Words[], at: number, changed: Map<Words, Words | undefined>): void {
  const head = words[at]
  if (!head) return
  let start = at
  while (words[start - 1]?.text.trim() === '−' && Math.abs((words[start - 1]?.y ?? 0) - head.y) < 0.1) start--
  const first = words[start] ?? head
  const [left, right] = [first.x - 0.3 * head.size, head.x + head.width + 0.3 * head.size]
  const base = words.find(({ text, x, y, width, size }) => {
    const isUnder = y - head.y > 0.3 * size && y - head.y < 1.2 * size
    return isUnder && x > left && x + width < right && /^[\p{sc=Latin}\p{sc=Greek}]{1,3}$/u.test(text.trim())
  })
  for (const piece of words.slice(start, at + 1)) changed.set(piece, undefined)
  if (base) changed.set(base, { ...base, text: withArrow(base.text.trim()) })
  else changed.set(head, { ...head, x: first.x, width: head.x + head.width - first.x })
}

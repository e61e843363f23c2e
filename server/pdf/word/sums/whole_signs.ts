import { unknownCharacter } from '../fonts/complete_fonts'
import type { Words } from '../words'

const stroke = '\u0338'
/** Drawn over each other. */
const pairs = new Map([
  ['∼=', '≅'],
  ['⇀↽', '⇌'],
])
const ring = /^[◦∘]$/

/** Fonts for formulas draw "≠" as a stroke and "=", and the degrees of an angle as a small ring that is raised. */
export function withWholeSigns(drawn: readonly Words[]): readonly Words[] {
  const all = drawn.map((part) => (letters.test(part.font) ? withoutRoom(part) : part))
  const words = all.filter(({ text }) => text.trim())
  const whole = new Map<Words, Words | undefined>()
  for (const [at, part] of words.entries()) {
    const last = words[at - 1]
    const text = part.text.replace(/\u0338(\S)/g, (drawn, sign) => struck(sign) ?? drawn)
    const isStruck = last?.text.trim() === stroke && Math.abs(part.x - last.x) < 0.3 * part.size
    const sign = isStruck ? struck(text.charAt(0)) : undefined
    const pair = last && Math.abs(part.x - last.x) < 0.1 * part.size && pairs.get(last.text.trim() + text.charAt(0))
    const isRaised = last && part.size < 0.85 * last.size && part.y < last.y - 0.2 * last.size
    // Fonts of web pages have a stroke without a name.
    const under = text.startsWith(unknownCharacter) && last && Math.abs(part.x - last.x) < 0.5 ? struck(last.text) : ''
    if (last && under) {
      const [x, width] = [last.x + last.width, part.width - last.width]
      whole.set(last, { ...last, text: under }).set(part, { ...part, text: text.slice(1).trimStart(), x, width })
    } else if (last && sign) whole.set(last, undefined).set(part, { ...part, text: sign + text.slice(1) })
    else if (last && pair) whole.set(last, undefined).set(part, { ...part, text: pair + text.slice(1) })
    else if (text !== part.text) whole.set(part, { ...part, text })
    else if (ring.test(text.trim()) && isRaised && /\d\s*$/.test(last.text))
      whole.set(part, { ...part, text: '°', y: last.y, size: last.size, font: last.font })
  }
  return whole.size === 0 ? all : all.flatMap((part) => (whole.has(part) ? (whole.get(part) ?? []) : [part]))
}

/** Its letters stand apart, as "W U E" for "WUE". */
const letters = /cmmi/i

function withoutRoom(words: Words): Words {
  const gap = words.gaps?.find(({ from, to }) => to - from < 0.25 * words.size)
  if (!gap) return words
  const gaps = words.gaps?.flatMap((next) => (next === gap ? [] : { ...next, at: next.at - Number(next.at > gap.at) }))
  return withoutRoom({ ...words, text: words.text.slice(0, gap.at) + words.text.slice(gap.at + 1), gaps })
}

function struck(sign: string): string | undefined {
  const whole = (sign + stroke).normalize('NFC')
  return whole.length === 1 ? whole : undefined
}

import { unknownCharacter } from '../fonts/complete_fonts'
import type { Words } from '../words'

const stroke = '\u0338'
const ring = /^[◦∘]$/

/** Fonts for formulas draw "≠" as a stroke and "=", and the degrees of an angle as a small ring that is raised. */
export function withWholeSigns(all: readonly Words[]): readonly Words[] {
  const words = all.filter(({ text }) => text.trim())
  const whole = new Map<Words, Words | undefined>()
  for (const [at, part] of words.entries()) {
    const last = words[at - 1]
    const text = part.text.replace(/\u0338(\S)/g, (drawn, sign) => struck(sign) ?? drawn)
    const isStruck = last?.text.trim() === stroke && Math.abs(part.x - last.x) < 0.3 * part.size
    const sign = isStruck ? struck(text.charAt(0)) : undefined
    const isRaised = last && part.size < 0.85 * last.size && part.y < last.y - 0.2 * last.size
    // Fonts of web pages have a stroke without a name.
    const under = text.startsWith(unknownCharacter) && last && Math.abs(part.x - last.x) < 0.5 ? struck(last.text) : ''
    if (last && under) {
      const [x, width] = [last.x + last.width, part.width - last.width]
      whole.set(last, { ...last, text: under }).set(part, { ...part, text: text.slice(1).trimStart(), x, width })
    } else if (last && sign) whole.set(last, undefined).set(part, { ...part, text: sign + text.slice(1) })
    else if (text !== part.text) whole.set(part, { ...part, text })
    else if (ring.test(text.trim()) && isRaised && /\d\s*$/.test(last.text))
      whole.set(part, { ...part, text: '°', y: last.y, size: last.size, font: last.font })
  }
  return whole.size === 0 ? all : all.flatMap((part) => (whole.has(part) ? (whole.get(part) ?? []) : [part]))
}

function struck(sign: string): string | undefined {
  const whole = (sign + stroke).normalize('NFC')
  return whole.length === 1 ? whole : undefined
}

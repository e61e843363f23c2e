import type { Words } from './words'

const chinese = /[\u3001-\u303f\u3400-\u9fff\uff01-\uff65]/
const spaced = new RegExp(`(?<=${chinese.source}) +(?=${chinese.source})`, 'g')

/** Programs that recognise texts write Chinese words with blanks between them, as those of other languages. */
export function withoutBlanks(all: readonly Words[]): Words[] {
  const texts = all.filter(({ text }) => text.trim())
  return texts.map((words, at) => {
    const [text, next] = [words.text.trim().replace(spaced, ''), texts[at + 1]]
    const end = words.x + words.width
    const goesOn =
      next &&
      Math.abs(next.y - words.y) < words.size / 2 &&
      next.x > words.x &&
      next.x - end < words.size &&
      chinese.test(text.slice(-1)) &&
      chinese.test(next.text.charAt(0))
    return { ...words, text, gaps: [], ...(goesOn && { width: next.x - words.x }) }
  })
}

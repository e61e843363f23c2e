import { middleOf } from '@/core/middle_of'
import type { Words } from '../words'

const chinese = /[\u3001-\u303f\u3400-\u9fff\uff01-\uff65]/
const spaced = new RegExp(`(?<=${chinese.source}) +(?=${chinese.source}|[:;,.!?)])|(?<=[)]) +(?=[:;,.])`, 'g')
/** What stands beside a Chinese character without a blank. */
const closed = new RegExp(`^(${chinese.source}|\\d)(${chinese.source}|[\\d:;,.!?)])$`)
/** In heights of the text: words are found too narrow, and wider gaps were left on purpose. */
const widestGap = 1.6

/**
 * Programs that recognise texts write Chinese words with blanks between them, as those of other languages, and give each line
 * a size of its own.
 */
export function recognisedWords(all: readonly Words[]): Words[] {
  const lines = linesOf(all.filter(({ text }) => text.trim()))
  const sizes = lines.map((line) => Math.max(...line.map(({ size }) => size)))
  const usual = middleOf(sizes)
  const full = lines.map((line) => widthOfCharacter(line)).filter((width) => width !== undefined)
  const size = full.length > 0 ? middleOf(full) : usual
  return lines.flatMap((line, at) => {
    const share = (sizes[at] ?? usual) / usual
    // Titles are clearly larger, and notes smaller.
    const isUsual = share > 0.7 && share < 1.4
    return closedUp(line.map((words) => ({ ...words, size: isUsual ? size : share * size })))
  })
}

function linesOf(all: readonly Words[]): Words[][] {
  const lines: Words[][] = []
  for (const words of all) {
    const last = lines.at(-1)?.at(-1)
    const isNext = last && Math.abs(last.y - words.y) < Math.max(last.size, words.size) / 2 && words.x > last.x
    if (isNext) lines.at(-1)?.push(words)
    else lines.push([words])
  }
  return lines
}

/** How wide a Chinese character is, where a line has enough of them. */
function widthOfCharacter(line: readonly Words[]): number | undefined {
  const [first, last] = [line[0], line.at(-1)]
  const text = line.map((words) => words.text.replace(/\s/g, '')).join('')
  const count = [...text].reduce((sum, character) => sum + (chinese.test(character) ? 1 : 0.5), 0)
  return first && last && count > 20 ? (last.x + last.width - first.x) / count : undefined
}

function closedUp(line: readonly Words[]): Words[] {
  return line.map((words, at) => {
    const [text, next] = [words.text.trim().replace(spaced, ''), line[at + 1]]
    const joint = text.slice(-1) + (next?.text.trim().charAt(0) ?? '')
    const isNear = next && next.x - words.x - words.width < widestGap * words.size
    const goesOn = isNear && chinese.test(joint) && closed.test(joint)
    return { ...words, text, gaps: [], ...(goesOn && { width: next.x - words.x }) }
  })
}

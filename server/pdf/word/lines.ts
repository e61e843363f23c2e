import type { Words } from './words'

export interface Line {
  readonly words: readonly [Words, ...Words[]]
  readonly left: number
  readonly right: number
  /** The height at which the words stand. */
  readonly y: number
  readonly size: number
}

/** How far words stand from those before them, in heights of the text. */
export function gapBefore(line: Line, at: number): number {
  const [last, words] = [line.words[at - 1], line.words[at]]
  return last && words ? (words.x - last.x - last.width) / line.size : 0
}

/** Words that are drawn apart stand further from each other than parts of a word. */
export const widestJoint = 0.15

export function textOf(line: Line): string {
  return line.words.map(({ text }, at) => (gapBefore(line, at) > widestJoint ? ` ${text}` : text)).join('')
}

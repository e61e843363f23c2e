import type { Box } from './boxes'
import type { PlacedPicture } from './drawings/document_picture'
import type { Panel } from './panels/panel'
import type { Cell } from './tables/cells'
import type { Stroke } from './tables/drawn_lines'
import type { Origin } from './texts/origins'

/** A blank that stands for the room between texts that were drawn apart. */
export interface Gap {
  /** Its place in the text. */
  readonly at: number
  readonly from: number
  readonly to: number
}

/** What stands above a character, and tells how it is read. */
export interface Pinyin {
  readonly text: string
  readonly size: number
  readonly font: string
}

/** What stands above and below its line, the largest words of each on one height. */
export interface Fraction {
  readonly above: readonly Words[]
  readonly below: readonly Words[]
  /** How far it reaches up from the line of the text beside it, and down. */
  readonly up: number
  readonly down: number
}

/** What stands under the line of a root, and the small number before this. */
export interface Root {
  readonly under: readonly Words[]
  readonly degree?: string
  readonly up: number
  readonly down: number
}

/** An arrow or a sign between two sides, with what stands above and below it, such as the conditions of a reaction. */
export interface Condition {
  readonly sign: string
  readonly over: readonly Words[]
  readonly under: readonly Words[]
  readonly up: number
  readonly down: number
}

/** What Word has as parts of formulas. */
export type Formula = Fraction | Root | Condition

/** Words in one style on one line, in points from the upper left corner of the page. */
export interface Words {
  readonly text: string
  readonly x: number
  /** The line that they stand on. */
  readonly y: number
  readonly width: number
  readonly size: number
  /** The name of the font. */
  readonly font: string
  /** As "rrggbb"; black where there is none. */
  readonly colour?: string
  readonly isUnderlined?: true
  readonly isStruck?: true
  /** Dots stand above or below them, as they do in exercises. */
  readonly dots?: 'above' | 'below'
  /** Its letters were made thicker as they were drawn: many Chinese fonts have no bold ones. */
  readonly isBold?: true
  /** Additional room behind each letter. */
  readonly letterSpacing?: number
  /** How far their line is turned clockwise, where it stands aslant. */
  readonly angle?: number
  /** How wide its letters may be in Word, in percent, to stay on one line. */
  readonly narrowed?: number
  readonly gaps?: readonly Gap[]
  /** They are a single character then. */
  readonly pinyin?: Pinyin
  /** Shows what can't be written, such as a formula over several lines. */
  readonly picture?: PlacedPicture
  /** Their text says the same, as "1/2" and "√2". */
  readonly formula?: Formula
  /** The number of the page that they are on, or of all pages, which Word counts by itself. */
  readonly field?: 'page' | 'pages'
  /** How far they reach down from `y`, where they are written from top to bottom along `x`. */
  readonly down?: number
  /** How far they reach up from `y`, where they are written from bottom to top on the left of `x`. */
  readonly up?: number
  /** The colour on which they stand, as "rrggbb"; cells have their own. */
  readonly ground?: string
  /** The ground is theirs alone, as a highlighter draws it. */
  readonly isMarked?: true
  /** The line around them, in the midst of a text. */
  readonly border?: Stroke
  readonly panel?: Panel
  readonly origin?: Origin
  /** The cell of a table that they stand in. */
  readonly cell?: Cell
}

/** Whether they are written from left to right, and neither aslant nor from top to bottom. */
export function isLevel({ angle, down, up }: Words): boolean {
  return !(angle || down || up)
}

/** Whether they say something on a level line. */
export function isText(words: Words): boolean {
  return isLevel(words) && words.text.trim() !== ''
}

export function largestOf(parts: readonly Words[]): Words {
  return parts.reduce((most, next) => (next.size > most.size ? next : most))
}

export function cutAtGap(words: Words, { at, from, to }: Gap): readonly [Words, Words] {
  const { text, x, width, gaps = [] } = words
  const behind = gaps.flatMap((gap) => (gap.at > at ? [{ ...gap, at: gap.at - at - 1 }] : []))
  return [
    { ...words, text: text.slice(0, at), width: from - x, gaps: gaps.filter((gap) => gap.at < at) },
    { ...words, text: text.slice(at + 1), x: to, width: x + width - to, gaps: behind },
  ]
}

export function boxOfWords({ x, y, width, size, angle = 0, down, up }: Words): Box {
  if (down !== undefined) return { left: x - size / 2, top: y, right: x + size / 2, bottom: y + down }
  if (up !== undefined) return { left: x - 0.8 * size, top: y - up, right: x + 0.2 * size, bottom: y }
  const [across, along] = [width * Math.cos(angle), width * Math.sin(angle)]
  return {
    left: Math.min(x, x + across),
    top: y - 0.8 * size + Math.min(0, along),
    right: Math.max(x, x + across),
    bottom: y + 0.1 * size + Math.max(0, along),
  }
}

import type { Cell } from './tables/cells'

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
  /** How far their line is turned clockwise, where it stands aslant. */
  readonly angle?: number
  /** Where blanks stand for gaps between texts that were drawn apart. */
  readonly gaps?: readonly number[]
  /** How far they reach down from `y`, where they are written from top to bottom along `x`. */
  readonly down?: number
  /** How far they reach up from `y`, where they are written from bottom to top on the left of `x`. */
  readonly up?: number
  /** The cell of a table that they stand in. */
  readonly cell?: Cell
}

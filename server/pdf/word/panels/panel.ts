import type { Box } from '../boxes'
import type { Stroke } from '../tables/drawn_lines'

export type Side = 'top' | 'bottom' | 'left' | 'right'

/** A ground with texts on it, as titles and hints have, a frame around them, or a bar beside them. */
export interface Panel extends Box {
  /** As "rrggbb". */
  readonly ground?: string
  readonly sides: ReadonlyMap<Side, Stroke>
  /** It has others beside it: only where these stand in columns of their own it is that of a paragraph. */
  readonly isBeside?: boolean
  /** Where its texts stand, and the heights of the first and of the last. */
  readonly texts: Box
  readonly size: number
  readonly lastSize: number
}

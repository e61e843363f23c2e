import type { Area } from '../measures'
import type { Box, Stroke } from '../tables/drawn_lines'

export type Side = 'top' | 'bottom' | 'left' | 'right'

/** A ground with texts on it, as titles and hints have, a frame around them, or a bar beside them. */
export interface Panel extends Box {
  /** As "rrggbb". */
  readonly ground?: string
  readonly sides: ReadonlyMap<Side, Stroke>
  /** Where its texts stand, and the height of the first. */
  readonly texts: Area
  readonly size: number
}

import type { Backdrop } from './backdrops/backdrop'
import type { Card } from './columns/cards'
import type { PlacedPicture } from './drawings/document_picture'
import type { PageFrame } from './drawings/page_frame'
import type { Remain } from './drawings/remains'
import type { DrawnRule } from './tables/drawn_lines'
import type { Table } from './tables/table'
import type { Words } from './words'

/** What pages have at one height above or below their texts, such as their numbers: Word repeats it by itself. */
export interface RunningText {
  readonly words: readonly Words[]
  readonly dividers: readonly DrawnRule[]
  readonly pictures: readonly PlacedPicture[]
  readonly remains: readonly Remain[]
}

export interface SeenPage {
  readonly width: number
  readonly height: number
  readonly words: readonly Words[]
  readonly pictures: readonly PlacedPicture[]
  readonly tables?: readonly Table[]
  /** Lines that part it, as those under headings do. */
  readonly dividers?: readonly DrawnRule[]
  /** What else is drawn. */
  readonly remains?: readonly Remain[]
  readonly frame?: PageFrame
  readonly backdrop?: Backdrop
  /** What Word repeats above and below the texts of its pages. */
  readonly header?: RunningText
  readonly footer?: RunningText
  /** As it is written there. */
  readonly number?: number
  /** Grounds and frames with texts of their own. */
  readonly cards?: readonly Card[]
  /** What was left out because it lies across the words, or under them. */
  readonly watermarks?: readonly Words[]
  /** Nothing could be read. */
  readonly isDamaged?: true
  /** Its texts lay unseen over the picture that they were recognised in, which is left out. */
  readonly isScan?: boolean
  /** Something is drawn on it that couldn't become a picture and is left out. */
  readonly hasDrawing?: boolean
}

import { FileChild, type IParagraphOptions, LineRuleType, type Table, TextRun } from 'docx'
import type { Box } from '../boxes'
import type { PlacedPicture } from '../drawings/document_picture'

/** What stands in a page's flow of texts, and the room that it takes there. */
export interface Piece {
  readonly top: number
  readonly height: number
  /** How much of it is empty at its end. */
  readonly spare?: number
  /** What the backdrop of the page shows behind it. */
  readonly ground?: string
  /** Its height once its lines are as wide as the page allows, where these stood in a column. */
  readonly flowing?: number
  readonly options: (tightness: number) => IParagraphOptions
  /** Lies behind its texts, or next to them. */
  readonly drawn?: readonly DrawnPicture[]
  /** Follows the paragraph. */
  readonly table?: (tightness: number) => Table
  /** A text that flows through columns follows the paragraph. */
  readonly running?: (tightness: number) => RunningColumns
}

export interface DrawnPicture extends PlacedPicture {
  readonly isBehind: boolean
}

/** Columns of a page, which Word has as a section. */
export class RunningColumns extends FileChild {
  constructor(
    readonly columns: readonly Pick<Box, 'left' | 'right'>[],
    readonly texts: readonly FileChild[],
    /** By lines. */
    readonly isParted = false,
  ) {
    super('w:sectPr')
  }
}

/** A paragraph that is hardly seen. */
export const narrow: IParagraphOptions = { spacing: { line: 20, lineRule: LineRuleType.EXACT } }

/** Text that isn't seen. LibreOffice drops what is empty before a section: a blank page, or the room above columns. */
export const unseen = () => new TextRun({ text: ' ', size: 2 })

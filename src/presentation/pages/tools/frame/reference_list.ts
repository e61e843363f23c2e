import type { ReactNode } from 'react'
import type { IconSource } from '@/presentation/widgets/basics/icon'

/** A table to look things up in: what its page says, what it finds, and what a row copies. */
export interface ReferenceList<Row> {
  readonly search: { readonly title: string; readonly subtitle?: string; readonly hint: string }
  readonly title: string
  readonly icon: IconSource
  /** Below the title, for so many rows. */
  readonly subtitle: (count: number) => string
  readonly nothingFound: string
  readonly columns: readonly Column<Row>[]
  readonly find: (query: string) => readonly Row[]
  readonly copy: (row: Row) => {
    readonly text: string
    /** What the buttons say that copy it, behind "复制 ". */
    readonly name: string
    readonly done: string
  }
  /** What the main button does: copy all rows shown, or once more the one copied last, or show all rows again. */
  readonly main: { readonly toCsv: (rows: readonly Row[]) => string } | { readonly choose: string } | 'clear'
}

export interface Column<Row> {
  /** Stands above the table. */
  readonly heading?: string
  /** One column has none: it takes what is left. */
  readonly width?: string
  readonly look?: 'strong' | 'code' | 'badge'
  readonly cell: (row: Row) => ReactNode
  /** Below the cell's text, smaller. */
  readonly note?: (row: Row) => string
}

// biome-ignore lint/suspicious/noExplicitAny: each list has rows of its own
export type AnyReferenceList = ReferenceList<any>

/** One entry of a family's lists. Its types follow from its rows. */
export function referenceList<Row>(list: ReferenceList<Row>): AnyReferenceList {
  return list
}

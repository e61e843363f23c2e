import { narrow } from '@/core/number_text'
import { trim } from '@/core/text'

export interface HttpStatusReference {
  readonly code: number
  readonly reason: string
  readonly description: string
}

export interface MimeReference {
  /** Without its dot. */
  readonly extension: string
  readonly type: string
  readonly description: string
}

export function searchHttpStatus(rows: readonly HttpStatusReference[], query: string): readonly HttpStatusReference[] {
  return searchRows(rows, query)
}

/** An extension is found with its dot and without. */
export function searchMime(rows: readonly MimeReference[], query: string): readonly MimeReference[] {
  return searchRows(rows, narrow(query).replace('.', ''))
}

/** The rows in which the words stand, in upper or lower case. */
export function searchRows<Row extends object>(rows: readonly Row[], query: string): readonly Row[] {
  const sought = trim(narrow(query)).toLowerCase()
  return rows.filter((row) => Object.values(row).join(' ').toLowerCase().includes(sought))
}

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
  return rowsWith(trim(query), rows)
}

/** An extension is found with its dot and without. */
export function searchMime(rows: readonly MimeReference[], query: string): readonly MimeReference[] {
  return rowsWith(trim(query).replace('.', ''), rows)
}

function rowsWith<Row extends object>(sought: string, rows: readonly Row[]): readonly Row[] {
  return rows.filter((row) => Object.values(row).join(' ').toLowerCase().includes(sought.toLowerCase()))
}

/** What a calculator has found out. */
export interface Outcome {
  /** The answer, shown large. */
  readonly headline: string
  readonly rows?: readonly (readonly [label: string, value: string])[]
  /** Every single step, folded away until somebody wants it. */
  readonly table?: OutcomeTable
  readonly notes?: readonly string[]
}

export interface OutcomeTable {
  /** Its name when it is saved. */
  readonly file: string
  readonly columns: readonly string[]
  readonly rows: readonly (readonly string[])[]
  /** It says the same as the headline, only better: it stands in its place. */
  readonly isAnswer?: boolean
}

/** As it is copied: the answer, a line for each row, then the notes. */
export function outcomeText({ headline, rows = [], notes = [] }: Outcome): string {
  return [headline, ...rows.map(([label, value]) => `${label}：${value}`), ...notes].join('\n')
}

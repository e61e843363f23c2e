import { CopyRow } from '@/presentation/widgets/results/copy_button'
import { GrowingList } from '@/presentation/widgets/results/growing_list'
import type { AnyReferenceList } from './reference_list'
import styles from './reference_table.module.css'

interface ReferenceTableProps {
  list: AnyReferenceList
  rows: readonly unknown[]
  /** The row copied last stays marked. */
  copied: unknown
  onCopy: (row: unknown) => Promise<boolean>
}

/** The rows of a reference list; a tap on one copies it. */
export function ReferenceTable({ list, rows, copied, onCopy }: ReferenceTableProps) {
  const { columns, copy } = list
  return (
    <div className={styles.table}>
      {columns.some(({ heading }) => heading) && (
        <div className={styles.headings} aria-hidden="true">
          {columns.map(({ heading, width }) => (
            <span key={heading} className={styles.cell} style={{ width }}>
              {heading}
            </span>
          ))}
        </div>
      )}
      <GrowingList items={rows} step={25}>
        {(row) => (
          <li data-copied={row === copied}>
            <CopyRow label={`复制 ${copy(row).name}`} onCopy={() => onCopy(row)}>
              {columns.map(({ width, look, cell, note }, at) => (
                // biome-ignore lint/suspicious/noArrayIndexKey: the columns of a list never change
                <span key={at} className={styles.cell} style={{ width }} data-look={look}>
                  {cell(row)}
                  {note && <small>{note(row)}</small>}
                </span>
              ))}
            </CopyRow>
          </li>
        )}
      </GrowingList>
    </div>
  )
}

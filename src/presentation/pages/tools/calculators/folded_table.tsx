import DownloadRounded from '@mui/icons-material/DownloadRounded'
import ExpandMoreRounded from '@mui/icons-material/ExpandMoreRounded'
import { useEffect, useRef } from 'react'
import { csvRow } from '@/core/csv'
import type { OutcomeTable } from '@/domain/services/calculators/outcome'
import type { ResultFile } from '@/presentation/models/use_result_file'
import { bringIntoView } from '@/presentation/pages/tools/frame/use_result_in_view'
import { Button } from '@/presentation/widgets/basics/button'
import styles from './folded_table.module.css'

interface FoldedTableProps {
  table: OutcomeTable
  open: boolean
  onOpen: (open: boolean) => void
  file: ResultFile
}

/** All steps of a result: the page shows them on demand, and a file takes them along. */
export function FoldedTable({ table, open, onOpen, file }: FoldedTableProps) {
  const { columns, rows, isAnswer = false } = table
  const element = useRef<HTMLDivElement>(null)

  // Below the edge of the screen nobody would see that it has opened.
  useEffect(() => {
    if (open && element.current) bringIntoView(element.current)
  }, [open])

  const save = () => {
    const text = [columns, ...rows].map((row) => csvRow(row.map(withoutGroups))).join('\n')
    return file.save(text, table.file, 'text/csv;charset=utf-8')
  }

  return (
    <div ref={element} className={isAnswer ? styles.answer : styles.folded}>
      <div className={styles.actions}>
        {!isAnswer && (
          <Button
            variant="soft"
            aria-expanded={open}
            endIcon={<ExpandMoreRounded className={open ? styles.turned : undefined} />}
            onClick={() => onOpen(!open)}
          >
            查看明细
          </Button>
        )}
        <Button variant="soft" startIcon={<DownloadRounded />} onClick={save}>
          导出 CSV
        </Button>
      </div>
      {(open || isAnswer) && (
        <div className={styles.scroller}>
          <table className={styles.table}>
            <thead>
              <tr>
                {columns.map((column) => (
                  <th key={column}>{column}</th>
                ))}
              </tr>
            </thead>
            <tbody>
              {rows.map((row, at) => (
                // biome-ignore lint/suspicious/noArrayIndexKey: rows may be equal, and never change places
                <tr key={at}>
                  {row.map((cell, column) => (
                    <td key={columns[column]}>{cell}</td>
                  ))}
                </tr>
              ))}
            </tbody>
          </table>
        </div>
      )}
    </div>
  )
}

/** "1,234.50" is a number to people, to a spreadsheet it is a text. */
function withoutGroups(cell: string): string {
  return /^-?\d{1,3}(,\d{3})+(\.\d+)?$/.test(cell) ? cell.replaceAll(',', '') : cell
}

import ArrowForwardRounded from '@mui/icons-material/ArrowForwardRounded'
import { SoftPanel } from '@/presentation/widgets/panels/soft_panel'
import styles from './line_counts.module.css'

interface LineCountsProps {
  total: number
  kept: number
  removed: number
}

export function LineCounts({ total, kept, removed }: LineCountsProps) {
  return (
    <SoftPanel className={styles.row} color="var(--surface)" shadowed={false}>
      <LineCount label="原始行数" value={total} />
      <ArrowForwardRounded className={styles.arrow} />
      <LineCount label="保留行数" value={kept} />
      <LineCount label="移除行数" value={removed} />
    </SoftPanel>
  )
}

function LineCount({ label, value }: { label: string; value: number }) {
  return (
    <p className={styles.count}>
      <strong>{value}</strong>
      {label}
    </p>
  )
}

import type { CSSProperties } from 'react'
import { type LedgerTotals, money } from '@/domain/services/personal/ledger'
import { AutoFitText } from '@/presentation/widgets/basics/auto_fit_text'
import { SoftPanel } from '@/presentation/widgets/panels/soft_panel'
import { kindColors } from './ledger_colors'
import styles from './ledger_overview.module.css'

const metrics = [
  ['今日支出', 'todayExpense', kindColors.expense],
  ['今日收入', 'todayIncome', kindColors.income],
  ['本月支出', 'monthExpense', kindColors.expense],
  ['本月收入', 'monthIncome', kindColors.income],
] as const

export function LedgerOverview({ totals }: { totals: LedgerTotals }) {
  return (
    <SoftPanel className={styles.overview}>
      <p className={styles.balance}>
        总余额
        <AutoFitText text={`¥${money(totals.balance)}`} minFontSize={16} className={styles.amount} />
      </p>
      {metrics.map(([label, name, color]) => (
        <p key={name} style={{ '--kind': color } as CSSProperties}>
          {label}
          <AutoFitText text={`¥${money(totals[name])}`} minFontSize={11} className={styles.metric} />
        </p>
      ))}
    </SoftPanel>
  )
}

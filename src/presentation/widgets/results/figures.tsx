import { Icon, type IconSource } from '@/presentation/widgets/basics/icon'
import { SoftPanel } from '@/presentation/widgets/panels/soft_panel'
import styles from './figures.module.css'

export interface Figure {
  readonly label: string
  readonly value: string | number
  readonly icon?: IconSource
}

/** Numbers that say something about a text, a file or a date: two cards in a row. */
export function Figures({ figures }: { figures: readonly Figure[] }) {
  return (
    <div className={styles.figures}>
      {figures.map(({ label, value, icon }) => (
        <SoftPanel key={label} className={styles.figure}>
          {icon && <Icon icon={icon} size={24} />}
          <span>{label}</span>
          <strong>{value}</strong>
        </SoftPanel>
      ))}
    </div>
  )
}

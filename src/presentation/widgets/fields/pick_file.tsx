import { Icon, type IconSource } from '@/presentation/widgets/basics/icon'
import { PickButton } from './pick_button'
import styles from './pick_file.module.css'

interface PickFileProps {
  icon: IconSource
  label: string
  hint: string
  busy: boolean
  onPick: () => unknown
}

/** What a panel shows before it has its files or pages: a tap anywhere on it brings the first. */
export function PickFile({ icon, label, hint, busy, onPick }: PickFileProps) {
  return (
    <PickButton className={styles.pick} busy={busy} onPick={onPick}>
      <Icon icon={icon} size={42} />
      <span className={styles.label}>{label}</span>
      <span>{hint}</span>
    </PickButton>
  )
}

import InfoOutlined from '@mui/icons-material/InfoOutlined'
import WarningAmberRounded from '@mui/icons-material/WarningAmberRounded'
import { Icon } from '@/presentation/widgets/basics/icon'
import styles from './note_panel.module.css'
import { SoftPanel } from './soft_panel'

/** What one should know of a tool before relying on it. */
export function NotePanel({ text, warning = false }: { text: string; warning?: boolean }) {
  return (
    <SoftPanel className={styles.note} color="var(--surface)" shadowed={false}>
      <span className={warning ? styles.warning : undefined}>
        <Icon icon={warning ? WarningAmberRounded : InfoOutlined} size={20} />
      </span>
      <p>{text}</p>
    </SoftPanel>
  )
}

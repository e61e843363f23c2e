import InsertDriveFileRounded from '@mui/icons-material/InsertDriveFileRounded'
import { Icon } from '@/presentation/widgets/basics/icon'
import styles from './file_row.module.css'

/** A file that was chosen or made: its name, and below it what there is to say of it. */
export function FileRow({ name, facts }: { name: string; facts: readonly string[] }) {
  return (
    <div className={styles.row}>
      <Icon icon={InsertDriveFileRounded} size={32} />
      <div className={styles.texts}>
        <p className={styles.name}>{name}</p>
        <p className={styles.facts}>{facts.join(' · ')}</p>
      </div>
    </div>
  )
}

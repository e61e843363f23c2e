import InsertDriveFileRounded from '@mui/icons-material/InsertDriveFileRounded'
import { Icon, type IconSource } from '@/presentation/widgets/basics/icon'
import { Thumbnail } from '@/presentation/widgets/basics/thumbnail'
import styles from './file_row.module.css'

interface FileRowProps {
  name: string
  facts: readonly string[]
  /** Of a picture, in the place of the sign for files. */
  thumbnail?: ImageBitmap
  /** The same for what became of it, such as a failure. */
  icon?: IconSource
}

/** A file that was chosen or made: its name, and below it what there is to say of it. */
export function FileRow({ name, facts, thumbnail, icon = InsertDriveFileRounded }: FileRowProps) {
  return (
    <div className={styles.row}>
      {thumbnail ? <Thumbnail picture={thumbnail} className={styles.thumbnail} /> : <Icon icon={icon} size={32} />}
      <div className={styles.texts}>
        <p className={styles.name}>{name}</p>
        <p className={styles.facts}>{facts.join(' · ')}</p>
      </div>
    </div>
  )
}

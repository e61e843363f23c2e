import { byteSizeText } from '@/core/number_text'
import type { ListedPicture } from '@/presentation/models/use_picture_list'
import { Thumbnail } from '@/presentation/widgets/basics/thumbnail'
import styles from './picture_list.module.css'
import { SortableList } from './sortable_list'

interface PictureListProps {
  pictures: readonly ListedPicture[]
  onChange: (pictures: readonly ListedPicture[]) => void
  disabled?: boolean
}

/** Several pictures in the order in which they will be put together. */
export function PictureList({ pictures, onChange, disabled }: PictureListProps) {
  return (
    <SortableList items={pictures} nameOf={({ file }) => file.name} onChange={onChange} disabled={disabled}>
      {({ file, full, pickedBytes, thumbnail }, index) => (
        <div className={styles.row}>
          <Thumbnail picture={thumbnail} className={styles.thumbnail} />
          <div className={styles.texts}>
            <p className={styles.name}>
              {index + 1}. {file.name}
            </p>
            <p className={styles.facts}>
              {full.width} × {full.height} · {byteSizeText(pickedBytes)}
            </p>
          </div>
        </div>
      )}
    </SortableList>
  )
}

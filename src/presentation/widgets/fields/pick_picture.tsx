import { ImageUploadPlaceholder } from './image_upload_placeholder'
import styles from './pick_picture.module.css'

interface PickPictureProps {
  busy: boolean
  onPick: () => unknown
  label?: string
  hint?: string
}

/** What a page shows before there is a picture: a tap anywhere on it chooses one. */
export function PickPicture(props: PickPictureProps) {
  const { busy, onPick, label = '点击选择图片', hint = '支持常见图片格式 · 本地处理' } = props
  return (
    <button type="button" className={styles.pick} disabled={busy} onClick={onPick}>
      <ImageUploadPlaceholder label={label} hint={hint} />
    </button>
  )
}

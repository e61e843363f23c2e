import { MediaUploadPlaceholder } from '@/presentation/widgets/fields/media_upload_placeholder'
import styles from './pick_clip.module.css'

interface PickClipProps {
  busy: boolean
  onPick: () => unknown
  label?: string
}

/** What a page shows before there is a clip: a tap anywhere on it chooses one. */
export function PickClip({ busy, onPick, label }: PickClipProps) {
  return (
    <button type="button" className={styles.pick} disabled={busy} onClick={onPick}>
      <MediaUploadPlaceholder kind="video" label={label} />
    </button>
  )
}

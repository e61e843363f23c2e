import DownloadRounded from '@mui/icons-material/DownloadRounded'
import styles from './copy_button.module.css'

interface SaveButtonProps {
  /** What it saves, as in "导出私钥". */
  label: string
  /** Without it the button is disabled. */
  onSave?: () => unknown
}

/** Stands beside a `CopyButton`. */
export function SaveButton({ label, onSave }: SaveButtonProps) {
  return (
    <button
      type="button"
      className={styles.button}
      title={label}
      aria-label={label}
      disabled={!onSave}
      onClick={onSave}
    >
      <DownloadRounded style={{ fontSize: 20 }} />
    </button>
  )
}

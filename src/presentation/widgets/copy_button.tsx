import ContentCopyRounded from '@mui/icons-material/ContentCopyRounded'
import styles from './copy_button.module.css'

interface CopyButtonProps {
  /** What it copies, as in "复制结果". */
  label: string
  /** Without it the button is disabled. */
  onCopy?: () => unknown
}

/** The copy icon at the end of a heading or a row, which stays as high as without it. */
export function CopyButton({ label, onCopy }: CopyButtonProps) {
  return (
    <button
      type="button"
      className={styles.button}
      title={label}
      aria-label={label}
      disabled={!onCopy}
      onClick={() => onCopy?.()}
    >
      <ContentCopyRounded style={{ fontSize: 20 }} />
    </button>
  )
}

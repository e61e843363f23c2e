import CheckRounded from '@mui/icons-material/CheckRounded'
import ContentCopyRounded from '@mui/icons-material/ContentCopyRounded'
import { useEffect, useState } from 'react'
import styles from './copy_button.module.css'

interface CopyButtonProps {
  /** What it copies, as in "复制结果". */
  label: string
  /** Tells whether it copied, which the button then confirms. Without it the button is disabled. */
  onCopy?: () => Promise<boolean>
}

/** The copy icon at the end of a heading or a row, which stays as high as without it. */
export function CopyButton({ label, onCopy }: CopyButtonProps) {
  const [copied, setCopied] = useState(false)
  useEffect(() => {
    if (!copied) return
    const end = setTimeout(() => setCopied(false), 1500)
    return () => clearTimeout(end)
  }, [copied])
  const Icon = copied ? CheckRounded : ContentCopyRounded

  return (
    <button
      type="button"
      className={styles.button}
      title={label}
      aria-label={label}
      disabled={!onCopy}
      onClick={async () => setCopied((await onCopy?.()) ?? false)}
    >
      <Icon style={{ fontSize: 20 }} />
    </button>
  )
}

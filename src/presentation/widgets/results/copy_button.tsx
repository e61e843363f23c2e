import CheckRounded from '@mui/icons-material/CheckRounded'
import ContentCopyRounded from '@mui/icons-material/ContentCopyRounded'
import { type ReactNode, useEffect, useState } from 'react'
import styles from './copy_button.module.css'

interface CopyButtonProps {
  /** What it copies, as in "复制结果". */
  label: string
  /** Tells whether it copied, which the button then confirms. Without it the button is disabled. */
  onCopy?: () => Promise<boolean>
}

/** The copy icon at the end of a heading or a row, which stays as high as without it. */
export function CopyButton({ label, onCopy }: CopyButtonProps) {
  const { Mark, copy } = useCopying(onCopy)
  return (
    <button type="button" className={styles.button} title={label} aria-label={label} disabled={!onCopy} onClick={copy}>
      <Mark style={{ fontSize: 20 }} />
    </button>
  )
}

/** A whole row that copies what it shows. The icon at its end is a mark only. */
export function CopyRow({ label, onCopy, children }: Required<CopyButtonProps> & { children: ReactNode }) {
  const { Mark, copy } = useCopying(onCopy)
  return (
    <button type="button" className={styles.row} title={label} onClick={copy}>
      {children}
      <Mark className={styles.mark} style={{ fontSize: 18 }} />
    </button>
  )
}

/** For a moment after copying the icon is a check mark. */
function useCopying(onCopy: CopyButtonProps['onCopy']) {
  const [copied, setCopied] = useState(false)
  useEffect(() => {
    if (!copied) return
    const end = setTimeout(() => setCopied(false), 1500)
    return () => clearTimeout(end)
  }, [copied])
  return {
    Mark: copied ? CheckRounded : ContentCopyRounded,
    copy: async () => setCopied((await onCopy?.()) ?? false),
  }
}

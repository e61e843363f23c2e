import type { ReactNode } from 'react'
import { CopyButton } from './copy_button'
import styles from './found_item.module.css'

interface FoundItemProps {
  text: string
  monospace?: boolean
  /** Before the text: its number or an icon. */
  leading?: ReactNode
  /** Below the text, of which then only two lines are shown. */
  note?: string
  copyLabel: string
  onCopy: (text: string) => Promise<boolean>
}

/** One row of a `FoundItemsPanel` with the button that copies it. */
export function FoundItem({ text, monospace = false, leading, note, copyLabel, onCopy }: FoundItemProps) {
  return (
    <li className={styles.item}>
      {leading && <span className={styles.leading}>{leading}</span>}
      <span className={monospace ? `${styles.text} ${styles.monospace}` : styles.text}>
        {note ? <span className={styles.short}>{text}</span> : text}
        {note && <small className={styles.note}>{note}</small>}
      </span>
      <CopyButton label={copyLabel} onCopy={() => onCopy(text)} />
    </li>
  )
}

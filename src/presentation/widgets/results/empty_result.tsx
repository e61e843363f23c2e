import type { ReactNode } from 'react'
import { Spinner } from '@/presentation/widgets/basics/spinner'
import styles from './empty_result.module.css'

interface EmptyResultProps {
  text?: string
  /** Above the text. */
  icon?: ReactNode
  /** While the result is on its way, it says so instead. */
  busy?: boolean
  busyText?: string
}

/** Stands where results will be, or says that there are none. */
export function EmptyResult({ text, icon, busy = false, busyText = '正在加载…' }: EmptyResultProps) {
  const shown = busy ? <Spinner size={32} /> : icon
  return (
    <p className={styles.empty}>
      {shown && <span className={styles.icon}>{shown}</span>}
      {busy ? busyText : text}
    </p>
  )
}

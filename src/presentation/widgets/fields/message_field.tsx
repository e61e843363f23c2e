import type { ComponentPropsWithoutRef, CSSProperties } from 'react'
import styles from './message_field.module.css'
import { rowsOf } from './rows_of'

interface MessageFieldProps
  extends Omit<ComponentPropsWithoutRef<'textarea'>, 'value' | 'onChange' | 'className' | 'style' | 'rows'> {
  value: string
  onChange: (value: string) => void
  /** It grows with its text between these, and then scrolls. */
  minLines: number
  maxLines: number
}

/** A few lines to somebody. Everything else that a textarea knows can be given too. */
export function MessageField({ value, onChange, minLines, maxLines, ...field }: MessageFieldProps) {
  return (
    <textarea
      {...field}
      className={styles.field}
      style={{ '--min-lines': minLines, '--max-lines': maxLines } as CSSProperties}
      rows={rowsOf(value, minLines, maxLines)}
      value={value}
      onChange={(event) => onChange(event.target.value)}
    />
  )
}

import type { ComponentPropsWithoutRef, ReactNode } from 'react'
import styles from './tool_field.module.css'

interface ToolFieldProps extends Omit<ComponentPropsWithoutRef<'input'>, 'value' | 'onChange' | 'className' | 'style'> {
  label: string
  value: string
  onChange: (value: string) => void
  /** Beside the text: a unit, or a button. */
  trailing?: ReactNode
}

/** A short text on one line, under its label. Everything else that an input knows can be given too. */
export function ToolField({ label, value, onChange, trailing, ...input }: ToolFieldProps) {
  return (
    <label className={styles.field}>
      <input
        type="text"
        autoComplete="off"
        placeholder=" "
        {...input}
        className={styles.input}
        value={value}
        onChange={(event) => onChange(event.target.value)}
      />
      <span className={styles.label}>{label}</span>
      {trailing && <span className={styles.trailing}>{trailing}</span>}
    </label>
  )
}

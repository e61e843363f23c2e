import type { ComponentPropsWithoutRef, ReactNode } from 'react'
import styles from './tool_field.module.css'

interface ToolFieldProps extends Omit<ComponentPropsWithoutRef<'input'>, 'value' | 'onChange' | 'className' | 'style'> {
  label: string
  /** For a field whose panel already bears its name. Screen readers still name it. */
  hideLabel?: boolean
  monospace?: boolean
  value: string
  onChange: (value: string) => void
  /** Beside the text: a unit, or a button. */
  trailing?: ReactNode
}

/** A short text on one line, under its label. Everything else that an input knows can be given too. */
export function ToolField(props: ToolFieldProps) {
  const { label, hideLabel = false, monospace = false, value, onChange, trailing, ...input } = props
  const look = [styles.input, hideLabel && styles.unlabelled, monospace && styles.monospace]
  return (
    <label className={styles.field}>
      <input
        type="text"
        autoComplete="off"
        placeholder=" "
        aria-label={hideLabel ? label : undefined}
        {...input}
        className={look.filter(Boolean).join(' ')}
        value={value}
        onChange={(event) => onChange(event.target.value)}
      />
      {!hideLabel && <span className={styles.label}>{label}</span>}
      {trailing && <span className={styles.trailing}>{trailing}</span>}
    </label>
  )
}

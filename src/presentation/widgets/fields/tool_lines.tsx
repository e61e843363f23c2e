import type { ReactNode, Ref } from 'react'
import { selectAll } from './tool_field'
import fieldStyles from './tool_field.module.css'
import styles from './tool_lines.module.css'

interface ToolLinesProps {
  label: string
  hint?: string
  inputMode?: 'url'
  value: string
  onChange: (value: string) => void
  /** The example that stands there at first. The tap that begins editing selects it. */
  sample?: string
  /** Buttons at the end of the field. */
  trailing?: ReactNode
  ref?: Ref<HTMLTextAreaElement>
}

/** Some lines of text among a tool's settings, such as a list of names. It grows with them. */
export function ToolLines({ label, hint = ' ', inputMode, value, onChange, sample, trailing, ref }: ToolLinesProps) {
  return (
    <label className={fieldStyles.field}>
      <textarea
        ref={ref}
        className={`${fieldStyles.input} ${styles.lines}`}
        autoComplete="off"
        spellCheck={false}
        inputMode={inputMode}
        placeholder={hint}
        rows={4}
        value={value}
        onChange={(event) => onChange(event.target.value)}
        onFocus={value === sample ? selectAll : undefined}
      />
      <span className={fieldStyles.label}>{label}</span>
      {trailing}
    </label>
  )
}

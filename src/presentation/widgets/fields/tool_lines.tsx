import type { KeyboardEvent, ReactNode, Ref } from 'react'
import { isEnter } from './enter_key'
import { rowsOf } from './rows_of'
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
  /** What the enter key does instead of beginning a new line. */
  onGo?: () => unknown
  /** Buttons at the end of the field. */
  trailing?: ReactNode
  ref?: Ref<HTMLTextAreaElement>
}

/** Some lines of text among a tool's settings, such as a list of names. It grows with them. */
export function ToolLines(props: ToolLinesProps) {
  const { label, hint = ' ', inputMode, value, onChange, sample, onGo, trailing, ref } = props
  const go = (event: KeyboardEvent<HTMLTextAreaElement>) => {
    if (!onGo || !isEnter(event)) return
    event.preventDefault()
    // What it brings would stand behind the on-screen keyboard.
    event.currentTarget.blur()
    onGo()
  }
  return (
    <label className={fieldStyles.field}>
      <textarea
        ref={ref}
        className={`${fieldStyles.input} ${styles.lines}`}
        autoComplete="off"
        spellCheck={false}
        inputMode={inputMode}
        enterKeyHint={onGo && 'go'}
        placeholder={hint}
        rows={rowsOf(value, 4, 10)}
        value={value}
        onChange={(event) => onChange(event.target.value)}
        onKeyDown={go}
        onFocus={value === sample ? selectAll : undefined}
      />
      <span className={fieldStyles.label}>{label}</span>
      {trailing}
    </label>
  )
}

import styles from './color_field.module.css'
import { ToolField } from './tool_field'

interface ColorFieldProps {
  label: string
  /** "#1A2B3C", or what the user has typed of it. */
  value: string
  onChange: (value: string) => void
}

/** A colour, typed or chosen from the browser's own picker. */
export function ColorField({ label, value, onChange }: ColorFieldProps) {
  const picker = (
    <input
      type="color"
      className={styles.swatch}
      aria-label={`选择${label}`}
      value={/^#[\da-f]{6}$/i.test(value) ? value : '#000000'}
      onChange={(event) => onChange(event.target.value.toUpperCase())}
    />
  )
  return <ToolField label={label} monospace value={value} onChange={onChange} maxLength={9} trailing={picker} />
}

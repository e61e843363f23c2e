import * as ColorTools from '@/core/color_tools'
import styles from './color_field.module.css'
import { ToolField } from './tool_field'

interface ColorFieldProps {
  label: string
  /** "#1A2B3C", or what the user has typed of it. */
  value: string
  onChange: (value: string) => void
  /** "go" where the keyboard runs the main action. */
  enterKeyHint?: 'go'
}

/** A colour, typed or chosen from the browser's own picker. */
export function ColorField({ label, value, onChange, enterKeyHint }: ColorFieldProps) {
  const color = ColorTools.readableHex(value, '')
  const picker = (
    <input
      type="color"
      className={styles.swatch}
      aria-label={`选择${label}`}
      data-empty={color === ''}
      value={color || '#000000'}
      onChange={(event) => onChange(event.target.value.toUpperCase())}
    />
  )
  return (
    <ToolField
      label={label}
      monospace
      autoCapitalize="characters"
      enterKeyHint={enterKeyHint}
      value={value}
      onChange={onChange}
      trailing={picker}
    />
  )
}

import { ToggleSwitch } from './toggle_switch'
import styles from './tool_option_switch.module.css'

interface ToolOptionSwitchProps {
  title: string
  subtitle?: string
  value: boolean
  /** Without it the switch can't be changed. */
  onChange?: (value: boolean) => void
}

/** A row with a switch, flush inside its panel. */
export function ToolOptionSwitch({ title, subtitle, value, onChange }: ToolOptionSwitchProps) {
  return (
    <label className={styles.row}>
      <span className={styles.text}>
        <span className={styles.title}>{title}</span>
        {subtitle && <span className={styles.subtitle}>{subtitle}</span>}
      </span>
      <ToggleSwitch value={value} onChange={onChange} />
    </label>
  )
}

import styles from './toggle_switch.module.css'

interface ToggleSwitchProps {
  value: boolean
  /** Without it the switch can't be changed. */
  onChange?: (value: boolean) => void
}

/** The switch alone. It stands in a label, which names it and makes its whole row react. */
export function ToggleSwitch({ value, onChange }: ToggleSwitchProps) {
  return (
    <input
      type="checkbox"
      role="switch"
      className={styles.switch}
      checked={value}
      aria-checked={value}
      disabled={!onChange}
      onChange={(event) => onChange?.(event.target.checked)}
    />
  )
}

import type { Options } from '@/presentation/models/form'
import styles from './segmented_choice.module.css'

interface SeveralChoiceProps {
  /** Named for screen readers. */
  label: string
  options: Options
  value: readonly string[]
  onChange: (value: readonly string[]) => void
}

/** Chips of which any number can be chosen. They keep the order of the options. */
export function SeveralChoice({ label, options, value, onChange }: SeveralChoiceProps) {
  const toggle = (option: string) =>
    onChange(Object.keys(options).filter((other) => value.includes(other) !== (other === option)))
  return (
    <fieldset aria-label={label} className={styles.chips}>
      {Object.entries(options).map(([option, text]) => (
        <label key={option} className={styles.segment} data-chosen={value.includes(option)}>
          <input type="checkbox" checked={value.includes(option)} onChange={() => toggle(option)} />
          {text}
        </label>
      ))}
    </fieldset>
  )
}

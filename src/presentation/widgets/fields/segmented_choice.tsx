import { type ReactNode, useId } from 'react'
import styles from './segmented_choice.module.css'

interface SegmentedChoiceProps<Value extends string> {
  /** Named for screen readers. */
  label: string
  /** The text of each segment by its value, in the order shown. An icon may stand before it. */
  options: Readonly<Record<Value, ReactNode>>
  value: Value
  onChange: (value: Value) => void
  /** A tap on what is chosen already. */
  onRepeat?: () => void
  /** Chips on as many rows as they need, for choices that don't fit side by side. */
  chips?: boolean
  disabled?: boolean
}

/** A bar of equally wide choices, one of them chosen. */
export function SegmentedChoice<Value extends string>(props: SegmentedChoiceProps<Value>) {
  const { label, options, value, onChange, onRepeat, chips = false, disabled } = props
  const name = useId()
  return (
    <div role="radiogroup" aria-label={label} className={chips ? styles.chips : styles.segments}>
      {(Object.keys(options) as Value[]).map((option) => (
        <label key={option} className={styles.segment} data-chosen={option === value}>
          <input
            type="radio"
            name={name}
            checked={option === value}
            disabled={disabled}
            onChange={() => onChange(option)}
            onClick={option === value ? onRepeat : undefined}
          />
          {options[option]}
        </label>
      ))}
    </div>
  )
}

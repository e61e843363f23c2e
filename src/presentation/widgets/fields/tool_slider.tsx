import type { CSSProperties } from 'react'
import styles from './tool_slider.module.css'

interface ToolSliderProps {
  label: string
  value: number
  min: number
  max: number
  step?: number
  onChange: (value: number) => void
  /** The value as it is shown and read aloud, such as "80 字"; the number itself unless given. */
  valueText?: string
}

/** A number chosen by sliding, with its label and value above. */
export function ToolSlider({ label, value, min, max, step = 1, onChange, valueText = String(value) }: ToolSliderProps) {
  const filled = { '--filled-share': (value - min) / (max - min) } as CSSProperties
  return (
    <label className={styles.row}>
      <span className={styles.head}>
        {label}
        <output className={styles.value}>{valueText}</output>
      </span>
      <input
        type="range"
        className={styles.slider}
        style={filled}
        // The label around would name its output.
        aria-label={label}
        aria-valuetext={valueText}
        {...{ min, max, step, value }}
        onChange={(event) => onChange(event.target.valueAsNumber)}
      />
    </label>
  )
}

import type { CSSProperties } from 'react'
import styles from './slider.module.css'
import { useSliding } from './use_sliding'

export interface SliderProps {
  label: string
  value: number
  min: number
  max: number
  step?: number
  onChange: (value: number) => void
  /** The value as it is read aloud, such as "80 字"; the number itself unless given. */
  valueText?: string
}

export function Slider({ label, value, min, max, step = 1, onChange, valueText = String(value) }: SliderProps) {
  const sliding = useSliding(onChange)
  // A value from elsewhere may lie between two steps: it is shown where it is, and sliding goes on to a step.
  const steps = (value - min) / step
  const isBetween = Math.abs(steps - Math.round(steps)) > 1e-6
  const atStep = (next: number) => Number((min + Math.round((next - min) / step) * step).toFixed(10))
  return (
    <input
      type="range"
      className={styles.slider}
      style={{ '--filled-share': (value - min) / (max - min || 1) } as CSSProperties}
      aria-label={label}
      aria-valuetext={valueText}
      {...{ min, max, value }}
      step={isBetween ? 'any' : step}
      onChange={({ target: { valueAsNumber } }) => sliding.set(isBetween ? atStep(valueAsNumber) : valueAsNumber)}
      {...sliding.handlers}
    />
  )
}

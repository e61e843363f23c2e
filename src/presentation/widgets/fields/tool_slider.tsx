import AddCircleOutlineRounded from '@mui/icons-material/AddCircleOutlineRounded'
import RemoveCircleOutlineRounded from '@mui/icons-material/RemoveCircleOutlineRounded'
import type { CSSProperties } from 'react'
import { Icon, type IconSource } from '@/presentation/widgets/basics/icon'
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
  /** What the buttons for one step less and one more are named after, such as "数量". Without it there are none. */
  counted?: string
}

/** A number chosen by sliding, with its label and value above. */
export function ToolSlider(props: ToolSliderProps) {
  const { label, value, min, max, step = 1, onChange, valueText = String(value), counted } = props
  // A value from elsewhere may lie between two steps: it is shown where it is, and sliding goes on to a step.
  const steps = (value - min) / step
  const isBetween = Math.abs(steps - Math.round(steps)) > 1e-6
  const atStep = (next: number) => Number((min + Math.round((next - min) / step) * step).toFixed(10))
  const filled = { '--filled-share': (value - min) / (max - min || 1) } as CSSProperties
  const stepButton = (name: string, icon: IconSource, next: number) =>
    counted && (
      <button
        type="button"
        className={styles.step}
        aria-label={name + counted}
        disabled={next < min || next > max}
        onClick={() => onChange(next)}
      >
        <Icon icon={icon} size={24} />
      </button>
    )
  return (
    <div>
      <div className={styles.head}>
        <span className={styles.label}>{label}</span>
        {stepButton('减少', RemoveCircleOutlineRounded, value - step)}
        <output className={styles.value}>{valueText}</output>
        {stepButton('增加', AddCircleOutlineRounded, value + step)}
      </div>
      <input
        type="range"
        className={styles.slider}
        style={filled}
        aria-label={label}
        aria-valuetext={valueText}
        {...{ min, max, value }}
        step={isBetween ? 'any' : step}
        onChange={({ target: { valueAsNumber } }) => onChange(isBetween ? atStep(valueAsNumber) : valueAsNumber)}
      />
    </div>
  )
}

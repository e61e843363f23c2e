import AddCircleOutlineRounded from '@mui/icons-material/AddCircleOutlineRounded'
import RemoveCircleOutlineRounded from '@mui/icons-material/RemoveCircleOutlineRounded'
import { type DurationParts, fromParts, partsOf } from '@/domain/services/dates/countdown_tools'
import { IconButton } from '@/presentation/widgets/basics/button'
import styles from './duration_steppers.module.css'

interface DurationSteppersProps {
  duration: number
  disabled: boolean
  onChange: (duration: number) => void
}

const parts: readonly (readonly [name: keyof DurationParts, label: string, max: number])[] = [
  ['hours', '小时', 99],
  ['minutes', '分钟', 59],
  ['seconds', '秒', 59],
]

/** Hours, minutes and seconds, side by side. */
export function DurationSteppers({ duration, disabled, onChange }: DurationSteppersProps) {
  const shown = partsOf(duration)
  return (
    <div className={styles.steppers}>
      {parts.map(([name, label, max]) => (
        <TimeStepper
          key={name}
          label={label}
          value={shown[name]}
          max={max}
          disabled={disabled}
          onChange={(value) => onChange(fromParts({ ...shown, [name]: value }))}
        />
      ))}
    </div>
  )
}

interface TimeStepperProps {
  label: string
  value: number
  max: number
  disabled: boolean
  onChange: (value: number) => void
}

/** One up, one down, or any other by a tap on the number: phones open their own wheel. */
function TimeStepper({ label, value, max, disabled, onChange }: TimeStepperProps) {
  const button = (text: string, step: 1 | -1, Mark: typeof AddCircleOutlineRounded) => (
    <IconButton
      aria-label={`${text}${label}`}
      title={`${text}${label}`}
      disabled={disabled || value === (step > 0 ? max : 0)}
      onClick={() => onChange(value + step)}
    >
      <Mark />
    </IconButton>
  )
  return (
    <div className={styles.stepper}>
      {button('增加', 1, AddCircleOutlineRounded)}
      <select
        aria-label={label}
        value={value}
        disabled={disabled}
        onChange={({ target }) => onChange(Number(target.value))}
      >
        {Array.from({ length: max + 1 }, (_, number) => (
          <option key={String(number)} value={number}>
            {String(number).padStart(2, '0')}
          </option>
        ))}
      </select>
      <span aria-hidden="true">{label}</span>
      {button('减少', -1, RemoveCircleOutlineRounded)}
    </div>
  )
}

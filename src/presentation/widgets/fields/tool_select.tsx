import ExpandMoreRounded from '@mui/icons-material/ExpandMoreRounded'
import { Icon } from '@/presentation/widgets/basics/icon'
import fieldStyles from './tool_field.module.css'
import styles from './tool_select.module.css'

interface ToolSelectProps<Value extends string> {
  label: string
  /** For a list that explains itself beside another field. Screen readers still name it. */
  hideLabel?: boolean
  /** The text of each choice by its value, in the order shown. */
  options: Readonly<Record<Value, string>>
  value: Value
  onChange: (value: Value) => void
  disabled?: boolean
}

/** One choice of a list that is too long for segments. Phones open their own picker. */
export function ToolSelect<Value extends string>(props: ToolSelectProps<Value>) {
  const { label, hideLabel = false, options, value, onChange, disabled } = props
  return (
    <label className={fieldStyles.field}>
      <select
        className={`${fieldStyles.input} ${styles.select} ${hideLabel ? fieldStyles.unlabelled : ''}`}
        aria-label={label}
        value={value}
        disabled={disabled}
        onChange={(event) => onChange(event.target.value as Value)}
      >
        {(Object.keys(options) as Value[]).map((option) => (
          <option key={option} value={option}>
            {options[option]}
          </option>
        ))}
      </select>
      {!hideLabel && <span className={fieldStyles.label}>{label}</span>}
      <span className={styles.arrow}>
        <Icon icon={ExpandMoreRounded} size={22} />
      </span>
    </label>
  )
}

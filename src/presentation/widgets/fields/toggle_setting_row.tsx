import * as AppHaptics from '@/platform/app_haptics'
import { Icon, type IconSource } from '@/presentation/widgets/basics/icon'
import { Spinner } from '@/presentation/widgets/basics/spinner'
import { ToggleSwitch } from '@/presentation/widgets/fields/toggle_switch'
import styles from './toggle_setting_row.module.css'

interface ToggleSettingRowProps {
  icon: IconSource
  label: string
  description?: string
  value: boolean
  onChange: (value: boolean) => void
  /** Shows that the change is on its way, in place of the switch. */
  saving?: boolean
}

/** A setting that is on or off. It shows the value it is given: the caller changes that. */
export function ToggleSettingRow(props: ToggleSettingRowProps) {
  const { icon, label, description, value, onChange, saving = false } = props
  const change = (next: boolean) => {
    AppHaptics.select()
    onChange(next)
  }
  return (
    // biome-ignore lint/a11y/noLabelWithoutControl: the control is in a condition
    <label className={styles.row}>
      <Icon icon={icon} size={20} />
      <span className={styles.text}>
        <span className={styles.label}>{label}</span>
        {description && <span className={styles.description}>{description}</span>}
      </span>
      {saving ? <Spinner size={24} label="正在保存" /> : <ToggleSwitch value={value} onChange={change} />}
    </label>
  )
}

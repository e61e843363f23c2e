import * as AppHaptics from '@/platform/app_haptics'
import { Icon, type IconSource } from '@/presentation/widgets/basics/icon'
import { ToolIcon } from '@/presentation/widgets/tools/tool_icon'
import styles from './settings_row.module.css'

interface SettingsRowProps {
  icon: IconSource
  label: string
  onTap: () => void
}

export function SettingsRow({ icon, label, onTap }: SettingsRowProps) {
  const tap = () => {
    AppHaptics.tap()
    onTap()
  }
  return (
    <button type="button" className={styles.row} onClick={tap}>
      <Icon icon={icon} size={26} />
      <span className={styles.label}>{label}</span>
      <ToolIcon name="chevron_right_rounded" size={20} />
    </button>
  )
}

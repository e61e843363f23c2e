import { SoftIconBox } from '@/presentation/widgets/panels/soft_icon_box'
import { SoftPanel } from '@/presentation/widgets/panels/soft_panel'
import styles from './auth_benefits.module.css'

const benefits = [
  ['cloud_sync_rounded', '同步收藏'],
  ['tune_rounded', '同步设置'],
  ['devices_rounded', '多设备使用'],
] as const

/** What an account is good for. */
export function AuthBenefits() {
  return (
    <SoftPanel className={styles.benefits}>
      {benefits.map(([icon, label]) => (
        <div key={label}>
          <SoftIconBox icon={icon} size={38} />
          {label}
        </div>
      ))}
    </SoftPanel>
  )
}

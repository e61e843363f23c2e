import { AuthSessionController } from '@/application/auth_session_controller'
import { RecentToolsController } from '@/application/recent_tools_controller'
import { useNotifier } from '@/core/change_notifier'
import type { ToolIconName } from '@/domain/entities/tool_item'
import { SoftIconBox } from '@/presentation/widgets/panels/soft_icon_box'
import { SoftPanel } from '@/presentation/widgets/panels/soft_panel'
import styles from './profile_stats.module.css'

/** How much the signed-in user has used and marked. */
export function ProfileStats({ favoriteCount }: { favoriteCount: number }) {
  const { loggedIn } = useNotifier(AuthSessionController)
  const { entries } = useNotifier(RecentToolsController)
  return (
    <SoftPanel className={styles.stats}>
      <Stat icon="bar_chart_rounded" color="#ff6a2a" label="已使用" count={loggedIn ? entries.length : 0} unit="次" />
      <Stat icon="star_rounded" color="#ffb02e" label="收藏" count={loggedIn ? favoriteCount : 0} unit="个" />
    </SoftPanel>
  )
}

interface StatProps {
  icon: ToolIconName
  color: string
  label: string
  count: number
  unit: string
}

function Stat({ icon, color, label, count, unit }: StatProps) {
  return (
    <div className={styles.stat}>
      <SoftIconBox icon={icon} color={color} size={32} />
      <p>
        <span className={styles.label}>{label}</span>
        <strong className={styles.count}>{count}</strong>
        <span className={styles.unit}> {unit}</span>
      </p>
    </div>
  )
}

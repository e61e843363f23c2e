import { AppPreferencesController } from '@/application/app_preferences_controller'
import { useNotifier } from '@/core/change_notifier'
import { ToolIcon } from '@/presentation/widgets/tools/tool_icon'
import { AccountAvatar } from '../../account/account_avatar'
import { ShellTabs } from '../shell_tabs'
import styles from './home_header.module.css'

export function HomeHeader() {
  return (
    <header className={styles.header}>
      <img src="assets/images/logo_tessel.avif" alt="" width={50} height={50} />
      <div className={styles.names}>
        <div className={styles.firstLine}>
          <h1>
            <img src="assets/images/logo_text_tessel.avif" alt="Tessel" width={97} height={26} />
          </h1>
          <StreakPill />
        </div>
        <p className={styles.slogan}>Tessel 小工具，日常够用</p>
      </div>
      <button type="button" className={styles.avatar} aria-label="我的" onClick={() => ShellTabs.choose('profile')}>
        <AccountAvatar size={42} />
      </button>
    </header>
  )
}

/** For how many days in a row the app has been opened. */
function StreakPill() {
  const { streakDays } = useNotifier(AppPreferencesController)
  return (
    <span className={styles.streak}>
      <ToolIcon name="local_fire_department_rounded" size={12} />
      连续使用 {streakDays} 天
    </span>
  )
}

import { AuthSessionController } from '@/application/auth_session_controller'
import { useNotifier } from '@/core/change_notifier'
import { ports } from '@/core/ports'
import * as AppHaptics from '@/platform/app_haptics'
import { ToolIcon } from '@/presentation/widgets/tools/tool_icon'
import { AccountAvatar } from '../../account/account_avatar'
import styles from './profile_hero.module.css'

/** Who is signed in, or the way to sign in. */
export function ProfileHero() {
  const { loggedIn, displayName, userId } = useNotifier(AuthSessionController)

  const openAccount = () => {
    AppHaptics.tap()
    ports.openRoute(loggedIn ? '/profile/account' : '/auth/login')
  }

  return (
    <header className={styles.hero}>
      <img className={styles.illustration} src="assets/illustrations/profile_room_tools.avif" alt="" />
      <button
        type="button"
        className={styles.settings}
        aria-label="设置"
        onClick={() => ports.openRoute('/profile/settings')}
      >
        <ToolIcon name="settings_rounded" size={20} />
      </button>
      <button type="button" className={styles.user} data-signed-in={loggedIn || undefined} onClick={openAccount}>
        <span className={styles.avatar}>
          <AccountAvatar size={70} />
        </span>
        <span className={styles.text}>
          <strong className={styles.name}>{loggedIn ? displayName || 'Tessel用户' : '点击登录'}</strong>
          <span className={styles.pill}>
            {!loggedIn ? '登录同步收藏' : userId ? `用户 ID：${userId}` : '统一账号已登录'}
          </span>
        </span>
      </button>
    </header>
  )
}

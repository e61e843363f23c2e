import { AuthSessionController } from '@/application/auth_session_controller'
import { useNotifier } from '@/core/change_notifier'
import * as FeatureGate from '@/core/env/feature_gate'
import { ports } from '@/core/ports'
import type { ToolIconName } from '@/domain/entities/tool_item'
import { RowPanel } from '@/presentation/widgets/panels/row_panel'
import { SettingsRow } from './settings_row'
import { SettingsSection } from './settings_section'

interface Entry {
  readonly icon: ToolIconName
  readonly label: string
  route: string
  readonly isOffered?: () => boolean
}

const groups: Readonly<Record<string, readonly Entry[]>> = {
  账号与数据: [
    {
      icon: 'manage_accounts_rounded',
      label: '账号资料',
      route: '/profile/account',
      isOffered: () => AuthSessionController.loggedIn,
    },
    { icon: 'history_rounded', label: '使用记录', route: '/profile/usage' },
    { icon: 'star_outline_rounded', label: '我的收藏', route: '/profile/favorites' },
    {
      icon: 'chat_bubble_outline_rounded',
      label: '意见反馈',
      route: '/profile/feedback',
      isOffered: () => FeatureGate.moduleEnabled('feedback_center'),
    },
  ],
  偏好与支持: [
    { icon: 'tune_rounded', label: '通用设置', route: '/profile/settings' },
    { icon: 'palette_rounded', label: '主题外观', route: '/profile/theme' },
    {
      icon: 'update_rounded',
      label: '更新日志',
      route: '/profile/changelog',
    },
    { icon: 'info_outline_rounded', label: '关于我们', route: '/profile/about' },
  ],
}

/** The pages behind the profile tab. */
export function ProfileSettings() {
  useNotifier(AuthSessionController)
  return Object.entries(groups).map(([title, entries]) => {
    const offered = entries.filter(({ isOffered }) => isOffered?.() ?? true)
    return (
      <SettingsSection key={title} title={title}>
        <RowPanel>
          {offered.map(({ icon, label, route }) => (
            <SettingsRow key={label} icon={icon} label={label} onTap={() => ports.openRoute(route)} />
          ))}
        </RowPanel>
      </SettingsSection>
    )
  })
}

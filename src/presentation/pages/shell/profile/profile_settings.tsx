import { AuthSessionController } from '@/application/auth_session_controller'
import { HomeState } from '@/application/home_state'
import { useNotifier } from '@/core/change_notifier'
import * as FeatureGate from '@/core/env/feature_gate'
import { ports } from '@/core/ports'
import type { ToolIconName } from '@/domain/entities/tool_item'
import type { Navigator } from '@/presentation/routing/navigator'
import { useNavigator } from '@/presentation/routing/page_stack'
import { RowPanel } from '@/presentation/widgets/row_panel'
import {
  pushAboutPage,
  pushFavoritesPage,
  pushFeedbackCenter,
  pushSettingsPage,
  pushThemePage,
  pushUpdateLog,
  pushUsagePage,
} from '../shell_pages'
import { SettingsRow } from './settings_row'
import { SettingsSection } from './settings_section'

interface Entry {
  readonly icon: ToolIconName
  readonly label: string
  open(navigator: Navigator): void
  readonly isOffered?: () => boolean
}

const groups: Readonly<Record<string, readonly Entry[]>> = {
  账号与数据: [
    {
      icon: 'manage_accounts_rounded',
      label: '账号资料',
      open: () => ports.openRoute('/profile/account'),
      isOffered: () => AuthSessionController.loggedIn,
    },
    { icon: 'history_rounded', label: '使用记录', open: pushUsagePage },
    { icon: 'star_outline_rounded', label: '我的收藏', open: pushFavoritesPage },
    {
      icon: 'chat_bubble_outline_rounded',
      label: '意见反馈',
      open: pushFeedbackCenter,
      isOffered: () => FeatureGate.moduleEnabled('feedback_center'),
    },
  ],
  偏好与支持: [
    { icon: 'tune_rounded', label: '通用设置', open: pushSettingsPage },
    { icon: 'palette_rounded', label: '主题外观', open: pushThemePage },
    {
      icon: 'update_rounded',
      label: '更新日志',
      open: (navigator) => pushUpdateLog(navigator, HomeState.newestTools),
    },
    { icon: 'info_outline_rounded', label: '关于我们', open: pushAboutPage },
  ],
}

/** The pages behind the profile tab. */
export function ProfileSettings() {
  const navigator = useNavigator()
  useNotifier(AuthSessionController)
  return Object.entries(groups).map(([title, entries]) => {
    const offered = entries.filter(({ isOffered }) => isOffered?.() ?? true)
    return (
      <SettingsSection key={title} title={title}>
        <RowPanel>
          {offered.map(({ icon, label, open }) => (
            <SettingsRow key={label} icon={icon} label={label} onTap={() => open(navigator)} />
          ))}
        </RowPanel>
      </SettingsSection>
    )
  })
}

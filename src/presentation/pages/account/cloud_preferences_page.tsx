/*
 * Shows switches for what is synced and whether use is counted, for signed-in users. Status and
 * values come from `CloudSyncController`, and each switch sends just its own key back through
 * `save`. The page keeps no copy of the values; its one piece of state is the key being saved.
 */
import CloudSyncRounded from '@mui/icons-material/CloudSyncRounded'
import HistoryRounded from '@mui/icons-material/HistoryRounded'
import QueryStatsRounded from '@mui/icons-material/QueryStatsRounded'
import StarRounded from '@mui/icons-material/StarRounded'
import TuneRounded from '@mui/icons-material/TuneRounded'
import { useState } from 'react'
import { AuthSessionController } from '@/application/auth_session_controller'
import { CloudSyncController } from '@/application/cloud_sync_controller'
import { useNotifier } from '@/core/change_notifier'
import { failureText } from '@/core/errors'
import { type NoticeKind, ports } from '@/core/ports'
import { useIsShown } from '@/presentation/models/use_is_shown'
import type { IconSource } from '@/presentation/widgets/basics/icon'
import { ToggleSettingRow } from '@/presentation/widgets/fields/toggle_setting_row'
import { SubPageScaffold } from '@/presentation/widgets/pages/sub_page_scaffold'
import { SoftPanel } from '@/presentation/widgets/panels/soft_panel'
import { AccountSection } from './account_section'
import styles from './cloud_preferences_page.module.css'
import { SignedInOnly } from './signed_in_only'

interface Preference {
  readonly key: string
  readonly icon: IconSource
  readonly label: string
  readonly description: string
}

/**
 * Each property name is the heading of a section, and the order here is the order on the page. A
 * row's `key` is also the name under which its value is read and saved.
 */
const sections: Readonly<Record<string, readonly Preference[]>> = {
  同步内容: [
    { key: 'syncFavorites', icon: StarRounded, label: '收藏', description: '在登录设备之间同步收藏和取消收藏' },
    { key: 'syncRecentTools', icon: HistoryRounded, label: '使用记录', description: '同步最近使用与工具使用次数' },
    { key: 'syncSettings', icon: TuneRounded, label: '外观与设置', description: '保留主题和Tessel偏好设置' },
  ],
  隐私: [
    {
      key: 'analyticsEnabled',
      icon: QueryStatsRounded,
      label: '匿名使用统计',
      description: '仅上传功能事件，不上传输入内容、手机号或文件名',
    },
  ],
}

/** What the user's devices share, and whether use is counted. */
export const CloudPreferencesPage = () => (
  <SignedInOnly title="云同步与隐私">
    <CloudPreferences />
  </SignedInOnly>
)

function CloudPreferences() {
  const isShown = useIsShown()
  const { status, preferences } = useNotifier(CloudSyncController)
  // Holds one key at a time, so the latest switch touched is the one marked as saving.
  const [saving, setSaving] = useState<string>()

  // A save can finish after the user has left the page; its message is then dropped.
  const notice = (text: string, kind: NoticeKind) => isShown() && ports.showNotice(text, { kind })

  const save = async (key: string, value: boolean) => {
    setSaving(key)
    try {
      // The session may have ended since the page was opened. Throwing inside the `try` lets this
      // case share the error notice below.
      if (!AuthSessionController.loggedIn) throw new Error('请先登录后使用云服务')
      const sent = await CloudSyncController.updatePreferences({ [key]: value })
      if (!sent) notice('本地已保存，云同步稍后重试', 'info')
    } catch (error) {
      notice(`保存失败：${failureText(error)}`, 'error')
    }
    // Clears the mark only if it is still this save's own. If `syncSettings` is switched while
    // `syncFavorites` is on its way, the end of the first save leaves `syncSettings` marked.
    setSaving((latest) => (latest === key ? undefined : latest))
  }

  // Preferences count as on unless they are exactly `false`, so a key that has no value yet shows
  // as switched on.
  return (
    <SubPageScaffold title="云同步与隐私" centeredTitle>
      <SoftPanel className={styles.status}>
        <CloudSyncRounded />
        <div>
          <h2>{status}</h2>
          <p>登录后默认同步收藏、设置和使用记录；关闭统计不会影响核心同步。</p>
        </div>
      </SoftPanel>
      {Object.entries(sections).map(([title, rows]) => (
        <AccountSection key={title} title={title}>
          {rows.map(({ key, ...row }) => (
            <ToggleSettingRow
              key={key}
              {...row}
              value={preferences[key] !== false}
              saving={saving === key}
              onChange={(value) => save(key, value)}
            />
          ))}
        </AccountSection>
      ))}
    </SubPageScaffold>
  )
}

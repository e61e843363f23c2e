import CleaningServicesRounded from '@mui/icons-material/CleaningServicesRounded'
import HomeRounded from '@mui/icons-material/HomeRounded'
import SearchRounded from '@mui/icons-material/SearchRounded'
import { AppPreferencesController } from '@/application/app_preferences_controller'
import { CloudSyncController } from '@/application/cloud_sync_controller'
import { useNotifier } from '@/core/change_notifier'
import { Icon } from '@/presentation/widgets/basics/icon'
import { showTopNotice } from '@/presentation/widgets/dialogs/top_notice'
import { SegmentedChoice } from '@/presentation/widgets/fields/segmented_choice'
import { ToggleSettingRow } from '@/presentation/widgets/fields/toggle_setting_row'
import { SubPageScaffold } from '@/presentation/widgets/pages/sub_page_scaffold'
import { RowPanel } from '@/presentation/widgets/panels/row_panel'
import { SearchHistoryStore } from '../search/search_history_store'
import { type ShellTabName, shellTabs, shellTabTitles } from '../shell_tabs'
import styles from './general_settings_page.module.css'
import { SettingsRow } from './settings_row'
import { SettingsSection } from './settings_section'

/** How the app opens. Every change is stored at once. */
export function GeneralSettingsPage() {
  const { showHomeSearch, defaultTab } = useNotifier(AppPreferencesController)

  const clearSearches = () => {
    SearchHistoryStore.save([])
    showTopNotice('搜索缓存已清理')
  }

  return (
    <SubPageScaffold title="通用设置" centeredTitle>
      <div className={styles.sections}>
        <SettingsSection title="启动与首页">
          <RowPanel>
            <ToggleSettingRow
              icon={SearchRounded}
              label="首页显示搜索栏"
              value={showHomeSearch}
              onChange={changeHomeSearch}
            />
            <div className={styles.startTab}>
              <p className={styles.label}>
                <Icon icon={HomeRounded} size={20} />
                启动默认页面
              </p>
              <SegmentedChoice
                label="启动默认页面"
                options={shellTabTitles}
                value={shellTabs[defaultTab] ?? 'home'}
                onChange={changeStartTab}
              />
              <p className={styles.note}>从桌面正常打开时生效；外部链接仍会进入指定页面。</p>
            </div>
          </RowPanel>
        </SettingsSection>
        <SettingsSection title="存储">
          <RowPanel>
            <SettingsRow icon={CleaningServicesRounded} label="清理搜索缓存" onTap={clearSearches} />
          </RowPanel>
          <p className={styles.note}>不会删除收藏、使用记录、登录状态或云端数据。</p>
        </SettingsSection>
      </div>
    </SubPageScaffold>
  )
}

function changeHomeSearch(showHomeSearch: boolean): void {
  keep(AppPreferencesController.setShowHomeSearch(showHomeSearch), { showHomeSearch })
}

function changeStartTab(tab: ShellTabName): void {
  const defaultTab = shellTabs.indexOf(tab)
  keep(AppPreferencesController.setDefaultTab(defaultTab), { defaultTab })
}

/** What is stored here goes to the cloud as well. The user has nothing to do about a failure there. */
async function keep(stored: Promise<void>, preferences: Readonly<Record<string, unknown>>): Promise<void> {
  try {
    await stored
    await CloudSyncController.updatePreferences(preferences)
  } catch (error) {
    console.debug('[settings] ', error)
  }
}

import { setClkLogEnabled } from '@/analytics/clklog_bridge_io'
import { registerUmengPush, setUmengEnabled } from '@/analytics/umeng_bridge_io'
import { within } from '@/core/within'
import { whenOnline } from '@/platform/online'
import { AppPreferencesController } from './app_preferences_controller'
import { AppThemeController } from './app_theme_controller'
import { AuthSessionController } from './auth_session_controller'
import { applyCloudSettings } from './cloud_settings'
import { CloudSyncController } from './cloud_sync_controller'
import { FavoriteToolsController } from './favorite_tools_controller'
import { HomeState } from './home_state'
import { LegalConsentController } from './legal_consent_controller'
import { RecentToolsController } from './recent_tools_controller'
import { loadRemoteSwitches } from './remote_switches'
import { endLeftLogins } from './sign_in/left_logins'
import { ToolRatingController } from './tool_rating_controller'

const longestWait = 3000

/** What goes on behind the first page. A slow store or network delays only what needs it: all still arrives later. */
export async function startUp(): Promise<void> {
  CloudSyncController.addListener(applyCloudSettings)
  whenOnline(() => CloudSyncController.tick())
  // The cloud also refuses a login that was ended elsewhere; then the account service says so and the user is signed out.
  CloudSyncController.addListener(() => {
    if (CloudSyncController.status === '云同步连接失败') AuthSessionController.refreshProfile({ silent: true })
  })
  const switched = loadRemoteSwitches().then(
    () => HomeState.listTools(),
    (error) => console.debug('Remote switches skipped: ', error),
  )
  const restored = Promise.all([
    AppThemeController.load(),
    AuthSessionController.load(),
    AppPreferencesController.loadAndRecordLaunch(),
    LegalConsentController.load(),
  ])
  await within(longestWait, restored).catch((error) => console.debug('Startup state restore skipped: ', error))

  endLeftLogins()
  whenOnline(endLeftLogins)
  for (const marks of [FavoriteToolsController, RecentToolsController, ToolRatingController]) marks.load()
  await within(longestWait, switched).catch(() => {})

  await LegalConsentController.settled()
  await trackLaunchEvents()
}

async function trackLaunchEvents(): Promise<void> {
  const enabled = await CloudSyncController.analyticsEnabled()
  setClkLogEnabled(enabled)
  const started = setUmengEnabled(enabled)
  console.debug(`[umeng] init attempted, enabled=${enabled}, ok=${started}`)
  if (started) console.debug(`[umeng] push registered, token=${registerUmengPush() ? '已获取' : '无'}`)
  CloudSyncController.trackEvent('app_open')
  CloudSyncController.trackEvent('page_view', { page: 'home', route: '/' })
}

import { AppPreferencesController } from './application/app_preferences_controller'
import { CloudSyncController } from './application/cloud_sync_controller'
import { LegalConsentController } from './application/legal_consent_controller'
import { startUp } from './application/start_up'
import { fillPorts } from './core/ports'
import { workOffline } from './platform/offline'
import './presentation/design_system/global.css'
import { startTheme } from './presentation/design_system/start_theme'
import * as AnalyticsNavigatorObserver from './presentation/routing/analytics_navigator_observer'
import { bringPage, nameOpenPage, openRoute } from './presentation/routing/app_router'
import { closePagesOfOthers } from './presentation/routing/close_pages_of_others'
import { Navigator } from './presentation/routing/navigator'
import { keepStartPage, showApp } from './presentation/start_page'
import { TesselApp } from './presentation/tessel_app'
import { showToast } from './presentation/widgets/dialogs/app_toast'
import { watchVisibility } from './presentation/widgets/pages/app_visibility_gate'

const navigator = new Navigator()

fillPorts({
  openRoute: (name) => openRoute(navigator, name),
  showNotice: showToast,
  askForTap: async () => {
    const { confirm } = await import('./presentation/widgets/dialogs/confirm_dialog')
    return confirm(navigator, { title: '已准备好', text: '浏览器需要你再点一下，才能接着做。', yes: '继续' })
  },
})

nameOpenPage(navigator)
closePagesOfOthers(navigator)
showApp(<TesselApp navigator={navigator} />, Promise.all([startTheme(), bringPage(navigator.launchAddress)]))
keepStartPage()

LegalConsentController.settled().then(() => AnalyticsNavigatorObserver.observe(navigator))
startUp()
// A phone keeps the app for days without starting it anew: whoever comes back to it has opened it too, and sees what
// other devices have changed.
watchVisibility(() => {
  if (document.hidden) return
  AppPreferencesController.loadAndRecordLaunch()
  CloudSyncController.tick()
})
workOffline()

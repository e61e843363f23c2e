import { TesselShell } from './pages/shell/tessel_shell'
import { TopNoticeHost } from './pages/shell/top_notice'
import type { Navigator } from './routing/navigator'
import { PageStack } from './routing/page_stack'
import { ToastHost } from './widgets/app_toast'
import { AppVisibilityGate } from './widgets/app_visibility_gate'
import { KeyboardDismissOverlay } from './widgets/keyboard_dismiss_overlay'

export function TesselApp({ navigator }: { navigator: Navigator }) {
  return (
    <AppVisibilityGate>
      <KeyboardDismissOverlay>
        <PageStack navigator={navigator} home={<TesselShell />} />
      </KeyboardDismissOverlay>
      <TopNoticeHost />
      <ToastHost />
    </AppVisibilityGate>
  )
}

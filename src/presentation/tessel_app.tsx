import { LegalConsentController } from '@/application/legal_consent_controller'
import { useNotifier } from '@/core/change_notifier'
import { FeatureSwitches } from '@/core/env/build_settings'
import { TesselShell } from './pages/shell/tessel_shell'
import { LazyPage, PageCode } from './routing/lazy_page'
import type { Navigator } from './routing/navigator'
import { PageStack } from './routing/page_stack'
import { ToastHost } from './widgets/dialogs/app_toast'
import { TopNoticeHost } from './widgets/dialogs/top_notice'
import { AppVisibilityGate } from './widgets/pages/app_visibility_gate'
import { KeyboardDismissOverlay } from './widgets/pages/keyboard_dismiss_overlay'

const consentGate = new PageCode(
  '用户协议与隐私政策',
  async () => (await import('./pages/account/legal_consent_gate')).LegalConsentGate,
)

export function TesselApp({ navigator }: { navigator: Navigator }) {
  return (
    <AppVisibilityGate>
      <KeyboardDismissOverlay>
        <PageStack navigator={navigator} home={<ConsentEntryHome />} />
      </KeyboardDismissOverlay>
      <TopNoticeHost />
      <ToastHost />
    </AppVisibilityGate>
  )
}

/** The shell. Builds that ask for consent show nothing before it is given but the question. */
function ConsentEntryHome() {
  const { loaded, given } = useNotifier(LegalConsentController)
  if (given || !FeatureSwitches.legalConsent) return <TesselShell />
  return loaded && <LazyPage code={consentGate}>{(Gate) => <Gate />}</LazyPage>
}

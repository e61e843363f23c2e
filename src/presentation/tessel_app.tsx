import { TesselShell } from './pages/shell/tessel_shell'
import type { Navigator } from './routing/navigator'
import { PageStack } from './routing/page_stack'
import { ToastHost } from './widgets/app_toast'

export function TesselApp({ navigator }: { navigator: Navigator }) {
  return (
    <>
      <PageStack navigator={navigator} home={<TesselShell />} />
      <ToastHost />
    </>
  )
}

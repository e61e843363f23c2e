import { ToolListPage } from './pages/shell/tool_list_page'
import type { Navigator } from './routing/navigator'
import { PageStack } from './routing/page_stack'
import { ToastHost } from './widgets/app_toast'

export function TesselApp({ navigator }: { navigator: Navigator }) {
  return (
    <>
      <PageStack navigator={navigator} home={<ToolListPage />} />
      <ToastHost />
    </>
  )
}

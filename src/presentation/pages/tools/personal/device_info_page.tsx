import DevicesRounded from '@mui/icons-material/DevicesRounded'
import RefreshRounded from '@mui/icons-material/RefreshRounded'
import { useEffect, useEffectEvent } from 'react'
import { type DeviceFacts, inspect } from '@/platform/device_tool_service'
import { useToolTask } from '@/presentation/models/use_tool_task'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { ToolSectionPanel } from '@/presentation/widgets/panels/tool_section_panel'
import { FactList } from '@/presentation/widgets/results/fact_list'

/** What the device tells of itself, read as soon as the page opens. */
export function DeviceInfoPage({ tool }: ToolPageProps) {
  const task = useToolTask<DeviceFacts>()
  const load = () => task.run(inspect)
  const loadFirst = useEffectEvent(load)
  useEffect(() => {
    loadFirst()
  }, [])

  return (
    <ToolPageChrome
      tool={tool}
      task={task}
      primaryLabel={task.busy ? '读取中' : '重新检测'}
      primaryIcon={RefreshRounded}
      onPrimary={load}
    >
      <ToolSectionPanel title="设备信息" icon={DevicesRounded}>
        <FactList facts={task.result ?? []} />
      </ToolSectionPanel>
    </ToolPageChrome>
  )
}

import { RecentToolsController } from '@/application/recent_tools_controller'
import { ports } from '@/core/ports'
import type { ToolItem } from '@/domain/entities/tool_item'
import * as AppHaptics from '@/platform/app_haptics'

/** Opens a tool as the user's choice: it becomes the most recent one. */
export function openTool(tool: ToolItem): void {
  AppHaptics.tap()
  // The page doesn't wait for the list, nor does it fail with it.
  RecentToolsController.record(tool.id).catch((error) => console.debug('[recent] ', error))
  ports.openRoute(tool.route).catch(() => ports.showNotice('这个工具暂时打不开', { kind: 'error' }))
}

import type { ToolIconName } from '@/domain/entities/tool_item'
import { toolIcons } from '@/presentation/design_system/tool_icons'

/** An icon of the catalog in the colour of the text around it. Lists draw hundreds, so it is a bare shape. */
export function ToolIcon({ name, size = 24 }: { name: ToolIconName; size?: number }) {
  return (
    <svg width={size} height={size} viewBox="0 0 24 24" fill="currentColor" aria-hidden="true">
      <path d={toolIcons[name]} />
    </svg>
  )
}

import type { ToolItem } from '@/domain/entities/tool_item'
import { ToolListTile } from '@/presentation/widgets/tools/tool_list_tile'
import { openTool } from '../open_tool'
import styles from './tool_list.module.css'

/** Tools below each other; a tap opens one. */
export function ToolList({ tools }: { tools: readonly ToolItem[] }) {
  return (
    <ul className={styles.list}>
      {tools.map((tool) => (
        <li key={tool.id} className={styles.row}>
          <ToolListTile tool={tool} onTap={openTool} />
        </li>
      ))}
    </ul>
  )
}

import type { IconSource } from '@/presentation/widgets/basics/icon'
import styles from './help_panel.module.css'
import { ToolSectionPanel } from './tool_section_panel'

interface HelpPanelProps {
  title?: string
  icon?: IconSource
  lines: readonly string[]
}

/** What to know while using a tool, point by point. */
export function HelpPanel({ title = '使用说明', icon, lines }: HelpPanelProps) {
  return (
    <ToolSectionPanel title={title} icon={icon}>
      <ul className={styles.lines}>
        {lines.map((line) => (
          <li key={line}>{line}</li>
        ))}
      </ul>
    </ToolSectionPanel>
  )
}

import type { ComponentProps } from 'react'
import { ToolSectionPanel } from '@/presentation/widgets/panels/tool_section_panel'
import styles from './live_preview.module.css'

/** How the settings below look. */
export function LivePreview(props: ComponentProps<typeof ToolSectionPanel>) {
  return (
    <div className={styles.preview}>
      <ToolSectionPanel {...props} />
    </div>
  )
}

import type { ReactNode } from 'react'
import { Icon, type IconSource } from '@/presentation/widgets/basics/icon'
import { SoftPanel } from './soft_panel'
import styles from './tool_section_panel.module.css'

interface ToolSectionPanelProps {
  title: string
  icon?: IconSource
  subtitle?: string
  trailing?: ReactNode
  /** Stand below each other with one gap between them. */
  children: ReactNode
  'data-result'?: boolean
}

/** A titled part of a tool page. */
export function ToolSectionPanel({ title, icon, subtitle, trailing, children, ...marks }: ToolSectionPanelProps) {
  return (
    <SoftPanel className={styles.panel} {...marks}>
      <div className={styles.heading}>
        {icon && (
          <span className={styles.icon}>
            <Icon icon={icon} size={20} />
          </span>
        )}
        <h2 className={styles.title}>{title}</h2>
        {trailing}
      </div>
      {subtitle && <p className={styles.subtitle}>{subtitle}</p>}
      {children}
    </SoftPanel>
  )
}

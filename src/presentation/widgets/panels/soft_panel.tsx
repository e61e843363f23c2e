import type { CSSProperties, ReactNode } from 'react'
import styles from './soft_panel.module.css'

interface SoftPanelProps {
  children: ReactNode
  padding?: number | string
  color?: string
  borderColor?: string
  radius?: number
  bordered?: boolean
  shadowed?: boolean
  className?: string
  /** A tool's result stands here. */
  'data-result'?: boolean
}

/** The soft rounded card on which pages put their content. */
export function SoftPanel(props: SoftPanelProps) {
  const { children, padding, color, borderColor, radius, bordered = true, shadowed = true, className = '' } = props
  const style: CSSProperties = { padding, background: color, borderColor, borderRadius: radius }
  if (!bordered) style.borderWidth = 0
  if (!shadowed) style.boxShadow = 'none'
  return (
    <div className={`${styles.panel} ${className}`} style={style} data-result={props['data-result']}>
      {children}
    </div>
  )
}

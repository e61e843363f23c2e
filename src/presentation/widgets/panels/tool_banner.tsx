import type { CSSProperties, ReactNode } from 'react'
import { Icon, type IconSource } from '@/presentation/widgets/basics/icon'
import styles from './tool_banner.module.css'

interface ToolBannerProps {
  title: string
  icon?: IconSource
  /** The accent if none is given. It gets darker towards its end, and white letters stand on it. */
  color?: string
  /** Of the title and its icon. */
  titleColor?: string
  children?: ReactNode
}

/** What matters most on a page, in a colour of its own: what the tool is for, or the head of its answer. */
export function ToolBanner({ title, icon, color, titleColor, children }: ToolBannerProps) {
  return (
    <div className={styles.banner} style={{ '--tone': color } as CSSProperties}>
      <h2 className={styles.title} style={{ color: titleColor }}>
        {icon && <Icon icon={icon} size={24} />}
        {title}
      </h2>
      {children}
    </div>
  )
}

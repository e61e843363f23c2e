import type { CSSProperties } from 'react'
import { Icon, type IconSource } from '@/presentation/widgets/basics/icon'
import styles from './tool_banner.module.css'

interface ToolBannerProps {
  icon: IconSource
  title: string
  text: string
  color: string
}

/** Says in the tool's colour what it is for. */
export function ToolBanner({ icon, title, text, color }: ToolBannerProps) {
  return (
    <div className={styles.banner} style={{ '--tool': color } as CSSProperties}>
      <Icon icon={icon} size={40} />
      <div>
        <h2>{title}</h2>
        <p>{text}</p>
      </div>
    </div>
  )
}

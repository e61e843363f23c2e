import type { CSSProperties, ReactNode } from 'react'
import { Icon, type IconSource } from '@/presentation/widgets/basics/icon'
import styles from './banner.module.css'

interface BannerProps {
  title: string
  icon?: IconSource
  /** Dark enough for white letters. */
  color?: string
  /** Of the title and its icon. */
  titleColor?: string
  children?: ReactNode
}

/** The head of an answer in a colour of its own. */
export function Banner({ title, icon, color, titleColor, children }: BannerProps) {
  return (
    <div className={styles.banner} style={{ '--tone': color } as CSSProperties}>
      <h2 className={styles.title} style={{ color: titleColor }}>
        {icon && <Icon icon={icon} size={22} />}
        {title}
      </h2>
      {children}
    </div>
  )
}

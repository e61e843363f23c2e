import type { CSSProperties } from 'react'
import type { ToolIconName } from '@/domain/entities/tool_item'
import { ToolIcon } from '@/presentation/widgets/tool_icon'
import styles from './soft_icon_box.module.css'

/** An icon on a square tinted with its own colour. */
export function SoftIconBox({ icon, color, size }: { icon: ToolIconName; color: string; size: number }) {
  return (
    <span className={styles.box} style={{ '--tint': color, width: size, height: size } as CSSProperties}>
      <ToolIcon name={icon} size={Math.round(size * 0.58)} />
    </span>
  )
}

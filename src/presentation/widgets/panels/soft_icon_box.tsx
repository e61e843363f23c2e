import { Icon, type IconSource } from '@/presentation/widgets/basics/icon'
import styles from './soft_icon_box.module.css'

interface SoftIconBoxProps {
  icon: IconSource
  size: number
  /** The theme's accent when not given. */
  color?: string
}

/** An icon on a square tinted with its own colour. */
export function SoftIconBox({ icon, size, color }: SoftIconBoxProps) {
  const background = color && `color-mix(in srgb, ${color} 16%, transparent)`
  return (
    <span className={styles.box} style={{ width: size, height: size, color, background }}>
      <Icon icon={icon} size={Math.round(size * 0.58)} />
    </span>
  )
}

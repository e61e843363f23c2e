import type { CSSProperties } from 'react'
import * as AppHaptics from '@/platform/app_haptics'
import { Icon, type IconSource } from '@/presentation/widgets/basics/icon'
import { ToolIcon } from '@/presentation/widgets/tools/tool_icon'
import styles from './theme_cards.module.css'

interface CardProps {
  label: string
  selected: boolean
  onTap: () => void
}

export function ThemeModeCard({ icon, label, selected, onTap }: CardProps & { icon: IconSource }) {
  return (
    <button type="button" className={`${styles.card} ${styles.mode}`} aria-pressed={selected} onClick={chosen(onTap)}>
      <Icon icon={icon} size={26} />
      <span>{label}</span>
    </button>
  )
}

export function ColorChoiceCard({ color, label, selected, onTap }: CardProps & { color: string }) {
  return (
    <button type="button" className={`${styles.card} ${styles.color}`} aria-pressed={selected} onClick={chosen(onTap)}>
      <span className={styles.dot} style={{ '--dot': color } as CSSProperties}>
        {selected && <ToolIcon name="check_rounded" size={18} />}
      </span>
      <span>{label}</span>
    </button>
  )
}

function chosen(onTap: () => void): () => void {
  return () => {
    AppHaptics.select()
    onTap()
  }
}

import type { ToolIconName } from '@/domain/entities/tool_item'
import * as AppHaptics from '@/platform/app_haptics'
import { ToolIcon } from '@/presentation/widgets/tools/tool_icon'
import styles from './library_buttons.module.css'

interface CircleActionButtonProps {
  icon: ToolIconName
  label: string
  onTap: () => void
}

export function CircleActionButton({ icon, label, onTap }: CircleActionButtonProps) {
  const tap = () => {
    AppHaptics.tap()
    onTap()
  }
  return (
    <button type="button" className={styles.circle} aria-label={label} onClick={tap}>
      <ToolIcon name={icon} />
    </button>
  )
}

/** Switches between two columns of wide tiles and three of high ones. */
export function ViewModeButton({ wideTiles, onToggle }: { wideTiles: boolean; onToggle: () => void }) {
  const toggle = () => {
    AppHaptics.tap()
    onToggle()
  }
  return (
    <button type="button" className={styles.square} aria-label={wideTiles ? '改为三列' : '改为两列'} onClick={toggle}>
      <span key={String(wideTiles)} className={styles.swapped}>
        <ToolIcon name={wideTiles ? 'view_list_rounded' : 'grid_view_rounded'} size={22} />
      </span>
    </button>
  )
}

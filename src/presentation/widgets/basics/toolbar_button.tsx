import { Icon, type IconSource } from './icon'
import styles from './toolbar_button.module.css'

interface ToolbarButtonProps {
  label: string
  icon: IconSource
  onPress: (button: HTMLElement) => unknown
  disabled?: boolean
  opensMenu?: boolean
}

/** Pressing it leaves the focus and the selection in the text; with the Tab key it is reached as any other button. */
export function ToolbarButton({ label, icon, onPress, disabled, opensMenu }: ToolbarButtonProps) {
  return (
    <button
      type="button"
      className={styles.button}
      title={label}
      aria-label={label}
      aria-haspopup={opensMenu && 'menu'}
      // `disabled` would let the press through to the text's focus.
      aria-disabled={disabled}
      onMouseDown={(event) => event.preventDefault()}
      onClick={(event) => !disabled && onPress(event.currentTarget)}
    >
      <Icon icon={icon} size={22} />
    </button>
  )
}

import type { ComponentPropsWithoutRef } from 'react'
import { Icon, type IconSource } from '@/presentation/widgets/basics/icon'
import styles from './icon_field.module.css'

interface IconFieldProps
  extends Omit<ComponentPropsWithoutRef<'input'>, 'value' | 'onChange' | 'placeholder' | 'className' | 'style'> {
  icon: IconSource
  hint: string
  value: string
  onChange: (value: string) => void
  /** A button at the end of the line. */
  action?: { readonly label: string; readonly onTap: () => void }
}

/** A line of a form outside the tools, named by its icon and hint. `type="password"` hides it; everything else that an input knows can be given too. */
export function IconField({ icon, hint, value, onChange, action, ...input }: IconFieldProps) {
  return (
    <div className={styles.field}>
      <label className={styles.line}>
        <Icon icon={icon} size={22} />
        <input
          type="text"
          autoComplete="off"
          autoCapitalize="none"
          autoCorrect="off"
          spellCheck={false}
          aria-label={hint}
          {...input}
          className={styles.input}
          placeholder={hint}
          value={value}
          onChange={(event) => onChange(event.target.value)}
        />
      </label>
      {action && (
        <button type="button" className={styles.action} onClick={action.onTap}>
          {action.label}
        </button>
      )}
    </div>
  )
}

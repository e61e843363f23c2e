import type { ComponentPropsWithoutRef } from 'react'
import { Icon, type IconSource } from '@/presentation/widgets/icon'
import styles from './auth_field.module.css'

interface AuthFieldProps
  extends Omit<ComponentPropsWithoutRef<'input'>, 'value' | 'onChange' | 'placeholder' | 'className' | 'style'> {
  icon: IconSource
  hint: string
  value: string
  onChange: (value: string) => void
  /** A button at the end of the line. */
  action?: { readonly label: string; readonly onTap: () => void }
}

/** One line for an account's data. `type="password"` hides it; everything else that an input knows can be given too. */
export function AuthField({ icon, hint, value, onChange, action, ...input }: AuthFieldProps) {
  return (
    <div className={styles.field}>
      <label className={styles.line}>
        <Icon icon={icon} size={22} />
        <input
          type="text"
          autoComplete="off"
          autoCapitalize="none"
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

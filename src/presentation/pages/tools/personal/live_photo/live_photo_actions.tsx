import type { ReactNode } from 'react'
import * as AppHaptics from '@/platform/app_haptics'
import styles from './live_photo_actions.module.css'

export interface LiveActionSpec {
  readonly label: string
  readonly icon?: ReactNode
  readonly look?: 'primary' | 'moments' | 'quiet' | 'saved'
  /** Without it the button rests. */
  readonly onPressed?: () => unknown
}

export function LivePhotoActions({ actions, note }: { actions: readonly LiveActionSpec[]; note: string }) {
  return (
    <div className={styles.bar}>
      <div className={styles.actions}>
        {actions.map(({ label, icon, look = 'primary', onPressed }) => (
          <button
            type="button"
            key={label}
            className={`${styles.action} ${styles[look]}`}
            disabled={!onPressed}
            onClick={() => {
              AppHaptics.tap()
              onPressed?.()
            }}
          >
            {icon}
            <span>{label}</span>
          </button>
        ))}
      </div>
      <p>{note}</p>
    </div>
  )
}

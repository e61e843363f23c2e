import { type ReactNode, useSyncExternalStore } from 'react'
import styles from './app_visibility_gate.module.css'

/** Stops every animation of the app while nobody sees it. */
export function AppVisibilityGate({ children }: { children: ReactNode }) {
  const visible = useSyncExternalStore(
    watchVisibility,
    () => !document.hidden,
    () => true,
  )
  return <div className={visible ? styles.gate : `${styles.gate} ${styles.paused}`}>{children}</div>
}

export function watchVisibility(changed: () => void): () => void {
  document.addEventListener('visibilitychange', changed)
  return () => document.removeEventListener('visibilitychange', changed)
}

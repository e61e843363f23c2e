import type { ReactNode } from 'react'
import { Spinner } from '@/presentation/widgets/basics/spinner'
import styles from './quick_login.module.css'
import type { Agreement } from './use_agreement'
import type { SignIn } from './use_sign_in'

export interface QuickLoginProps {
  agreement: Agreement
  busy: boolean
  signIn: SignIn
}

interface QuickLoginButtonProps {
  label: string
  waiting: boolean
  onTap: () => void
  /** The round mark's colour; a mark without one brings its own. */
  color?: string
  children: ReactNode
}

export function QuickLoginButton({ label, waiting, onTap, color, children }: QuickLoginButtonProps) {
  return (
    <button type="button" className={styles.button} disabled={waiting} onClick={onTap}>
      <span className={styles.mark} style={{ background: color }}>
        {waiting ? <Spinner size={color ? 26 : 30} /> : children}
      </span>
      {label}
    </button>
  )
}

/** Stands below all buttons. */
export function QuickLoginHint({ children }: { children: ReactNode }) {
  return (
    <p className={styles.hint} role="status">
      {children}
    </p>
  )
}

import { ports } from '@/core/ports'
import styles from './auth_form.module.css'
import type { Agreement } from './use_agreement'

interface AuthAgreementRowProps {
  agreement: Agreement
  /** Nothing opens while a sign-in runs, whose success closes the top page. */
  busy: boolean
}

export function AuthAgreementRow({ agreement, busy }: AuthAgreementRowProps) {
  const { box, agreed, change, missed } = agreement
  return (
    <div className={styles.agreement} data-missed={missed || undefined}>
      <label>
        <input
          ref={box}
          type="checkbox"
          checked={agreed}
          aria-invalid={missed}
          onChange={(event) => change(event.target.checked)}
        />
        我已阅读并同意
      </label>
      <button type="button" disabled={busy} onClick={() => ports.openRoute('/legal/user-agreement')}>
        用户协议
      </button>
      和
      <button type="button" disabled={busy} onClick={() => ports.openRoute('/legal/privacy-policy')}>
        隐私政策
      </button>
      {missed && <p role="alert">请先阅读并同意用户协议与隐私政策</p>}
    </div>
  )
}

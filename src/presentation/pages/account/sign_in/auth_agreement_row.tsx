import { ports } from '@/core/ports'
import styles from './auth_form.module.css'

interface AuthAgreementRowProps {
  agreed: boolean
  setAgreed: (agreed: boolean) => void
  /** Nothing opens while a sign-in runs, whose success closes the top page. */
  busy: boolean
}

export function AuthAgreementRow({ agreed, setAgreed, busy }: AuthAgreementRowProps) {
  return (
    <div className={styles.agreement}>
      <label>
        <input name="agreed" type="checkbox" checked={agreed} onChange={(event) => setAgreed(event.target.checked)} />
        我已阅读并同意
      </label>
      <button type="button" disabled={busy} onClick={() => ports.openRoute('/legal/user-agreement')}>
        用户协议
      </button>
      和
      <button type="button" disabled={busy} onClick={() => ports.openRoute('/legal/privacy-policy')}>
        隐私政策
      </button>
    </div>
  )
}

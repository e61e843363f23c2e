import { openLegalDocument } from '@/presentation/pages/account/legal_document_page'
import { useNavigator } from '@/presentation/routing/page_stack'
import styles from './auth_form.module.css'

interface AuthAgreementRowProps {
  agreed: boolean
  setAgreed: (agreed: boolean) => void
  /** Nothing opens while a sign-in runs, whose success closes the top page. */
  busy: boolean
}

export function AuthAgreementRow({ agreed, setAgreed, busy }: AuthAgreementRowProps) {
  const navigator = useNavigator()
  return (
    <div className={styles.agreement}>
      <label>
        <input name="agreed" type="checkbox" checked={agreed} onChange={(event) => setAgreed(event.target.checked)} />
        我已阅读并同意
      </label>
      <button type="button" disabled={busy} onClick={() => openLegalDocument(navigator, 'user-agreement')}>
        用户协议
      </button>
      和
      <button type="button" disabled={busy} onClick={() => openLegalDocument(navigator, 'privacy-policy')}>
        隐私政策
      </button>
    </div>
  )
}

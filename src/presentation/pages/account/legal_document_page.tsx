/*
 * Shows one of two legal texts from the product's web site below a header whose button opens the
 * same text in the browser. Each exported page merely picks a key of `documents`, from which title
 * and address follow.
 */
import OpenInNewRounded from '@mui/icons-material/OpenInNewRounded'
import { ServiceOrigins } from '@/core/env/build_settings'
import { openExternalUrl } from '@/platform/external_url'
import { SubPageHeader } from '@/presentation/widgets/pages/sub_page_header'
import { ExternalWebSurface } from '@/presentation/widgets/surfaces/external_web_surface'
import styles from './legal_document_page.module.css'

const documents = {
  'user-agreement': { title: '用户协议', path: '/app/terms.html' },
  'privacy-policy': { title: '隐私政策', path: '/app/privacy.html' },
}

export const UserAgreementPage = () => <LegalDocumentPage document="user-agreement" />
export const PrivacyPolicyPage = () => <LegalDocumentPage document="privacy-policy" />

/** The user agreement or the privacy policy, as the product's web site shows it. */
function LegalDocumentPage({ document }: { document: keyof typeof documents }) {
  const { path, title } = documents[document]
  // The paths begin with a slash, so they resolve from the root of the site's origin.
  const url = new URL(path, ServiceOrigins.site).href
  // `window.` is needed because the prop `document` hides the global one. The value goes only to
  // the embedded surface; the browser gets the plain address.
  const scheme = window.document.documentElement.dataset.brightness
  return (
    <div className={styles.page}>
      <SubPageHeader
        title={`Tessel${title}`}
        centeredTitle
        action={{ icon: OpenInNewRounded, label: '在浏览器中打开', onTap: () => openExternalUrl(url) }}
      />
      <div className={styles.document}>
        <ExternalWebSurface url={`${url}?scheme=${scheme}`} themed title={`Tessel${title}`} />
      </div>
    </div>
  )
}

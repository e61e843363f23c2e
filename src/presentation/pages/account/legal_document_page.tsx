import OpenInNewRounded from '@mui/icons-material/OpenInNewRounded'
import { ServiceOrigins } from '@/core/env/build_settings'
import { openExternalUrl } from '@/platform/external_url'
import type { Navigator } from '@/presentation/routing/navigator'
import { SubPageHeader } from '@/presentation/widgets/pages/sub_page_header'
import { ExternalWebSurface } from '@/presentation/widgets/surfaces/external_web_surface'
import styles from './legal_document_page.module.css'

const documents = {
  'user-agreement': { title: '用户协议', path: '/app/terms.html' },
  'privacy-policy': { title: '隐私政策', path: '/app/privacy.html' },
}

export type LegalDocumentKey = keyof typeof documents

/** Shows the document until the user closes it. */
export async function openLegalDocument(navigator: Navigator, key: LegalDocumentKey): Promise<void> {
  await navigator.push(<LegalDocumentPage document={key} />)
}

/** The user agreement or the privacy policy, as the product's web site shows it. */
function LegalDocumentPage({ document }: { document: LegalDocumentKey }) {
  const { path, title } = documents[document]
  const url = new URL(path, ServiceOrigins.site).href
  return (
    <div className={styles.page}>
      <SubPageHeader
        title={`Tessel${title}`}
        centeredTitle
        action={{ icon: OpenInNewRounded, label: '在浏览器中打开', onTap: () => openExternalUrl(url) }}
      />
      <div className={styles.document}>
        <ExternalWebSurface url={url} title={`Tessel${title}`} />
      </div>
    </div>
  )
}

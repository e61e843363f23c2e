import RefreshRounded from '@mui/icons-material/RefreshRounded'
import WifiOffRounded from '@mui/icons-material/WifiOffRounded'
import { useEffect, useState } from 'react'
import { parseExternalUrl } from '@/platform/external_url'
import { type Framing, readFraming } from '@/platform/framing'
import { Button } from '@/presentation/widgets/basics/button'
import { Spinner } from '@/presentation/widgets/basics/spinner'
import { ExternalSourceFallbackCard, SourceMessage } from './external_source_fallback_card'
import styles from './external_web_surface.module.css'

interface ExternalWebSurfaceProps {
  url: string
  title?: string
  /** For pages that are made for the app's ground. All others get white paper. */
  themed?: boolean
  /** Lets the page ask for the camera. */
  camera?: boolean
}

/** Shows an outside page; it fills the space that its parent gives it. Give it a `key` to load another address. */
export function ExternalWebSurface({ url, ...look }: ExternalWebSurfaceProps) {
  const [attempt, setAttempt] = useState(1)
  const address = parseExternalUrl(url)
  if (!address || !/^https?:$/.test(address.protocol))
    return <ExternalSourceFallbackCard url={url} title={look.title} />
  return <Frame key={attempt} address={address.href} {...look} retry={() => setAttempt(attempt + 1)} />
}

interface FrameProps extends Omit<ExternalWebSurfaceProps, 'url'> {
  address: string
  retry: () => void
}

/** Milliseconds: a page that shows nothing for longer is one that doesn't work. */
const longestWait = 8000

function Frame({ address, title, themed = false, camera = false, retry }: FrameProps) {
  const [framing, setFraming] = useState<Framing>()
  const [loaded, setLoaded] = useState(false)

  useEffect(() => {
    let isOpen = true
    const asking = new AbortController()
    const timer = setTimeout(() => asking.abort(), longestWait)
    readFraming(new URL(address), asking.signal).then((found) => isOpen && setFraming(found))
    return () => {
      isOpen = false
      clearTimeout(timer)
      asking.abort()
    }
  }, [address])

  if (framing === 'refused') return <ExternalSourceFallbackCard url={address} title={title} />
  if (framing === 'unreachable') return <LoadError url={address} retry={retry} />
  return (
    <div className={styles.surface}>
      <iframe
        className={`${styles.page} ${themed ? '' : styles.paper}`}
        src={address}
        title={title ?? '来源页面'}
        sandbox={rightsFor(address)}
        allow={`fullscreen; clipboard-write${camera ? '; camera' : ''}`}
        onLoad={() => setLoaded(true)}
      />
      {!(loaded && framing) && (
        <div className={styles.loading}>
          <Spinner label="正在加载" />
        </div>
      )}
    </div>
  )
}

/** An outside page keeps its own origin, with its storage and sign-in. A page of ours would get at the app's data. */
function rightsFor(address: string): string {
  const rights = 'allow-scripts allow-forms allow-modals allow-downloads allow-popups allow-popups-to-escape-sandbox'
  return new URL(address).origin === location.origin ? rights : `${rights} allow-same-origin`
}

function LoadError({ url, retry }: { url: string; retry: () => void }) {
  return (
    <SourceMessage icon={<WifiOffRounded />} title="来源页面加载失败" text="请检查网络后重试，或稍后再试" url={url}>
      <Button variant="contained" startIcon={<RefreshRounded />} onClick={retry}>
        重试
      </Button>
    </SourceMessage>
  )
}

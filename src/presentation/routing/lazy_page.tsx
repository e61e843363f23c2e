import { type ReactNode, useCallback, useEffect, useReducer, useState } from 'react'
import { isServerThere } from '@/platform/online'
import { bringIcons } from '@/presentation/design_system/icon_shapes'
import { BackButton } from '@/presentation/widgets/pages/back_button'
import { ToolIcon } from '@/presentation/widgets/tools/tool_icon'
import styles from './lazy_page.module.css'
import { useNavigator } from './page_stack'

/** The code of a page that comes when it is first needed. Once here, the page opens without a placeholder. */
export class PageCode<Page> {
  page: Page | undefined

  constructor(
    readonly title: string,
    private readonly load: () => Promise<Page>,
    readonly kind: '工具' | '页面' = '页面',
  ) {}

  async bring(): Promise<void> {
    if (this.page) return
    const [page] = await Promise.all([this.load(), bringIcons()])
    this.page = page
  }
}

interface LazyPageProps<Page> {
  code: PageCode<Page>
  children: (page: Page) => ReactNode
}

/** Shows a page as soon as its code is here: until then what is being loaded, and after a failure a new try. */
export function LazyPage<Page>({ code, children }: LazyPageProps<Page>) {
  const [failed, setFailed] = useState(false)
  const [, redraw] = useReducer((times: number) => times + 1, 0)

  const bring = useCallback(() => {
    setFailed(false)
    code.bring().then(redraw, () => setFailed(true))
  }, [code])

  // It may come between this drawing and its effect.
  const isHere = code.page !== undefined
  useEffect(() => {
    if (!isHere) bring()
  }, [isHere, bring])

  /** When the server is there but the code isn't, it has a newer version of the app: this one starts anew. */
  const retry = async () => {
    setFailed(false)
    const came = await code.bring().then(
      () => true,
      () => false,
    )
    if (came) redraw()
    else if (await isServerThere()) location.reload()
    else setFailed(true)
  }

  if (code.page) return children(code.page)
  return failed ? <LoadError kind={code.kind} retry={retry} /> : <Placeholder title={code.title} />
}

/** Where the page itself is going to have it. The tabs have none: no page lies below them. */
function WayBack() {
  const isTab = useNavigator().layers.length === 0
  return (
    !isTab && (
      <div className={styles.back}>
        <BackButton />
      </div>
    )
  )
}

function Placeholder({ title }: { title: string }) {
  return (
    <div className={styles.page} role="status">
      <WayBack />
      <span className={styles.icon}>
        <ToolIcon name="build_circle_rounded" size={56} />
      </span>
      <span className={styles.progress} />
      <p>正在加载「{title}」…</p>
    </div>
  )
}

function LoadError({ kind, retry }: { kind: string; retry: () => void }) {
  return (
    <div className={styles.page} role="alert">
      <WayBack />
      <span className={styles.error}>
        <ToolIcon name="wifi_off_rounded" size={52} />
      </span>
      <p>{kind}加载失败，请检查网络</p>
      <button type="button" className={styles.retry} onClick={retry}>
        重试
      </button>
    </div>
  )
}

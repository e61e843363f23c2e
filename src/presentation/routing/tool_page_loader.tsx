import { useCallback, useEffect, useReducer, useState } from 'react'
import { AuthSessionController } from '@/application/auth_session_controller'
import { useNotifier } from '@/core/change_notifier'
import type { ToolItem } from '@/domain/entities/tool_item'
import { ToolIcon } from '@/presentation/widgets/tool_icon'
import styles from './tool_page_loader.module.css'
import type { ToolPage, ToolPageProps } from './tool_pages'

/** Pages whose code is here already: they open without a placeholder. */
const loaded = new Map<string, ToolPage>()

export async function loadPage(tool: ToolItem): Promise<void> {
  const { loadToolPage } = await import('./tool_page_factory')
  loaded.set(tool.id, await loadToolPage(tool))
}

/** Brings the code of a tool's page, then shows the page once the saved session has been restored. */
export function ToolPageLoader({ tool }: ToolPageProps) {
  const [failed, setFailed] = useState(false)
  const [, redraw] = useReducer((times: number) => times + 1, 0)

  const load = useCallback(() => {
    setFailed(false)
    loadPage(tool).then(redraw, () => setFailed(true))
  }, [tool])

  useEffect(() => {
    if (!loaded.has(tool.id)) load()
  }, [tool, load])

  const Page = loaded.get(tool.id)
  if (Page) return <ToolAccessGate page={Page} tool={tool} />
  return failed ? <LoadError retry={load} /> : <Placeholder title={tool.title} />
}

function ToolAccessGate({ page: Page, tool }: ToolPageProps & { page: ToolPage }) {
  const { restored } = useNotifier(AuthSessionController)
  const [open, setOpen] = useState(restored)
  // A gate that has opened stays open, whatever happens to the session.
  if (restored && !open) setOpen(true)
  return open || restored ? <Page tool={tool} /> : <p className={styles.page}>正在恢复登录状态…</p>
}

function Placeholder({ title }: { title: string }) {
  return (
    <div className={styles.page} role="status">
      <span className={styles.icon}>
        <ToolIcon name="build_circle_rounded" size={56} />
      </span>
      <span className={styles.progress} />
      <p>正在加载「{title}」…</p>
    </div>
  )
}

function LoadError({ retry }: { retry: () => void }) {
  return (
    <div className={styles.page} role="alert">
      <span className={styles.error}>
        <ToolIcon name="wifi_off_rounded" size={52} />
      </span>
      <p>工具加载失败，请检查网络</p>
      <button type="button" className={styles.retry} onClick={retry}>
        重试
      </button>
    </div>
  )
}

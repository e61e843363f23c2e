import { AuthSessionController } from '@/application/auth_session_controller'
import { useNotifier } from '@/core/change_notifier'
import type { ToolItem } from '@/domain/entities/tool_item'
import { Spinner } from '@/presentation/widgets/basics/spinner'
import { LazyPage, PageCode } from './lazy_page'
import styles from './lazy_page.module.css'
import type { ToolPage, ToolPageProps } from './tool_pages'

const codes = new Map<string, PageCode<ToolPage>>()

export function toolPageCode(tool: ToolItem): PageCode<ToolPage> {
  const load = async () => (await import('./tool_page_factory')).loadToolPage(tool)
  const code = codes.get(tool.id) ?? new PageCode(tool.title, load, '工具')
  codes.set(tool.id, code)
  return code
}

/** A tool's page, held back until the saved session has been restored, so that it never asks a signed-in user to sign in. */
export function ToolPageLoader({ tool }: ToolPageProps) {
  const { restored } = useNotifier(AuthSessionController)
  if (!restored) return <RestoringView />
  return <LazyPage code={toolPageCode(tool)}>{(Page) => <Page tool={tool} />}</LazyPage>
}

function RestoringView() {
  return (
    <div className={styles.page} role="status">
      <span className={styles.restoring}>
        <Spinner size={32} />
      </span>
      <p>正在恢复登录状态…</p>
    </div>
  )
}

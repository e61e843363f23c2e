import type { ReactNode } from 'react'
import { AuthSessionController } from '@/application/auth_session_controller'
import { useNotifier } from '@/core/change_notifier'
import { ports } from '@/core/ports'
import { Spinner } from '@/presentation/widgets/basics/spinner'
import { SubPageScaffold } from '@/presentation/widgets/pages/sub_page_scaffold'
import { ListStatus } from '@/presentation/widgets/results/list_status'

/** Around pages that show what belongs to an account: a shared link may open them for somebody who is signed out. */
export function SignedInOnly({ title, children }: { title: string; children: ReactNode }) {
  const { loggedIn, restored } = useNotifier(AuthSessionController)
  if (loggedIn) return children
  return (
    <SubPageScaffold
      title={title}
      centeredTitle
      empty={
        restored ? (
          <ListStatus
            icon="person_rounded"
            title="你还没有登录"
            message={`登录后可查看${title}`}
            action={{ label: '去登录', onTap: () => ports.openRoute('/auth/login') }}
          />
        ) : (
          <Spinner label="正在恢复登录状态" />
        )
      }
    />
  )
}

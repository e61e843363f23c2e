import LockClockRounded from '@mui/icons-material/LockClockRounded'
import SystemUpdateRounded from '@mui/icons-material/SystemUpdateRounded'
import { useState } from 'react'
import type { AppUpdateInfo } from '@/application/app_update_service'
import * as AppUpdateService from '@/application/app_update_service'
import type { Navigator, Shown } from '@/presentation/routing/navigator'
import { Button } from '@/presentation/widgets/basics/button'
import { Dialog } from '@/presentation/widgets/dialogs/dialog'
import styles from './app_update_dialog.module.css'

/** Asks once for a newer version, and says nothing when there is none or nobody answers. */
export async function offerAppUpdate(navigator: Navigator): Promise<void> {
  const update = await AppUpdateService.check().catch(() => undefined)
  if (update?.hasUpdate) await showAppUpdateDialog(navigator, update)
}

/** Ends when the user has put the update off. A required one returns whenever a system back closes it. */
export async function showAppUpdateDialog(navigator: Navigator, update: AppUpdateInfo): Promise<void> {
  do await navigator.show((shown) => <AppUpdateDialog update={update} {...shown} />)
  while (update.updateRequired)
}

function AppUpdateDialog({ update, open, close }: Shown<void> & { update: AppUpdateInfo }) {
  const { updateRequired, versionName, changelog } = update
  const [opening, setOpening] = useState(false)
  const [failed, setFailed] = useState(false)

  const openUpdate = async () => {
    setOpening(true)
    setFailed(false)
    setFailed(!(await AppUpdateService.openUpdate(update)))
    setOpening(false)
  }

  const TitleIcon = updateRequired ? LockClockRounded : SystemUpdateRounded
  return (
    <Dialog
      open={open}
      onClose={() => updateRequired || close()}
      data-testid="app-update-dialog"
      title={
        <>
          <TitleIcon />
          发现新版本 {versionName}
        </>
      }
      actions={
        <>
          {!updateRequired && (
            <Button onClick={() => close()} data-testid="update-later">
              稍后再说
            </Button>
          )}
          <Button variant="contained" disabled={opening} onClick={openUpdate} data-testid="update-now">
            {opening ? '正在打开…' : failed ? '重试' : '立即更新'}
          </Button>
        </>
      }
    >
      {updateRequired && (
        <p className={styles.required} data-testid="force-update-label">
          此版本必须更新后继续使用
        </p>
      )}
      <ul className={styles.changes}>
        {changelog.map((change) => (
          <li key={change} data-testid="changelog-line">
            {change}
          </li>
        ))}
      </ul>
      {failed && (
        <p className={styles.error} role="alert" data-testid="update-error">
          暂时无法打开更新地址，请检查网络后重试或联系客服。
        </p>
      )}
    </Dialog>
  )
}

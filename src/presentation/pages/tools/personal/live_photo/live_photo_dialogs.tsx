import AddPhotoAlternateRounded from '@mui/icons-material/AddPhotoAlternateRounded'
import ErrorRounded from '@mui/icons-material/ErrorRounded'
import InfoRounded from '@mui/icons-material/InfoRounded'
import type { ReactNode } from 'react'
import type { Navigator, Shown } from '@/presentation/routing/navigator'
import { Button } from '@/presentation/widgets/basics/button'
import { Dialog } from '@/presentation/widgets/dialogs/dialog'
import colors from './live_photo_colors.module.css'
import styles from './live_photo_dialogs.module.css'

interface Question {
  readonly icon?: ReactNode
  readonly title: string
  readonly message: string
  readonly no?: string
  readonly yes: string
}

/** True when the user wants to try again. */
export function showLiveSaveFailedDialog(navigator: Navigator, message: string): Promise<boolean> {
  return ask(navigator, {
    icon: <ErrorRounded className={styles.error} />,
    title: '保存失败',
    message: message.trim() ? `${message.trim()}\n请重试。` : '实况未能写入相册，请重试。',
    no: '取消',
    yes: '重试保存',
  })
}

/** True when the user wants to open the system's settings. */
export function showLivePermissionDialog(navigator: Navigator): Promise<boolean> {
  return ask(navigator, {
    icon: <AddPhotoAlternateRounded className={styles.circle} />,
    title: '需要相册权限',
    message: '允许添加照片后，才能保存实况。',
    no: '暂不',
    yes: '去设置',
  })
}

export function showLiveNoticeDialog(navigator: Navigator): Promise<boolean> {
  return ask(navigator, {
    icon: <InfoRounded />,
    title: '请先打开微信',
    message: '实况已保存在相册，可稍后进入微信发布',
    yes: '知道了',
  })
}

/** True when the user leaves the page although it works. */
export function showLiveLeaveDialog(navigator: Navigator): Promise<boolean> {
  return ask(navigator, {
    title: '制作仍在进行',
    message: '离开页面不会取消本次任务，稍后可重新进入查看结果。',
    no: '留在页面',
    yes: '离开页面',
  })
}

async function ask(navigator: Navigator, question: Question): Promise<boolean> {
  return (await navigator.show<boolean>((shown) => <LiveDialog {...question} {...shown} />)) ?? false
}

function LiveDialog({ icon, title, message, no, yes, open, close }: Question & Shown<boolean>) {
  return (
    <Dialog
      open={open}
      onClose={() => close(false)}
      className={`${colors.live} ${styles.dialog}`}
      title={
        <>
          {icon}
          {title}
        </>
      }
      actions={
        <>
          {no && (
            <Button className={styles.no} onClick={() => close(false)}>
              {no}
            </Button>
          )}
          <Button variant="contained" onClick={() => close(true)}>
            {yes}
          </Button>
        </>
      }
    >
      <p>{message}</p>
    </Dialog>
  )
}

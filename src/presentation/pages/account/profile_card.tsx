/*
 * Shows the user's picture, name and id, and leads through changing the picture: pick a file,
 * check it, choose a zoom, crop, upload. The upload goes through the caller's `run`, and its
 * `busy` disables both buttons that start the change.
 */
import CropRounded from '@mui/icons-material/CropRounded'
import { AuthSessionController } from '@/application/auth_session_controller'
import { useNotifier } from '@/core/change_notifier'
import { ports } from '@/core/ports'
import { cropAvatar } from '@/platform/avatar_picture'
import { imageFiles } from '@/platform/files/import_filters'
import * as ResultFileImporter from '@/platform/files/result_file_importer'
import { useIsShown } from '@/presentation/models/use_is_shown'
import { useNavigator } from '@/presentation/routing/page_stack'
import { Button } from '@/presentation/widgets/basics/button'
import { SoftPanel } from '@/presentation/widgets/panels/soft_panel'
import { ToolIcon } from '@/presentation/widgets/tools/tool_icon'
import { AccountAvatar } from './account_avatar'
import { AvatarSheet } from './avatar_sheet'
import styles from './profile_card.module.css'
import type { useAccountAction } from './use_account_action'

/**
 * 5,242,880 bytes; a file of exactly this size still passes.
 */
const maxBytes = 5 * 1024 * 1024

/** The user's picture and name, and the way to another picture. */
export function ProfileCard({ busy, run }: ReturnType<typeof useAccountAction>) {
  const navigator = useNavigator()
  const isShown = useIsShown()
  const { displayName = 'Tessel用户', userId = '-' } = useNotifier(AuthSessionController)

  const changeAvatar = async () => {
    try {
      const file = await ResultFileImporter.pickFile({ filter: imageFiles })
      // Picking nothing is no error, so it ends without a notice.
      if (!file) return
      if (file.size > maxBytes) return refuse('头像文件不能超过 5MB')
      // Decoding doubles as the check that this is a picture. Its failure is caught here to get a
      // message of its own instead of the general one below.
      const picture = await createImageBitmap(file).catch(() => undefined)
      if (!picture) return refuse('无法识别这张图片')
      const zoom = await navigator.show<number>((shown) => <AvatarSheet file={file} {...shown} />)
      // The zoom is at least 1, so a falsy value means that the sheet was closed without a choice.
      if (!zoom) return
      // Crops the bitmap decoded above, so the file isn't decoded again for it.
      const jpeg = await cropAvatar(picture, zoom)
      await run(() => AuthSessionController.updateAvatar(jpeg, `avatar_${Date.now()}.jpg`), '头像更新成功')
    } catch {
      // Picking and cropping take time; if the user has left meanwhile, the failure stays silent.
      if (isShown()) refuse('无法读取或处理所选图片')
    }
  }

  return (
    <SoftPanel className={styles.card}>
      <button type="button" className={styles.avatar} aria-label="编辑头像" disabled={busy} onClick={changeAvatar}>
        <AccountAvatar size={96} />
        <span className={styles.badge}>
          <ToolIcon name="edit_rounded" size={16} />
        </span>
      </button>
      <p className={styles.name}>{displayName}</p>
      <p className={styles.id}>用户 ID：{userId}</p>
      <Button startIcon={<CropRounded />} disabled={busy} onClick={changeAvatar}>
        更换并裁剪头像
      </Button>
    </SoftPanel>
  )
}

function refuse(text: string): void {
  ports.showNotice(text, { kind: 'error' })
}

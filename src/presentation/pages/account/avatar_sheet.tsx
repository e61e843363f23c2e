/*
 * Previews a picked picture while a slider sets its zoom between 1 and 2.5, then closes with that
 * number. Only the preview's CSS scale changes here; the file stays as it is, and cropping is left
 * to whoever opened the sheet.
 */
import ZoomInRounded from '@mui/icons-material/ZoomInRounded'
import ZoomOutRounded from '@mui/icons-material/ZoomOutRounded'
import { useEffect, useState } from 'react'
import type { Shown } from '@/presentation/routing/navigator'
import { Slider } from '@/presentation/widgets/fields/slider'
import { AccountSheet } from './account_sheet'
import styles from './avatar_sheet.module.css'

/** Shows what of the picture will be the avatar. Closes with the chosen zoom. */
export function AvatarSheet({ file, open, close }: Shown<number> & { file: File }) {
  const [zoom, setZoom] = useState(1)
  const [address, setAddress] = useState<string>()

  // An object URL keeps the file's data alive until it is revoked, so the cleanup runs when the
  // file changes or the sheet unmounts.
  useEffect(() => {
    const address = URL.createObjectURL(file)
    setAddress(address)
    return () => URL.revokeObjectURL(address)
  }, [file])

  return (
    <AccountSheet
      open={open}
      onClose={close}
      title="编辑头像"
      help="头像会按正方形居中裁剪，可调整缩放后预览。"
      submitLabel="使用这个头像"
      onSubmit={() => close(zoom)}
    >
      <span className={styles.circle}>{address && <img src={address} alt="头像预览" style={{ scale: zoom }} />}</span>
      <div className={styles.zoom}>
        <ZoomOutRounded />
        <Slider label="缩放" min={1} max={2.5} step={0.1} value={zoom} onChange={setZoom} />
        <ZoomInRounded />
      </div>
    </AccountSheet>
  )
}

import DownloadRounded from '@mui/icons-material/DownloadRounded'
import type { Navigator, Shown } from '@/presentation/routing/navigator'
import { Button } from '@/presentation/widgets/basics/button'
import { RemotePicture } from '@/presentation/widgets/basics/remote_picture'
import { usePinch } from '@/presentation/widgets/surfaces/use_pinch'
import { Dialog } from './dialog'
import styles from './picture_dialog.module.css'

interface ShownPicture {
  readonly address: string
  readonly label: string
  /** What the button says that takes it along. */
  readonly save: string
}

/** Shows a picture that two fingers enlarge. True when the user wants to save it. */
export async function showPicture(navigator: Navigator, picture: ShownPicture): Promise<boolean> {
  return (await navigator.show<boolean>((shown) => <PictureDialog {...picture} {...shown} />)) ?? false
}

function PictureDialog({ address, label, save, open, close }: ShownPicture & Shown<boolean>) {
  const pinch = usePinch(address)
  return (
    <Dialog
      open={open}
      onClose={() => close(false)}
      aria-label={label}
      className={styles.dialog}
      actions={
        <>
          <Button onClick={() => close(false)}>关闭</Button>
          <Button variant="contained" startIcon={<DownloadRounded />} onClick={() => close(true)}>
            {save}
          </Button>
        </>
      }
    >
      <div ref={pinch.stage} className={styles.stage}>
        <div ref={pinch.content} className={styles.picture}>
          <RemotePicture address={address} label={label} />
        </div>
      </div>
    </Dialog>
  )
}

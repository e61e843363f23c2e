import { Button } from '@/presentation/widgets/basics/button'
import { Icon } from '@/presentation/widgets/basics/icon'
import { SoftPanel } from '@/presentation/widgets/panels/soft_panel'
import styles from './second_picture_panel.module.css'
import type { SecondPicture } from './video_tool'

interface SecondPicturePanelProps {
  wanted: Pick<SecondPicture, 'label' | 'icon' | 'about'>
  chosen: { readonly file: File } | undefined
  busy: boolean
  onPick: () => unknown
}

/** Low, so that the settings are seen together with the clip above it. */
export function SecondPicturePanel({ wanted, chosen, busy, onPick }: SecondPicturePanelProps) {
  const { label, icon, about } = wanted
  return (
    <SoftPanel className={styles.panel}>
      <div className={styles.texts}>
        <h2 className={styles.title}>{label}</h2>
        <p className={styles.name} data-chosen={chosen !== undefined}>
          {chosen?.file.name ?? about}
        </p>
      </div>
      <Button variant="outlined" startIcon={<Icon icon={icon} size={20} />} disabled={busy} onClick={onPick}>
        {(chosen ? '更换' : '选择') + label}
      </Button>
    </SoftPanel>
  )
}

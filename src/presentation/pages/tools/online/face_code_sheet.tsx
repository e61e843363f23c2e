import ContentCopyRounded from '@mui/icons-material/ContentCopyRounded'
import { useId } from 'react'
import { copyWithLoginGate } from '@/application/gated_clipboard'
import type { FacePreset } from '@/domain/services/online/face_codes'
import type { Shown } from '@/presentation/routing/navigator'
import { Button } from '@/presentation/widgets/basics/button'
import { BottomSheet } from '@/presentation/widgets/dialogs/bottom_sheet'
import styles from './face_code_sheet.module.css'

/** A preset's code, to be copied into the game. */
export function FaceCodeSheet({ name = '捏脸方案', code, open, close }: FacePreset & Shown<void>) {
  const titleId = useId()
  const copy = async () => {
    if (await copyWithLoginGate(code)) close()
  }
  return (
    <BottomSheet open={open} onClose={close} labelledBy={titleId}>
      <div className={styles.sheet}>
        <h2 id={titleId}>{name}</h2>
        <p>捏脸码：{code}</p>
        <Button variant="contained" fullWidth startIcon={<ContentCopyRounded />} disabled={!code} onClick={copy}>
          复制捏脸码
        </Button>
      </div>
    </BottomSheet>
  )
}

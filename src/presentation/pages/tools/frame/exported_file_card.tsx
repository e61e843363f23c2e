import CheckCircleRounded from '@mui/icons-material/CheckCircleRounded'
import CloseRounded from '@mui/icons-material/CloseRounded'
import IosShareRounded from '@mui/icons-material/IosShareRounded'
import * as AppHaptics from '@/platform/app_haptics'
import type { ResultFileExport } from '@/platform/files/result_file_exporter'
import type { ResultFile } from '@/presentation/models/use_result_file'
import { Button, IconButton } from '@/presentation/widgets/basics/button'
import { Spinner } from '@/presentation/widgets/basics/spinner'
import styles from './exported_file_card.module.css'

/** The file that the page saved last, ready to be shared. */
export function ExportedFileCard({ file, exported }: { file: ResultFile; exported: ResultFileExport }) {
  const share = () => {
    AppHaptics.tap()
    return file.share()
  }

  const dismiss = () => {
    AppHaptics.tap()
    file.dismiss()
  }

  return (
    <section className={styles.card}>
      <div className={styles.heading}>
        <CheckCircleRounded style={{ fontSize: 20 }} />
        <h2 className={styles.title}>文件已保存，可直接分享</h2>
        <IconButton className={styles.close} aria-label="关闭" title="关闭" onClick={dismiss}>
          <CloseRounded style={{ fontSize: 18 }} />
        </IconButton>
      </div>
      <p className={styles.place}>
        {exported.fileName} · {exported.location}
      </p>
      {exported.hint && <p className={styles.hint}>{exported.hint}</p>}
      <Button
        variant="soft"
        fullWidth
        disabled={file.sharing}
        startIcon={file.sharing ? <Spinner size={18} /> : <IosShareRounded />}
        onClick={share}
      >
        {file.sharing ? '正在打开分享面板…' : '分享文件'}
      </Button>
    </section>
  )
}

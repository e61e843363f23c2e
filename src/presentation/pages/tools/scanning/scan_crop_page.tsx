import CheckRounded from '@mui/icons-material/CheckRounded'
import RefreshRounded from '@mui/icons-material/RefreshRounded'
import { useEffect, useState } from 'react'
import { failureText } from '@/core/errors'
import { fullFrame } from '@/domain/services/scanning/scan_quad'
import type { PageImage } from '@/platform/images/page_jobs'
import { scanService } from '@/platform/workers/scanning/scan_worker'
import { useNavigator } from '@/presentation/routing/page_stack'
import { Button } from '@/presentation/widgets/basics/button'
import { Spinner } from '@/presentation/widgets/basics/spinner'
import { CornerEditor } from './corner_editor'
import { DarkPage } from './dark_page'
import styles from './scan_crop_page.module.css'

const start = fullFrame(0.08)

/** Fits four corners to the sheet in a camera's photo. Closes with the page made of it; with nothing when the user goes back. */
export function ScanCropPage({ photo }: { photo: Blob }) {
  const navigator = useNavigator()
  const [picture, setPicture] = useState<ImageBitmap>()
  const [quad, setQuad] = useState(start)
  const [applying, setApplying] = useState(false)
  const [error, setError] = useState<string>()

  useEffect(() => {
    const page = new AbortController()
    scanService.run('openShot', [photo], page.signal).then(setPicture, (error) => {
      if (!page.signal.aborted) setError(failureText(error))
    })
    return () => page.abort()
  }, [photo])

  const finish = async (make: () => Promise<PageImage>) => {
    setApplying(true)
    setError(undefined)
    try {
      navigator.pop(await make())
    } catch (error) {
      setApplying(false)
      setError(`校正失败：${failureText(error)}`)
    }
  }

  return (
    <DarkPage>
      <header className={styles.bar}>
        <h1 className={styles.title}>调整纸张四角</h1>
        <Button
          variant="text"
          color="inherit"
          disabled={applying}
          onClick={() => finish(() => scanService.run('makePage', [photo]))}
        >
          跳过校正
        </Button>
      </header>
      <div className={styles.photo}>
        {picture && <CornerEditor picture={picture} quad={quad} onChange={setQuad} disabled={applying} />}
        {!picture && !error && <Spinner size={40} label="正在加载" />}
      </div>
      {error && (
        <p className={styles.error} role="alert">
          {error}
        </p>
      )}
      <footer className={styles.bar}>
        <Button
          variant="text"
          color="inherit"
          startIcon={<RefreshRounded />}
          disabled={applying}
          onClick={() => setQuad(start)}
        >
          重设四角
        </Button>
        <Button
          variant="contained"
          startIcon={applying ? <Spinner size={16} /> : <CheckRounded />}
          disabled={applying || !picture}
          onClick={() => finish(() => scanService.run('straightenShot', [photo, quad]))}
        >
          {applying ? '正在校正…' : '完成这一页'}
        </Button>
      </footer>
    </DarkPage>
  )
}

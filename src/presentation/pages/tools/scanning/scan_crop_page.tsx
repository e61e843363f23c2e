import CheckRounded from '@mui/icons-material/CheckRounded'
import RefreshRounded from '@mui/icons-material/RefreshRounded'
import { useEffect, useEffectEvent, useState } from 'react'
import { failureText } from '@/core/errors'
import type { ScanQuad } from '@/domain/services/scanning/scan_quad'
import type { PageImage } from '@/platform/images/page_jobs'
import type { ScanPhoto } from '@/platform/images/scan_jobs'
import { scanService } from '@/platform/workers/scanning/scan_worker'
import { useNavigator } from '@/presentation/routing/page_stack'
import { Button } from '@/presentation/widgets/basics/button'
import { Spinner } from '@/presentation/widgets/basics/spinner'
import { CornerEditor } from './corner_editor'
import { DarkPage } from './dark_page'
import styles from './scan_crop_page.module.css'

interface ScanCropPageProps {
  photo: Blob
  /** The same with the corners that were found. */
  opened: Promise<ScanPhoto>
  /** Which of several photos it is, as "2/5". */
  place?: string
  /** Hears that the photos after this one shall be cut out as they are found. */
  onRest?: () => void
}

/** Fits four corners to the sheet in a photo. Closes with the page made of it; with nothing when the user goes back. */
export function ScanCropPage({ photo, opened, place = '', onRest }: ScanCropPageProps) {
  const navigator = useNavigator()
  const [found, setFound] = useState<ScanPhoto>()
  const [moved, setMoved] = useState<ScanQuad>()
  const [applying, setApplying] = useState(false)
  const [error, setError] = useState<string>()
  const quad = moved ?? found?.quad
  const readable = found?.readable ?? photo

  const fail = useEffectEvent((error: unknown) => setError(failureText(error)))
  useEffect(() => {
    opened.then(setFound, fail)
  }, [opened])

  /** Without a sheet in it the photo is the page. */
  const make = () =>
    !quad || (found?.isWhole && !moved)
      ? scanService.run('makePage', [readable])
      : scanService.run('straightenShot', [readable, quad])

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
        <h1 className={styles.title}>调整纸张四角 {place}</h1>
        <Button
          variant="text"
          color="inherit"
          disabled={applying}
          onClick={() => finish(() => scanService.run('makePage', [readable]))}
        >
          跳过校正
        </Button>
      </header>
      <div className={styles.photo}>
        {found && quad && <CornerEditor picture={found.picture} quad={quad} onChange={setMoved} disabled={applying} />}
        {!found && !error && <Spinner size={40} label="正在加载" />}
      </div>
      {found && !error && <p className={styles.hint}>{found.message}</p>}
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
          onClick={() => setMoved(undefined)}
        >
          重设四角
        </Button>
        {onRest && (
          <Button
            variant="text"
            color="inherit"
            disabled={applying || !quad}
            onClick={() => {
              onRest()
              finish(make)
            }}
          >
            全部完成
          </Button>
        )}
        <Button
          variant="contained"
          startIcon={applying ? <Spinner size={16} /> : <CheckRounded />}
          disabled={applying || !quad}
          onClick={() => finish(make)}
        >
          {applying ? '正在校正…' : '完成这一页'}
        </Button>
      </footer>
    </DarkPage>
  )
}

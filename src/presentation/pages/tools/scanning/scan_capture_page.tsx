import CheckCircleRounded from '@mui/icons-material/CheckCircleRounded'
import CloseRounded from '@mui/icons-material/CloseRounded'
import NoPhotographyRounded from '@mui/icons-material/NoPhotographyRounded'
import PhotoCameraRounded from '@mui/icons-material/PhotoCameraRounded'
import PhotoLibraryRounded from '@mui/icons-material/PhotoLibraryRounded'
import { useState } from 'react'
import { failureSentence } from '@/core/errors'
import { ports } from '@/core/ports'
import { CameraError, largest, openCamera } from '@/platform/camera'
import type { PageImage } from '@/platform/images/page_jobs'
import { useCamera } from '@/presentation/models/use_camera'
import { useIsShown } from '@/presentation/models/use_is_shown'
import { useNavigator } from '@/presentation/routing/page_stack'
import { Button } from '@/presentation/widgets/basics/button'
import { Icon } from '@/presentation/widgets/basics/icon'
import { Spinner } from '@/presentation/widgets/basics/spinner'
import { Thumbnail } from '@/presentation/widgets/basics/thumbnail'
import { DarkPage } from './dark_page'
import { showScanAlbumPicker } from './scan_album_picker'
import styles from './scan_capture_page.module.css'
import { ScanCropPage } from './scan_crop_page'
import { openScanPhoto, type ScannedPage, scannedPage } from './scanned_page'

interface ScanCapturePageProps {
  maxPages: number
  /** Hears of every change, so that no page is lost when the user goes back. */
  onPages: (pages: readonly ScannedPage[]) => void
}

/** Takes page after page with the camera. Closes with true when the user is done with them. */
export function ScanCapturePage({ maxPages, onPages }: ScanCapturePageProps) {
  const navigator = useNavigator()
  const isShown = useIsShown()
  const { video, camera, error, retry } = useCamera(() => openCamera('environment', largest))
  const [pages, setPages] = useState<readonly ScannedPage[]>([])
  const [work, setWork] = useState<'capturing' | 'picking'>()

  /** One thing at a time, so there are never more pages than allowed. */
  const add = async (kind: 'capturing' | 'picking', failed: string, take: () => Promise<readonly ScannedPage[]>) => {
    if (work) return
    if (pages.length >= maxPages) {
      ports.showNotice(`最多 ${maxPages} 页，${kind === 'capturing' ? '请先完成' : '请先点「确定」'}`)
      return
    }
    setWork(kind)
    try {
      const taken = await take()
      if (!isShown()) return
      const all = [...pages, ...taken]
      setPages(all)
      onPages(all)
    } catch (error) {
      ports.showNotice(failureSentence(error, failed), { kind: 'error' })
    } finally {
      setWork(undefined)
    }
  }

  const capture = () =>
    add('capturing', '拍照失败：', async () => {
      if (!camera || !video.current) return []
      const photo = await camera.takePhoto(video.current)
      if (!isShown()) return []
      const image = await navigator.push<PageImage>(<ScanCropPage photo={photo} opened={openScanPhoto(photo)} />)
      // Some phones stop the picture while another page covers it.
      video.current?.play().catch(() => {})
      return image ? [scannedPage(image)] : []
    })

  const pick = () => add('picking', '选择图片失败：', () => showScanAlbumPicker(navigator, maxPages - pages.length))

  return (
    <DarkPage>
      <header className={styles.top}>
        <button
          type="button"
          className={styles.close}
          aria-label="关闭"
          title="关闭"
          onClick={() => navigator.pop(false)}
        >
          <Icon icon={CloseRounded} size={24} />
        </button>
        <h1 className={styles.count} aria-live="polite" aria-atomic>
          已拍 {pages.length} 页 · 最多 {maxPages} 页
        </h1>
      </header>
      <div className={styles.view}>
        {error ? (
          <div className={styles.failure} role="alert">
            <Icon icon={NoPhotographyRounded} size={40} />
            <p>{cameraErrorMessage(error)}</p>
            <Button variant="contained" onClick={retry}>
              重试
            </Button>
          </div>
        ) : camera ? (
          <video ref={video} className={styles.video} autoPlay muted playsInline />
        ) : (
          <Spinner size={40} />
        )}
      </div>
      <footer className={styles.bottom}>
        {pages.length > 0 && (
          <div className={styles.strip}>
            {pages.map(({ id, thumbnail }) => (
              <Thumbnail key={id} picture={thumbnail} className={styles.thumbnail} />
            ))}
          </div>
        )}
        <div className={styles.buttons}>
          <button type="button" className={styles.side} disabled={work !== undefined} onClick={pick}>
            {work === 'picking' ? <Spinner size={26} /> : <Icon icon={PhotoLibraryRounded} size={26} />}
            相册
          </button>
          <button
            type="button"
            className={styles.shutter}
            aria-label="拍照"
            disabled={work !== undefined || !camera}
            onClick={capture}
          >
            {work === 'capturing' ? <Spinner size={30} /> : <Icon icon={PhotoCameraRounded} size={30} />}
          </button>
          <button
            type="button"
            className={styles.side}
            disabled={work !== undefined || pages.length === 0}
            onClick={() => navigator.pop(true)}
          >
            <Icon icon={CheckCircleRounded} size={26} />
            确定
          </button>
        </div>
        <p className={styles.hint}>对准纸张拍摄，可连续多页；左下角「相册」补图，右下角「确定」完成</p>
      </footer>
    </DarkPage>
  )
}

const cameraFailures: Readonly<Record<string, string>> = {
  NotAllowedError: '没有相机权限，请在系统设置里允许后重试',
  NotFoundError: '没有找到可用的摄像头',
}

function cameraErrorMessage(error: unknown): string {
  const code = error instanceof CameraError ? error.code : ''
  return cameraFailures[code] ?? failureSentence(error, '相机启动失败：')
}

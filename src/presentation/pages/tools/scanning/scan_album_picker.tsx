import CheckRounded from '@mui/icons-material/CheckRounded'
import { useEffect, useId, useState } from 'react'
import { ports } from '@/core/ports'
import { imageFiles } from '@/platform/files/import_filters'
import { pickFiles } from '@/platform/files/result_file_importer'
import type { PageImage } from '@/platform/images/page_jobs'
import { scanService } from '@/platform/workers/scanning/scan_worker'
import type { Navigator, Shown } from '@/presentation/routing/navigator'
import { Button } from '@/presentation/widgets/basics/button'
import { Thumbnail } from '@/presentation/widgets/basics/thumbnail'
import { BottomSheet } from '@/presentation/widgets/dialogs/bottom_sheet'
import styles from './scan_album_picker.module.css'
import { ScanCropPage } from './scan_crop_page'
import { openScanPhoto, pagesOf, type ScannedPage, scannedPage } from './scanned_page'

/** Lets the user choose pictures for pages and put them in order. None when nothing was chosen. */
export async function showScanAlbumPicker(navigator: Navigator, maxCount: number): Promise<readonly ScannedPage[]> {
  const files = await pickFiles(imageFiles, { mayBeEmpty: true })
  const chosen =
    files.length > 1
      ? await navigator.show<readonly File[]>((shown) => <AlbumSheet files={files} maxCount={maxCount} {...shown} />)
      : files
  return chosen ? cutOut(navigator, chosen) : []
}

/** One photo after the other, each with its sheet found. Whoever goes back ends it and keeps the pages made so far. */
async function cutOut(navigator: Navigator, photos: readonly File[]): Promise<readonly ScannedPage[]> {
  const pages: ScannedPage[] = []
  let unreadable = 0
  let trusts = false
  for (const [at, photo] of photos.entries()) {
    if (trusts) {
      const rest = photos.slice(at)
      const found = await pagesOf(rest, 'makeFoundPage')
      pages.push(...found)
      unreadable += rest.length - found.length
      break
    }
    const opened = openScanPhoto(photo)
    const isReadable = await opened.then(
      () => true,
      () => false,
    )
    if (!isReadable) {
      unreadable++
      continue
    }
    const place = photos.length > 1 ? `${at + 1}/${photos.length}` : ''
    const onRest = at + 1 < photos.length ? () => (trusts = true) : undefined
    const page = await navigator.push<PageImage>(
      <ScanCropPage photo={photo} opened={opened} place={place} onRest={onRest} />,
    )
    if (!page) {
      if (photos.length > 1) ports.showNotice(`已添加 ${pages.length} 张，其余没有添加`)
      break
    }
    pages.push(scannedPage(page))
  }
  if (unreadable > 0) ports.showNotice(`${unreadable} 张图片无法读取，已跳过`, { kind: 'error' })
  return pages
}

interface AlbumSheetProps extends Shown<readonly File[]> {
  files: readonly File[]
  maxCount: number
}

/** What came from the system's chooser, in the order in which it becomes pages. */
function AlbumSheet({ files, maxCount, open, close }: AlbumSheetProps) {
  const titleId = useId()
  const [chosen, setChosen] = useState<readonly File[]>(() => files.slice(0, maxCount))
  const thumbnails = useThumbnails(files)

  const toggle = (file: File) => {
    if (chosen.includes(file)) setChosen(chosen.filter((other) => other !== file))
    else if (chosen.length < maxCount) setChosen([...chosen, file])
    else ports.showNotice(`最多再选 ${maxCount} 张`)
  }

  return (
    <BottomSheet open={open} onClose={close} labelledBy={titleId}>
      <div className={styles.heading}>
        <h2 id={titleId} className={styles.title}>
          选择图片
        </h2>
        <span className={styles.count}>
          已选 {chosen.length}/{maxCount}
        </span>
      </div>
      <div className={styles.grid}>
        {files.map((file, at) => {
          const place = chosen.indexOf(file) + 1
          const thumbnail = thumbnails.get(file)
          return (
            <button
              // biome-ignore lint/suspicious/noArrayIndexKey: the list never changes, and a file may stand in it twice
              key={at}
              type="button"
              className={styles.cell}
              aria-pressed={place > 0}
              aria-label={file.name}
              onClick={() => toggle(file)}
            >
              {thumbnail && <Thumbnail picture={thumbnail} className={styles.thumbnail} />}
              <span className={styles.place}>{place || ''}</span>
            </button>
          )
        })}
      </div>
      <div className={styles.actions}>
        <Button variant="outlined" onClick={() => close()}>
          取消
        </Button>
        <Button
          variant="contained"
          disabled={chosen.length === 0}
          startIcon={<CheckRounded />}
          onClick={() => close(chosen)}
        >
          {chosen.length > 0 ? `添加 ${chosen.length} 张` : '选择图片'}
        </Button>
      </div>
    </BottomSheet>
  )
}

/** One after the other, as long as the sheet is there. */
function useThumbnails(files: readonly File[]): ReadonlyMap<File, ImageBitmap> {
  const [thumbnails, setThumbnails] = useState<ReadonlyMap<File, ImageBitmap>>(new Map())
  useEffect(() => {
    const sheet = new AbortController()
    const open = async () => {
      for (const file of files) {
        // What can't be read stays grey; the pages are made without it.
        const thumbnail = await scanService.run('openThumbnail', [file], sheet.signal).catch(() => undefined)
        if (sheet.signal.aborted) return
        if (thumbnail) setThumbnails((before) => new Map(before).set(file, thumbnail))
      }
    }
    open()
    return () => sheet.abort()
  }, [files])
  return thumbnails
}

import AddAPhotoRounded from '@mui/icons-material/AddAPhotoRounded'
import DocumentScannerRounded from '@mui/icons-material/DocumentScannerRounded'
import PhotoLibraryRounded from '@mui/icons-material/PhotoLibraryRounded'
import PictureAsPdfRounded from '@mui/icons-material/PictureAsPdfRounded'
import SaveAltRounded from '@mui/icons-material/SaveAltRounded'
import { useEffect, useEffectEvent, useRef, useState } from 'react'
import { dateTimeText } from '@/core/dates'
import { FormatError } from '@/core/errors'
import { byteSizeText } from '@/core/number_text'
import { pdfOf } from '@/domain/services/scanning/pdf_images'
import { useKept, withDraft } from '@/presentation/models/draft'
import { useHeldPage } from '@/presentation/models/use_held_page'
import { useIsShown } from '@/presentation/models/use_is_shown'
import { useResultFile } from '@/presentation/models/use_result_file'
import { useToolTask } from '@/presentation/models/use_tool_task'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import { useNavigator } from '@/presentation/routing/page_stack'
import { Button } from '@/presentation/widgets/basics/button'
import { Thumbnail } from '@/presentation/widgets/basics/thumbnail'
import { confirm, confirmLeaving } from '@/presentation/widgets/dialogs/confirm_dialog'
import { PickFile } from '@/presentation/widgets/fields/pick_file'
import { SortableList } from '@/presentation/widgets/fields/sortable_list'
import { HelpPanel } from '@/presentation/widgets/panels/help_panel'
import { ToolSectionPanel } from '@/presentation/widgets/panels/tool_section_panel'
import { showScanAlbumPicker } from './scan_album_picker'
import { ScanCapturePage } from './scan_capture_page'
import styles from './scan_to_pdf_page.module.css'
import { pagesOf, type ScannedPage } from './scanned_page'

const most = 30

const help = [
  '自动找到纸张四角并拉正，找得不准时可拖动',
  '拖动左侧手柄可调整顺序，点 × 删除不满意的一页',
  '每页输出 A4，四周留白 18pt，最长边压到 2200px 控制体积',
  '全程在本机合成，文件不上传、不需要网络',
]

/** Pages from the camera and the album become one PDF. */
export const ScanToPdfPage = withDraft<Blob>({ name: 'scans', until: 'cleared', isLarge: true }, ({ tool, draft }) => {
  const navigator = useNavigator()
  const isShown = useIsShown()
  const task = useToolTask<{ pdf: Blob; name: string }>()
  const saved = useResultFile(task)
  const [pages, setPages] = useState<readonly ScannedPage[]>([])
  const [adding, setAdding] = useState(false)
  /** From before the phone dropped the page, until they are among the pages again. */
  const [found, setFound] = useState(draft.found)
  /** Taken with the camera that is still open. */
  const [shots, setShots] = useState<readonly ScannedPage[]>([])
  const savedPages = useRef<readonly ScannedPage[]>(undefined)
  const { result } = task
  const busy = task.busy || adding

  const all = [...pages, ...shots]
  const version = [found.length, ...all.map(({ id }) => id)].join()
  useKept(draft, () => [...found, ...all.map(({ jpeg }) => jpeg)], version)
  useHeldPage(pages.length > 0, async () => {
    const question = `离开并丢掉这 ${pages.length} 页？`
    const areKept = pages.length === 0 || pages === savedPages.current
    const leaves = areKept || (await confirmLeaving(navigator, question, '还没有保存成 PDF，离开后不能恢复。'))
    if (leaves) draft.clear()
    return leaves
  })

  const change = (changed: readonly ScannedPage[]) => {
    setPages(changed)
    task.clear()
    saved.dismiss()
  }

  const add = async (take: (room: number) => Promise<readonly ScannedPage[]>) => {
    if (pages.length >= most) {
      task.say(`最多 ${most} 页，请先生成 PDF 或删掉部分页面`, 'error')
      return
    }
    setAdding(true)
    try {
      const taken = await take(most - pages.length)
      if (!isShown() || taken.length === 0) return
      change([...pages, ...taken])
      if (pages.length + taken.length >= most) task.say(`已达到 ${most} 页上限`, 'plain')
    } catch (error) {
      task.fail(error, '选择图片失败：')
    } finally {
      setAdding(false)
      setShots([])
    }
  }

  const restore = useEffectEvent(() => {
    if (found.length === 0) return
    add(async () => {
      const restored = await pagesOf(found)
      if (restored.length < found.length) throw new FormatError('上次的页面暂时打不开，请重新打开这个工具')
      setFound([])
      return restored
    })
  })
  useEffect(() => restore(), [])

  const scan = () =>
    add(async (room) => {
      let taken: readonly ScannedPage[] = []
      const keep = (pages: readonly ScannedPage[]) => {
        taken = pages
        setShots(pages)
      }
      const done = await navigator.push<boolean>(<ScanCapturePage maxPages={room} onPages={keep} />)
      if (done || taken.length === 0) return taken
      const question = { title: `保留已拍的 ${taken.length} 页？`, text: '还没有点「确定」就离开了相机。' }
      return (await confirm(navigator, { ...question, yes: '保留', no: '不保留' })) ? taken : []
    })

  const addFromAlbum = () => add((room) => showScanAlbumPicker(navigator, room))

  const startOver = async () => {
    const question = { title: `删除这 ${pages.length} 页，重新扫描？`, text: '删除后不能恢复。', yes: '删除' }
    if (await confirm(navigator, { ...question, severe: true })) change([])
  }

  const build = () =>
    task.run(
      () => {
        const stamp = dateTimeText(new Date()).slice(0, 16).replace(/[-:]/g, '').replace('T', '_')
        return { pdf: pdfOf(pages), name: `scan_${stamp}.pdf` }
      },
      { done: `已生成 ${pages.length} 页 PDF，点击「保存 PDF」导出`, failed: '合成失败：' },
    )

  const save = async ({ pdf, name }: { pdf: Blob; name: string }) => {
    if (await saved.save(pdf, name, pdf.type, '已保存到')) savedPages.current = pages
  }

  const action = result
    ? (['保存 PDF', SaveAltRounded, () => save(result)] as const)
    : pages.length > 0
      ? (['生成 PDF', PictureAsPdfRounded, build] as const)
      : (['开始扫描', DocumentScannerRounded, scan] as const)
  const [label, icon, run] = action
  const size = pages.reduce((sum, { jpeg }) => sum + jpeg.size, 0)
  const nameOf = (page: ScannedPage) => `第 ${pages.indexOf(page) + 1} 页`

  return (
    <ToolPageChrome
      tool={tool}
      task={{ ...task, busy }}
      resultFile={saved}
      primaryLabel={adding ? '处理中' : label}
      primaryIcon={icon}
      onPrimary={run}
      secondaryLabel={pages.length > 0 ? '重新扫描' : undefined}
      onSecondary={busy ? undefined : startOver}
    >
      <ToolSectionPanel
        title="扫描页面"
        icon={DocumentScannerRounded}
        subtitle="进相机逐页拍，左下角「相册」可补图，右下角「确定」完成 · 本机合成不上传"
        trailing={
          pages.length > 0 && (
            <span className={styles.size}>
              {pages.length} 页 · {byteSizeText(size)}
            </span>
          )
        }
      >
        {pages.length === 0 && (
          <PickFile
            icon={DocumentScannerRounded}
            label="点击开始扫描"
            hint="点这里进相机拍摄；左下角「相册」选图，右下角「确定」结束"
            busy={busy}
            onPick={scan}
          />
        )}
        {pages.length > 0 && (
          <SortableList items={pages} nameOf={nameOf} onChange={change} disabled={busy}>
            {(page) => (
              <div className={styles.row}>
                <Thumbnail picture={page.thumbnail} className={styles.thumbnail} />
                <div>
                  <p className={styles.name}>{nameOf(page)}</p>
                  <p className={styles.size}>{byteSizeText(page.jpeg.size)}</p>
                </div>
              </div>
            )}
          </SortableList>
        )}
        {pages.length < most && (
          <div className={styles.buttons}>
            {pages.length > 0 && (
              <Button variant="soft" startIcon={<AddAPhotoRounded />} disabled={busy} onClick={scan}>
                继续扫描
              </Button>
            )}
            <Button variant="soft" startIcon={<PhotoLibraryRounded />} disabled={busy} onClick={addFromAlbum}>
              从相册添加
            </Button>
          </div>
        )}
      </ToolSectionPanel>
      <HelpPanel lines={help} />
    </ToolPageChrome>
  )
})

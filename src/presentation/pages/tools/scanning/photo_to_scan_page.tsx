import AddPhotoAlternateRounded from '@mui/icons-material/AddPhotoAlternateRounded'
import AutoFixHighRounded from '@mui/icons-material/AutoFixHighRounded'
import CenterFocusStrongRounded from '@mui/icons-material/CenterFocusStrongRounded'
import CropFreeRounded from '@mui/icons-material/CropFreeRounded'
import SaveAltRounded from '@mui/icons-material/SaveAltRounded'
import { useState } from 'react'
import { FormatError } from '@/core/errors'
import { byteSizeText } from '@/core/number_text'
import { pdfOfJpegs } from '@/domain/services/scanning/pdf_images'
import type { ScanFilter } from '@/domain/services/scanning/scan_filters'
import { fullFrame, isValid, type ScanQuad } from '@/domain/services/scanning/scan_quad'
import type { ScanRenderResult } from '@/platform/images/scan_jobs'
import { scanService } from '@/platform/workers/scanning/scan_worker'
import { useResultFile } from '@/presentation/models/use_result_file'
import { useToolTask } from '@/presentation/models/use_tool_task'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { IconButton } from '@/presentation/widgets/basics/button'
import { PickPicture } from '@/presentation/widgets/fields/pick_picture'
import { SegmentedChoice } from '@/presentation/widgets/fields/segmented_choice'
import { ToolOptionSwitch } from '@/presentation/widgets/fields/tool_option_switch'
import { ToolSectionPanel } from '@/presentation/widgets/panels/tool_section_panel'
import { PictureStage } from '@/presentation/widgets/surfaces/picture_stage'
import { CornerEditor } from './corner_editor'
import styles from './photo_to_scan_page.module.css'
import { useScanPhoto } from './use_scan_photo'

const filters: Readonly<Record<ScanFilter, string>> = {
  enhancedColor: '增强',
  grayscale: '灰度',
  blackWhite: '黑白',
  original: '原色',
}

const filterHints: Readonly<Record<ScanFilter, string>> = {
  enhancedColor: '去阴影、白纸提亮，保留印章和彩色标记',
  grayscale: '去阴影后转灰度，接近复印件的观感',
  blackWhite: '只留黑白两色，文字最锐利、文件最小',
  original: '只把照片拉正，保留原始色彩和光影',
}

type ScanOutputFormat = 'image' | 'pdf'

const formats: Readonly<Record<ScanOutputFormat, string>> = { image: '图片', pdf: 'PDF' }

const formatHints: Readonly<Record<ScanOutputFormat, string>> = {
  image: 'JPG 图片，适合上传、发微信或继续编辑',
  pdf: '一页 A4 PDF，适合打印、存档或作为材料提交',
}

/** One photo of a document: its corners are found and can be moved, then it becomes a scan. */
export function PhotoToScanPage({ tool }: ToolPageProps) {
  const task = useToolTask<ScanRenderResult>()
  const saved = useResultFile(task)
  const { photo, opening, pick, findPaper, change } = useScanPhoto(task)
  const [filter, setFilter] = useState<ScanFilter>('enhancedColor')
  const [format, setFormat] = useState<ScanOutputFormat>('image')
  const [comparing, setComparing] = useState(false)
  const { result: scan } = task
  const busy = task.busy || opening

  /** What was made, or is being made, belongs to the corners and the filter before. */
  const drop = () => {
    task.clear()
    saved.dismiss()
    setComparing(false)
  }

  const choose = async () => {
    if (await pick()) drop()
  }

  const moveCorners = (quad: ScanQuad, message?: string) => {
    change(quad, message)
    drop()
  }

  const generate = () => {
    if (!photo) return
    saved.dismiss()
    setComparing(false)
    const { file, quad } = photo
    return task.run(
      (signal) => {
        if (!isValid(quad)) throw new FormatError('四角拖成了交叉的形状，请拉开四角围住纸张后再生成')
        return scanService.run('makeScan', [file, { quad, filter, maxSide: 2200 }], signal)
      },
      {
        done: ({ width, height, jpeg }) => `已生成扫描件 · ${width} × ${height} · ${byteSizeText(jpeg.size)}`,
        failed: '生成扫描件失败：',
        onError: 'clear',
      },
    )
  }

  const save = async () => {
    if (!scan) return
    if (format === 'image') await saved.save(scan.jpeg, '照片-扫描件.jpg', 'image/jpeg', '已保存到')
    else await saved.save(await pdfOfJpegs([scan.jpeg]), '照片-扫描件.pdf', 'application/pdf', '已保存到')
  }

  const action = !photo
    ? (['选择照片', AddPhotoAlternateRounded, choose] as const)
    : scan
      ? ([format === 'pdf' ? '保存 PDF' : '保存扫描件', SaveAltRounded, save] as const)
      : (['生成扫描件', AutoFixHighRounded, generate] as const)
  const [label, icon, run] = action

  return (
    <ToolPageChrome
      tool={tool}
      task={{ ...task, busy }}
      resultFile={saved}
      primaryLabel={opening ? '识别纸张中' : task.busy ? '处理中' : label}
      primaryIcon={icon}
      onPrimary={run}
      secondaryLabel={photo && '更换照片'}
      onSecondary={busy ? undefined : choose}
    >
      {!photo && (
        <PickPicture busy={busy} onPick={choose} label="选择纸质文档照片" hint="JPG / PNG / WebP · 本地处理" />
      )}
      {photo && (
        <ToolSectionPanel
          title="照片与纸张边界"
          subtitle={opening ? '正在自动识别纸张边界…' : `照片 · ${photo.full.width} × ${photo.full.height}`}
          trailing={
            <>
              <IconButton
                aria-label="重新自动识别"
                title="重新自动识别"
                disabled={busy}
                onClick={async () => (await findPaper()) && drop()}
              >
                <CenterFocusStrongRounded />
              </IconButton>
              <IconButton
                aria-label="改用整张照片"
                title="改用整张照片"
                disabled={busy}
                onClick={() => moveCorners(fullFrame(0.01), '已改用整张照片，可拖动四角只保留纸张')}
              >
                <CropFreeRounded />
              </IconButton>
            </>
          }
        >
          <CornerEditor picture={photo.picture} quad={photo.quad} onChange={moveCorners} disabled={opening} />
          <p className={styles.hint}>{photo.message}</p>
        </ToolSectionPanel>
      )}
      {photo && (
        <ToolSectionPanel title="扫描效果" subtitle={filterHints[filter]}>
          <SegmentedChoice
            label="扫描效果"
            options={filters}
            value={filter}
            onChange={(chosen) => {
              setFilter(chosen)
              drop()
            }}
          />
          <SegmentedChoice
            label="保存格式"
            options={formats}
            value={format}
            onChange={(chosen) => {
              setFormat(chosen)
              saved.dismiss()
            }}
          />
          <p className={styles.hint}>{formatHints[format]}</p>
          <p className={styles.hint}>找边、拉正、去阴影都在本机完成，不需要 AI 服务，也不会上传照片。</p>
        </ToolSectionPanel>
      )}
      {photo && scan && (
        <ToolSectionPanel
          title="扫描件预览"
          subtitle={[
            `${scan.width} × ${scan.height}`,
            byteSizeText(scan.jpeg.size),
            filters[filter],
            format === 'pdf' ? '单页 A4 PDF' : 'JPG 图片',
          ].join(' · ')}
          data-result
        >
          <PictureStage
            picture={comparing ? photo.picture : scan.picture}
            subject={comparing ? photo : scan}
            label={comparing ? '处理前的照片' : '扫描件'}
          />
          <ToolOptionSwitch
            title="对比原图"
            subtitle="打开后这里显示处理前的照片"
            value={comparing}
            onChange={setComparing}
          />
        </ToolSectionPanel>
      )}
    </ToolPageChrome>
  )
}

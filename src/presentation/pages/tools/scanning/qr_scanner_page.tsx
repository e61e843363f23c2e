import AddPhotoAlternateRounded from '@mui/icons-material/AddPhotoAlternateRounded'
import ContentCopyRounded from '@mui/icons-material/ContentCopyRounded'
import DeleteSweepRounded from '@mui/icons-material/DeleteSweepRounded'
import DownloadRounded from '@mui/icons-material/DownloadRounded'
import LinkRounded from '@mui/icons-material/LinkRounded'
import QrCode2Rounded from '@mui/icons-material/QrCode2Rounded'
import { useEffect, useState } from 'react'
import { agoText, type QrScanResult, toJson } from '@/domain/services/scanning/qr_scan_result'
import { byName, imageFiles } from '@/platform/files/import_filters'
import type { ScannedPicture } from '@/platform/images/code_jobs'
import { codeService } from '@/platform/workers/scanning/code_worker'
import { useCopy } from '@/presentation/models/use_copy'
import { useOpenedFile } from '@/presentation/models/use_opened_file'
import { useResultFile } from '@/presentation/models/use_result_file'
import { nothing, useToolTask } from '@/presentation/models/use_tool_task'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { Button } from '@/presentation/widgets/basics/button'
import { Icon } from '@/presentation/widgets/basics/icon'
import { PickPicture } from '@/presentation/widgets/fields/pick_picture'
import { ToolSectionPanel } from '@/presentation/widgets/panels/tool_section_panel'
import { FoundItem } from '@/presentation/widgets/results/found_item'
import { ToolResultPanel } from '@/presentation/widgets/results/tool_result_panel'
import { PictureStage } from '@/presentation/widgets/surfaces/picture_stage'
import styles from './qr_scanner_page.module.css'

interface DecodeRecord extends Pick<QrScanResult, 'text' | 'type'> {
  readonly time: Date
}

const longestHistory = 10

export function QrScannerPage({ tool }: ToolPageProps) {
  const task = useToolTask<ScannedPicture & { readonly name: string }>()
  const { pick } = useOpenedFile(task, { filter: imageFiles, open: byName(imageFiles), failed: '识别失败：' })
  const file = useResultFile(task)
  const copy = useCopy(task, '识别内容已复制')
  const copyEarlier = useCopy(task, '历史内容已复制')
  const [history, setHistory] = useState<readonly DecodeRecord[]>([])
  const { result: scanned, busy } = task
  const codes = scanned?.codes ?? []
  const isFound = codes.length > 0

  useEffect(() => {
    // The first scan may come when there is no network any more; a failure is told then.
    codeService.run('bringReader', []).catch(() => {})
  }, [])

  const scan = async () => {
    const picked = await pick()
    if (!picked) return
    task.clear()
    file.dismiss()
    task.say('正在定位并纠错二维码', 'plain')
    const scanned = await task.run(
      async (signal) => ({ name: picked.name, ...(await codeService.run('scanQrCodes', [picked], signal)) }),
      {
        done({ codes: [code, ...others] }) {
          if (!code) return nothing('未识别到有效二维码，请确认图像清晰且包含完整静区')
          return others.length > 0 ? `识别到 ${1 + others.length} 个二维码` : `识别成功 · ${code.type}`
        },
        failed: '识别失败：',
      },
    )
    const time = new Date()
    const records = scanned?.codes.map(({ text, type }) => ({ text, type, time })) ?? []
    setHistory((earlier) => [...records, ...earlier].slice(0, longestHistory))
  }

  return (
    <ToolPageChrome
      tool={tool}
      task={task}
      resultFile={file}
      primaryLabel={busy ? '识别中' : isFound ? '复制识别内容' : '选择二维码图片'}
      primaryIcon={isFound ? ContentCopyRounded : AddPhotoAlternateRounded}
      onPrimary={isFound ? () => copy(codes.map(({ text }) => text).join('\n')) : scan}
      secondaryLabel={scanned && '更换图片'}
      onSecondary={busy ? undefined : scan}
    >
      {scanned ? (
        <ToolSectionPanel title="二维码图像" subtitle={scanned.name}>
          <PictureStage picture={scanned.picture} label="二维码图像" />
        </ToolSectionPanel>
      ) : (
        <PickPicture
          busy={busy}
          onPick={scan}
          label="点击选择二维码图片"
          hint="支持 PNG、JPEG、WebP、BMP，自动旋转与反色重试"
        />
      )}
      {!isFound && (
        <ToolResultPanel title="识别结果" value="" placeholder="识别后在这里显示内容" footer="内容仅在本地解码" />
      )}
      {codes.map((code, at) => (
        <ToolResultPanel
          key={`${code.points[0]?.x} ${code.points[0]?.y}`}
          title={codes.length > 1 ? `识别结果 ${at + 1}` : '识别结果'}
          value={code.text}
          monospace
          onCopy={copy}
          copyLabel="复制识别内容"
          footer={
            <div className={styles.facts}>
              <span>{`${code.type} · QR 版本 ${code.qrVersion} · ${code.imageWidth}×${code.imageHeight}`}</span>
              <Button
                variant="outlined"
                startIcon={<DownloadRounded />}
                onClick={() => file.save(toJson(code), 'qr-scan-result.json', 'application/json')}
              >
                导出 JSON
              </Button>
            </div>
          }
        />
      ))}
      {history.length > 0 && (
        <ToolSectionPanel
          title="解码历史"
          subtitle="保留本次使用中最近 10 条结果"
          trailing={
            <Button variant="text" startIcon={<DeleteSweepRounded />} onClick={() => setHistory([])}>
              清空
            </Button>
          }
        >
          <ul>
            {history.map(({ text, type, time }) => (
              <FoundItem
                key={`${time.getTime()} ${text}`}
                text={text}
                leading={<Icon icon={type === '网址' ? LinkRounded : QrCode2Rounded} size={18} />}
                note={`${type} · ${agoText(time, new Date())}`}
                copyLabel="复制内容"
                onCopy={copyEarlier}
              />
            ))}
          </ul>
        </ToolSectionPanel>
      )}
    </ToolPageChrome>
  )
}

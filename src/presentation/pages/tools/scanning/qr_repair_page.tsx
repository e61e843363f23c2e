import AutoFixHighRounded from '@mui/icons-material/AutoFixHighRounded'
import DownloadRounded from '@mui/icons-material/DownloadRounded'
import UploadRounded from '@mui/icons-material/UploadRounded'
import type { ImageTransformResult } from '@/platform/images/write_picture'
import { codeService } from '@/platform/workers/scanning/code_worker'
import { slider } from '@/presentation/models/fields'
import { useForm } from '@/presentation/models/form'
import { useOpenedPicture } from '@/presentation/models/use_opened_picture'
import { useResultFile } from '@/presentation/models/use_result_file'
import { useToolTask } from '@/presentation/models/use_tool_task'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { PickPicture } from '@/presentation/widgets/fields/pick_picture'
import { ToolFields } from '@/presentation/widgets/fields/tool_fields'
import { ToolSectionPanel } from '@/presentation/widgets/panels/tool_section_panel'
import { EmptyResult } from '@/presentation/widgets/results/empty_result'
import { FilePicture } from '@/presentation/widgets/results/file_picture'
import { SaveButton } from '@/presentation/widgets/results/save_button'
import { PictureStage } from '@/presentation/widgets/surfaces/picture_stage'
import styles from './qr_repair_page.module.css'

const fields = {
  threshold: slider('黑白阈值', 128, { min: 40, max: 220 }),
  quietZone: slider('白色静区', 24, { min: 0, max: 128, step: 4, unit: 'px' }),
}

export function QrRepairPage({ tool }: ToolPageProps) {
  const task = useToolTask<ImageTransformResult>()
  const file = useResultFile(task)
  const form = useForm(fields)
  const { picture, opening, pick } = useOpenedPicture(task)
  const { result } = task
  const busy = task.busy || opening

  const choose = async () => {
    if (!(await pick())) return
    task.clear()
    file.dismiss()
  }
  const drop = () => {
    if (result || task.busy) task.clear()
    file.dismiss()
  }
  const repair = () => {
    if (!picture) return
    task.say('正在修复二维码…', 'plain')
    return task.run((signal) => codeService.run('repairQrCode', [picture.file, form.read()], signal), {
      done: ({ width, height }) => `已完成二值化与静区补足 · ${width} × ${height}`,
      failed: '修复失败：',
      onError: 'clear',
    })
  }
  const save = result && (() => file.save(result.bytes, 'repaired-qr.png', result.mimeType))

  const [label, icon, run] = !picture
    ? (['选择二维码图片', UploadRounded, choose] as const)
    : save
      ? (['下载修复结果', DownloadRounded, save] as const)
      : (['应用修复', AutoFixHighRounded, repair] as const)

  return (
    <ToolPageChrome
      tool={tool}
      task={{ ...task, busy }}
      resultFile={file}
      primaryLabel={busy ? '处理中' : label}
      primaryIcon={icon}
      onPrimary={run}
      secondaryLabel="更换图片"
      onSecondary={opening ? undefined : choose}
    >
      {picture ? (
        <ToolSectionPanel
          title="前后对比"
          subtitle="修复只增强现有图形，无法恢复已经缺失的二维码数据"
          trailing={<SaveButton label="导出修复结果" onSave={save} />}
          data-result
        >
          <div className={styles.pair}>
            <PictureStage picture={picture.raster} label="修复前" />
            {result ? <FilePicture file={result} label="修复后" /> : <EmptyResult text="等待处理" />}
          </div>
        </ToolSectionPanel>
      ) : (
        <PickPicture busy={busy} onPick={choose} />
      )}
      <ToolSectionPanel title="修复参数">
        <ToolFields form={form} onChange={drop} />
      </ToolSectionPanel>
    </ToolPageChrome>
  )
}

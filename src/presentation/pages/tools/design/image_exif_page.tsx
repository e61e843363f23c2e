import AutoFixHighRounded from '@mui/icons-material/AutoFixHighRounded'
import FolderOpenRounded from '@mui/icons-material/FolderOpenRounded'
import SaveAltRounded from '@mui/icons-material/SaveAltRounded'
import { nameFor } from '@/core/file_names'
import { byName, imageFiles } from '@/platform/files/import_filters'
import { readFile } from '@/platform/files/result_file_importer'
import { designService } from '@/platform/workers/design/design_worker'
import { useCopy } from '@/presentation/models/use_copy'
import { useOpenedFile } from '@/presentation/models/use_opened_file'
import { useResultFile } from '@/presentation/models/use_result_file'
import { useToolTask } from '@/presentation/models/use_tool_task'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { PickPicture } from '@/presentation/widgets/fields/pick_picture'
import { ToolSectionPanel } from '@/presentation/widgets/panels/tool_section_panel'
import { CopyButton } from '@/presentation/widgets/results/copy_button'
import { EmptyResult } from '@/presentation/widgets/results/empty_result'
import { FactList } from '@/presentation/widgets/results/fact_list'
import { FilePicture } from '@/presentation/widgets/results/file_picture'
import { exifLabel } from './exif_names'

/** Shows what a photo tells besides its picture, and makes a copy that tells nothing. */
export function ImageExifPage({ tool }: ToolPageProps) {
  const task = useToolTask<Awaited<ReturnType<typeof inspect>>>()
  const saved = useResultFile(task)
  const { opened: file, opening, pick } = useOpenedFile(task, { filter: imageFiles, open, failed: '读取失败：' })
  const busy = task.busy || opening
  const copy = useCopy(task)
  const { details = [], made } = task.result ?? {}

  const choose = async () => {
    const picked = await pick()
    if (!picked) return
    task.clear()
    saved.dismiss()
    task.say(`已选择 ${picked.name}`)
  }
  const run = () =>
    file &&
    task.run((signal) => inspect(new Blob([file.bytes]), signal), {
      done: ({ made }) => made.notice ?? '处理完成',
      onError: 'clear',
    })

  const save =
    made && file && (() => saved.save(made.bytes, nameFor(file.name, '无信息', made.extension), made.mimeType))

  const [label, icon, act] = !file
    ? (['选择图片', FolderOpenRounded, choose] as const)
    : save
      ? (['导出图片', SaveAltRounded, save] as const)
      : (['生成并准备导出', AutoFixHighRounded, run] as const)

  return (
    <ToolPageChrome
      tool={tool}
      task={{ ...task, busy }}
      resultFile={saved}
      primaryLabel={busy ? '处理中' : label}
      primaryIcon={icon}
      onPrimary={act}
      secondaryLabel={file && '重新选择图片'}
      onSecondary={file && !busy ? choose : undefined}
    >
      {file ? (
        <ToolSectionPanel title="实时预览" subtitle={file.name}>
          <FilePicture
            file={made ?? { bytes: file.bytes, mimeType: '' }}
            label={made ? '不含 EXIF 的副本' : '图片预览'}
          />
        </ToolSectionPanel>
      ) : (
        <PickPicture busy={busy} onPick={choose} label="选择图片" />
      )}
      <ToolSectionPanel
        data-result
        title="生成结果"
        trailing={
          <CopyButton
            label="复制结果"
            onCopy={made && (() => copy(details.map(([name, value]) => `${name}: ${value}`).join('\n')))}
          />
        }
      >
        {made ? (
          <FactList facts={details.map(([name, value]) => [exifLabel(name), value])} />
        ) : (
          <EmptyResult text="选择图片后查看元数据，并得到不含 EXIF 的副本" />
        )}
      </ToolSectionPanel>
    </ToolPageChrome>
  )
}

const open = (file: File) => readFile(byName(imageFiles)(file))

async function inspect(picture: Blob, signal: AbortSignal) {
  const details = await designService.run('exifInfo', [picture], signal)
  return { details, made: await designService.run('clearExif', [picture], signal) }
}

import AddPhotoAlternateRounded from '@mui/icons-material/AddPhotoAlternateRounded'
import GifBoxRounded from '@mui/icons-material/GifBoxRounded'
import SaveAltRounded from '@mui/icons-material/SaveAltRounded'
import { FormatError } from '@/core/errors'
import { nameFor } from '@/core/file_names'
import { byteSizeText } from '@/core/number_text'
import type { MadeFile } from '@/platform/images/write_picture'
import { pictureService } from '@/platform/workers/images/picture_worker'
import { choice, slider } from '@/presentation/models/fields'
import { useForm } from '@/presentation/models/form'
import { useLongWork } from '@/presentation/models/use_long_work'
import { usePictureList } from '@/presentation/models/use_picture_list'
import { useResultFile } from '@/presentation/models/use_result_file'
import { useToolTask } from '@/presentation/models/use_tool_task'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { PickPicture } from '@/presentation/widgets/fields/pick_picture'
import { PictureList } from '@/presentation/widgets/fields/picture_list'
import { ToolFields } from '@/presentation/widgets/fields/tool_fields'
import { ToolSectionPanel } from '@/presentation/widgets/panels/tool_section_panel'
import { FilePicture } from '@/presentation/widgets/results/file_picture'

const fields = {
  seconds: slider('每张停留', 0.5, { min: 0.05, max: 5, step: 0.05, unit: '秒' }),
  width: choice('宽度', { 240: '240', 320: '320', 480: '480', 640: '640' }, { start: '480' }),
}

export function ImageToGifPage({ tool }: ToolPageProps) {
  const task = useToolTask<MadeFile>()
  const file = useResultFile(task)
  const form = useForm(fields)
  const { pictures, change, opening, add } = usePictureList(task, 50)
  const busy = task.busy || opening
  useLongWork(task, file)
  const { result } = task

  const make = () =>
    task.run((signal, report) => {
      if (pictures.length < 2) throw new FormatError('请至少选择 2 张图片')
      const { seconds, width } = form.read()
      const options = { width: Number(width), delay: Math.round(seconds * 100) }
      return pictureService.run('animatePictures', [pictures.map(({ file }) => file), options, report], signal)
    })

  const name = nameFor(pictures[0]?.file.name ?? '', '动图', 'gif')
  const action = result
    ? (['保存图片', SaveAltRounded, () => file.save(result.bytes, name, result.mimeType)] as const)
    : pictures.length > 0
      ? (['生成 GIF', GifBoxRounded, make] as const)
      : (['选择图片', AddPhotoAlternateRounded, add] as const)
  const [label, icon, run] = action

  return (
    <ToolPageChrome
      tool={tool}
      task={{ ...task, busy }}
      resultFile={file}
      primaryLabel={busy ? '处理中' : label}
      primaryIcon={icon}
      onPrimary={run}
      secondaryLabel={pictures.length > 0 ? '添加图片' : undefined}
      onSecondary={busy ? undefined : add}
    >
      {pictures.length === 0 && <PickPicture busy={busy} onPick={add} hint="可选 2 到 50 张 · 本地处理" />}
      {pictures.length > 0 && (
        <>
          <ToolSectionPanel title="图片" subtitle="拖动左侧手柄可调整顺序">
            <PictureList pictures={pictures} disabled={busy} onChange={change} />
          </ToolSectionPanel>
          <ToolSectionPanel title="参数">
            <ToolFields form={form} onChange={task.dropResult} />
          </ToolSectionPanel>
        </>
      )}
      {result && (
        <ToolSectionPanel title="动图预览" subtitle={byteSizeText(result.bytes.length)} data-result>
          <FilePicture file={result} label="生成的动图" />
        </ToolSectionPanel>
      )}
    </ToolPageChrome>
  )
}

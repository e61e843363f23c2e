import AddPhotoAlternateRounded from '@mui/icons-material/AddPhotoAlternateRounded'
import SaveAltRounded from '@mui/icons-material/SaveAltRounded'
import { useMemo } from 'react'
import { FormatError } from '@/core/errors'
import { nameFor } from '@/core/file_names'
import { previewMerged } from '@/platform/images/merged_picture'
import type { MadeFile } from '@/platform/images/write_picture'
import { pictureService } from '@/platform/workers/images/picture_worker'
import { choice, color, slider } from '@/presentation/models/fields'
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
import { PictureStage } from '@/presentation/widgets/surfaces/picture_stage'

const fields = {
  direction: choice('方向', { down: '竖向', across: '横向' }),
  gap: slider('间距', 0, { min: 0, max: 100, unit: 'px' }),
  ground: color('底色', '#FFFFFF'),
  type: choice('格式', { 'image/jpeg': 'JPG', 'image/png': 'PNG' }),
}

export function ImageMergePage({ tool }: ToolPageProps) {
  const task = useToolTask<MadeFile>()
  const file = useResultFile(task)
  const form = useForm(fields)
  const { pictures, change, opening, add } = usePictureList(task, 30)
  const busy = task.busy || opening
  useLongWork(task, file)
  const { direction, gap } = form.shown
  const ground = form.peek()?.ground ?? '#FFFFFF'
  const merged = useMemo(
    () => (pictures.length > 1 ? previewMerged(pictures, { direction, gap, ground }) : undefined),
    [pictures, direction, gap, ground],
  )

  const save = async () => {
    const made = await task.run((signal, report) => {
      if (pictures.length < 2) throw new FormatError('请至少选择 2 张图片')
      const files = pictures.map(({ file }) => file)
      const sizes = pictures.map(({ full }) => full)
      return pictureService.run('mergePictures', [files, sizes, form.read(), report], signal)
    })
    if (!made) return
    const name = nameFor(pictures[0]?.file.name ?? '', '拼接', made.extension)
    await file.save(made.bytes, name, made.mimeType, made.notice && `${made.notice}。已导出到`)
  }

  return (
    <ToolPageChrome
      tool={tool}
      task={{ ...task, busy }}
      resultFile={file}
      primaryLabel={busy ? '处理中' : pictures.length > 0 ? '保存图片' : '选择图片'}
      primaryIcon={pictures.length > 0 ? SaveAltRounded : AddPhotoAlternateRounded}
      onPrimary={pictures.length > 0 ? save : add}
      secondaryLabel={pictures.length > 0 ? '添加图片' : undefined}
      onSecondary={busy ? undefined : add}
    >
      {pictures.length === 0 ? (
        <PickPicture busy={busy} onPick={add} hint="可选 2 到 30 张 · 本地处理" />
      ) : (
        <>
          {merged && (
            <ToolSectionPanel title="图片预览">
              <PictureStage label="图片预览" picture={merged} />
            </ToolSectionPanel>
          )}
          <ToolSectionPanel title="图片" subtitle="拖动左侧手柄可调整顺序">
            <PictureList pictures={pictures} onChange={change} disabled={busy} />
          </ToolSectionPanel>
          <ToolSectionPanel title="参数">
            <ToolFields form={form} />
          </ToolSectionPanel>
        </>
      )}
    </ToolPageChrome>
  )
}

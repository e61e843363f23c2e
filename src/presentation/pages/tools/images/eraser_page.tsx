import AutoFixHighRounded from '@mui/icons-material/AutoFixHighRounded'
import FolderOpenRounded from '@mui/icons-material/FolderOpenRounded'
import SaveAltRounded from '@mui/icons-material/SaveAltRounded'
import { useMemo, useRef, useState } from 'react'
import { asUser } from '@/application/as_user'
import { FormatError } from '@/core/errors'
import { nameFor } from '@/core/file_names'
import { inpaint } from '@/data/remote/inpaint_api'
import type { Marks, Patch } from '@/platform/images/eraser_jobs'
import type { Stroke } from '@/platform/images/strokes'
import type { ImageTransformResult } from '@/platform/images/write_picture'
import { pictureService } from '@/platform/workers/images/picture_worker'
import { slider } from '@/presentation/models/fields'
import { useForm } from '@/presentation/models/form'
import { useHeldPage } from '@/presentation/models/use_held_page'
import { useNewest } from '@/presentation/models/use_newest'
import { useOpenedPicture } from '@/presentation/models/use_opened_picture'
import { useResultFile } from '@/presentation/models/use_result_file'
import { useToolTask } from '@/presentation/models/use_tool_task'
import { useUndo } from '@/presentation/models/use_undo'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import { useNavigator } from '@/presentation/routing/page_stack'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { Button } from '@/presentation/widgets/basics/button'
import { confirmLeaving } from '@/presentation/widgets/dialogs/confirm_dialog'
import { PickPicture } from '@/presentation/widgets/fields/pick_picture'
import { ToolFields } from '@/presentation/widgets/fields/tool_fields'
import { ToolOptionSwitch } from '@/presentation/widgets/fields/tool_option_switch'
import { ToolSectionPanel } from '@/presentation/widgets/panels/tool_section_panel'
import { PictureStage } from '@/presentation/widgets/surfaces/picture_stage'
import styles from './eraser_page.module.css'
import { describePicture } from './image_tool_page'
import { StrokeCanvas } from './stroke_canvas'

const fields = { brush: slider('画笔', 4, { min: 1, max: 15, step: 0.5, unit: '%' }) }

interface EraserPageProps extends ToolPageProps {
  /** Fills what is marked. */
  erase: (file: File, patches: readonly Patch[], marks: Marks, signal: AbortSignal) => Promise<Patch>
  /** Said below the picture. */
  hint: string
  /** What can be chosen, and where it is worked on. */
  takes: string
}

/** Mark, take away, look, mark again or save. Every step can be taken back. */
function EraserPage({ tool, erase, hint, takes }: EraserPageProps) {
  const navigator = useNavigator()
  const task = useToolTask<Patch | ImageTransformResult>()
  const file = useResultFile(task)
  const form = useForm(fields)
  const { picture, opening, pick } = useOpenedPicture(task)
  const steps = useUndo<Stroke | Patch>()
  const saved = useRef<typeof steps.done>(undefined)
  const [comparing, setComparing] = useState(false)
  const busy = task.busy || opening

  const patches = useMemo(() => steps.done.filter((step): step is Patch => 'pixels' in step), [steps.done])
  const lastPatch = steps.done.findLastIndex((step) => 'pixels' in step)
  const strokes = steps.done.slice(lastPatch + 1).filter((step): step is Stroke => 'points' in step)

  const seen = useMemo(() => (picture && patches.length > 0 ? { picture, patches } : undefined), [picture, patches])
  const { result: erased } = useNewest(
    picture,
    seen,
    ({ picture: { raster, full }, patches }, signal) =>
      pictureService.run('showPatches', [raster, full, patches], signal),
    task.fail,
  )

  useHeldPage(steps.canUndo, () => {
    const isKept = !steps.canUndo || steps.done === saved.current
    return isKept || confirmLeaving(navigator, '离开并丢掉修改？', '修改后的图片还没有保存，离开后不能恢复。')
  })

  const choose = async () => {
    const opened = await pick()
    if (!opened) return
    task.clear()
    file.dismiss()
    steps.clear()
    if (opened.notice) task.say(opened.notice)
  }

  const fill = async () => {
    const patch = await task.run(
      (signal) => {
        if (!picture || strokes.length === 0) throw new FormatError('请先涂抹要去除的水印')
        const { width, height } = picture.raster
        return erase(picture.file, patches, { width, height, strokes }, signal)
      },
      { done: '已去除，可继续涂抹或保存图片' },
    )
    if (patch) steps.add(patch)
  }

  const save = async () => {
    if (!picture) return
    const made = await task.run((signal) => pictureService.run('saveErased', [picture.file, patches], signal))
    if (!made) return
    const name = nameFor(picture.file.name, '去水印', made.extension)
    const said = made.notice && `${made.notice}。已导出到`
    if (await file.save(made.bytes, name, made.mimeType, said)) saved.current = steps.done
  }

  const isFinished = patches.length > 0 && strokes.length === 0
  const action = !picture
    ? (['选择图片', FolderOpenRounded, choose] as const)
    : isFinished
      ? (['保存图片', SaveAltRounded, save] as const)
      : (['去水印', AutoFixHighRounded, fill] as const)
  const [label, icon, run] = action

  return (
    <ToolPageChrome
      tool={tool}
      task={{ ...task, busy }}
      resultFile={file}
      primaryLabel={busy ? '处理中' : label}
      primaryIcon={icon}
      onPrimary={run}
      secondaryLabel={picture && '更换图片'}
      onSecondary={busy ? undefined : choose}
    >
      {!picture && <PickPicture busy={busy} onPick={choose} label="选择要去水印的图片" hint={takes} />}
      {picture && (
        <ToolSectionPanel title="图片预览" subtitle={describePicture(picture)}>
          <PictureStage label="图片预览" subject={picture} picture={(!comparing && erased) || picture.raster}>
            <div className={styles.marks} inert={busy}>
              <StrokeCanvas
                width={picture.raster.width}
                height={picture.raster.height}
                label="涂抹要去除的地方"
                strokes={strokes}
                brush={{
                  colour: '#ff2d2d',
                  width: (Math.min(picture.raster.width, picture.raster.height) * form.shown.brush) / 100,
                  erases: false,
                }}
                onStroke={steps.add}
              />
            </div>
          </PictureStage>
          <p className={styles.hint}>{hint}</p>
          {erased && <ToolOptionSwitch title="对比原图" value={comparing} onChange={setComparing} />}
          <ToolFields form={form} />
          <div className={styles.actions}>
            <Button variant="soft" disabled={busy || !steps.canUndo} onClick={() => steps.undo()}>
              撤销
            </Button>
            <Button variant="soft" disabled={busy || strokes.length === 0} onClick={() => steps.undo(strokes.length)}>
              清除标记
            </Button>
          </div>
        </ToolSectionPanel>
      )}
    </ToolPageChrome>
  )
}

export const ImageEraserLocalPage = ({ tool }: ToolPageProps) => (
  <EraserPage
    tool={tool}
    hint="涂抹水印，用周围的画面补上"
    takes="JPG / PNG / WebP · 本地处理"
    erase={(file, patches, marks, signal) => pictureService.run('eraseMarks', [file, patches, marks], signal)}
  />
)

export const ImageWatermarkEraserPage = ({ tool }: ToolPageProps) => (
  <EraserPage tool={tool} hint="标记处的画面会上传到去水印服务处理" takes="JPG / PNG / WebP" erase={eraseByService} />
)

async function eraseByService(file: File, patches: readonly Patch[], marks: Marks, signal: AbortSignal) {
  const packed = await pictureService.run('packMarks', [file, patches, marks], signal)
  const answer = await asUser((token) => inpaint(packed, token, signal))
  return pictureService.run('unpackMarks', [packed, answer], signal)
}

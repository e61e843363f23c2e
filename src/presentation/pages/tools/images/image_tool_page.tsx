import FolderOpenRounded from '@mui/icons-material/FolderOpenRounded'
import SaveAltRounded from '@mui/icons-material/SaveAltRounded'
import { useMemo, useState } from 'react'
import { FormatError } from '@/core/errors'
import { nameFor } from '@/core/file_names'
import { byteSizeText } from '@/core/number_text'
import type { MadeFile } from '@/platform/images/write_picture'
import { type Fields, type Form, useForm, type Values } from '@/presentation/models/form'
import { useLongWork } from '@/presentation/models/use_long_work'
import { type OpenedPictureFile, useOpenedPicture } from '@/presentation/models/use_opened_picture'
import { useResultFile } from '@/presentation/models/use_result_file'
import { useToolTask } from '@/presentation/models/use_tool_task'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { Button } from '@/presentation/widgets/basics/button'
import { Icon } from '@/presentation/widgets/basics/icon'
import { PickPicture } from '@/presentation/widgets/fields/pick_picture'
import { ToolFields } from '@/presentation/widgets/fields/tool_fields'
import { ToolOptionSwitch } from '@/presentation/widgets/fields/tool_option_switch'
import { ToolSectionPanel } from '@/presentation/widgets/panels/tool_section_panel'
import { PictureStage } from '@/presentation/widgets/surfaces/picture_stage'
import styles from './image_tool_page.module.css'
import type { AnyPictureTool } from './picture_tool'
import { PieceLayer } from './piece_layer'
import { usePicturePreview } from './use_picture_preview'

/** Pick, see the effect while changing settings, save. */
export function ImageToolPage({ tool, row }: ToolPageProps & { row: AnyPictureTool }) {
  const task = useToolTask<MadeFile>()
  const file = useResultFile(task)
  const form = useForm(row.fields)
  const { picture, opening, pick } = useOpenedPicture(task, { mode: row.mode })
  const [comparing, setComparing] = useState(false)

  const valuesNow = (values: Values<Fields> | undefined) =>
    values && picture && { picture, options: row.options?.(values, picture) ?? values }
  // The same object until a setting changes.
  // biome-ignore lint/correctness/useExhaustiveDependencies: the form's values follow from what it shows
  const settings = useMemo(() => valuesNow(form.peek()), [form.shown, picture])
  const preview = usePicturePreview(row, picture, settings, task)
  // Some previews are the finished file, which is then only saved.
  const making = task.busy || preview.progress !== undefined
  useLongWork({ busy: making, result: preview.made ?? task.result }, file)

  const choose = async () => {
    const opened = await pick()
    if (!opened) return
    task.clear()
    file.dismiss()
    form.reset()
    form.fill({ ...row.start?.(opened), ...opened.start })
    const refusal = row.refuses?.(opened)
    if (refusal) task.say(refusal, 'error')
    else if (opened.notice) task.say(opened.notice)
  }

  const save = async () => {
    const result = await task.run(async (signal, report) => {
      const settings = valuesNow(form.read())
      if (!settings) throw new Error('there is no picture')
      const refusal = row.refuses?.(settings.picture)
      if (refusal) throw new FormatError(refusal)
      const latest = await preview.latest()
      signal.throwIfAborted()
      return latest ?? row.make(settings.picture, settings.options, signal, report)
    })
    if (!result || !picture) return
    const done = typeof row.done === 'function' ? row.done(result) : row.done
    const name = nameFor(picture.file.name, done, result.extension)
    await file.save(result.bytes, name, result.mimeType, result.notice && `${result.notice}。已导出到`)
  }

  const halt = () => {
    preview.stop()
    task.halt()
  }

  const settingsForm: Form = {
    ...form,
    set(name, value) {
      // What was wrong with the setting before may no longer be.
      if (task.notice?.kind === 'error') task.clear()
      const shown = { ...form.shown, [name]: value }
      form.fill({ [name]: value, ...(picture && row.follow?.(name, shown, picture)) })
    },
  }

  const preparing = picture && row.prepares?.(form.shown)
  const busy = task.busy || opening || preparing !== undefined
  const Layer = row.layer
  return (
    <ToolPageChrome
      tool={tool}
      task={{ ...task, busy, progress: task.progress ?? preparing ?? preview.progress }}
      resultFile={file}
      primaryLabel={busy ? '处理中' : picture ? (row.saveLabel ?? '保存图片') : '选择图片'}
      primaryIcon={picture ? SaveAltRounded : FolderOpenRounded}
      onPrimary={picture ? save : choose}
      secondaryLabel={task.busy ? '停止' : picture && '更换图片'}
      onSecondary={task.busy ? halt : opening ? undefined : choose}
    >
      {!picture && <PickPicture busy={busy} onPick={choose} />}
      {picture && (
        <ToolSectionPanel title="图片预览" subtitle={describePicture(picture)}>
          <PictureStage label="图片预览" subject={picture} framed={row.framed} {...preview.look(picture, comparing)}>
            {Layer && <Layer form={form} picture={picture} task={task} />}
            {preview.piece && <PieceLayer {...preview.piece} />}
          </PictureStage>
          {preview.piece && <p className={styles.hint}>按原始大小显示一部分，拖动可看别处</p>}
          {preview.progress !== undefined ? (
            <p className={styles.told}>正在处理 {Math.floor(preview.progress * 100)}%</p>
          ) : (
            row.preview === 'made' && <SizeChange picture={picture} made={preview.made} />
          )}
          {row.tells && <p className={styles.told}>{row.tells(form.shown, picture)}</p>}
          {preview.hasEffect && <ToolOptionSwitch title="对比原图" value={comparing} onChange={setComparing} />}
        </ToolSectionPanel>
      )}
      {picture && (Object.keys(row.fields).length > 0 || row.buttons) && (
        <ToolSectionPanel title="参数">
          <ToolFields form={settingsForm} panelTitle="参数" />
          {row.buttons && (
            <div className={styles.buttons}>
              {row.buttons.map(({ label, icon, press }) => (
                <Button
                  key={label}
                  variant="soft"
                  startIcon={icon && <Icon icon={icon} size={20} />}
                  onClick={() => form.fill(press(form.shown, picture))}
                >
                  {label}
                </Button>
              ))}
            </div>
          )}
        </ToolSectionPanel>
      )}
    </ToolPageChrome>
  )
}

export function describePicture({ picked, full, frames }: OpenedPictureFile): string {
  const length = frames === undefined ? '' : ` · ${frames} 帧`
  return `${picked.name} · ${full.width} × ${full.height}${length} · ${byteSizeText(picked.size)}`
}

/** The sizes of the picked file and the finished one. It has its place before that is made: the settings below never move. */
function SizeChange({ picture, made }: { picture: OpenedPictureFile; made: MadeFile | undefined }) {
  return (
    <p className={styles.told} role="status">
      {made ? sizeChange(picture, made) : `${byteSizeText(picture.picked.size)} → …`}
    </p>
  )
}

function sizeChange({ picked, full }: OpenedPictureFile, { bytes, width, height, notice }: MadeFile): string {
  const before = picked.size
  const after = bytes.length
  const sizes = `${byteSizeText(before)} → ${byteSizeText(after)}`
  const saved = Math.round((1 - after / before) * 100)
  if (saved <= 0) return notice ?? sizes
  return `${sizes} · 减小 ${saved}%${width === full.width ? '' : ` · ${width} × ${height}`}`
}

import FolderOpenRounded from '@mui/icons-material/FolderOpenRounded'
import SaveAltRounded from '@mui/icons-material/SaveAltRounded'
import Button from '@mui/material/Button'
import { type ComponentType, useMemo, useState } from 'react'
import { FormatError } from '@/core/errors'
import { byteSizeText } from '@/core/number_text'
import type { PictureMode } from '@/platform/images/picture_jobs'
import type { MadeFile } from '@/platform/images/write_picture'
import { pictureService } from '@/platform/workers/images/picture_worker'
import { type Fields, type Form, type Shown, useForm, type Values } from '@/presentation/models/form'
import { useNewest } from '@/presentation/models/use_newest'
import { type OpenedPictureFile, useOpenedPicture } from '@/presentation/models/use_opened_picture'
import { useResultFile } from '@/presentation/models/use_result_file'
import { type ToolTask, useToolTask } from '@/presentation/models/use_tool_task'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { Icon, type IconSource } from '@/presentation/widgets/basics/icon'
import { PickPicture } from '@/presentation/widgets/fields/pick_picture'
import { ToolFields } from '@/presentation/widgets/fields/tool_fields'
import { ToolOptionSwitch } from '@/presentation/widgets/fields/tool_option_switch'
import { ToolSectionPanel } from '@/presentation/widgets/panels/tool_section_panel'
import { PictureStage } from '@/presentation/widgets/surfaces/picture_stage'
import styles from './image_tool_page.module.css'
import { PieceLayer, usePiece } from './piece_layer'

/** A tool that changes one picture: its settings, and how they meet the operation of its mode. */
export interface PictureTool<F extends Fields = Fields> {
  /** Shows the effect of its settings and measures their first values. */
  readonly mode?: PictureMode
  readonly make: (
    picture: OpenedPictureFile,
    options: Values<F>,
    signal: AbortSignal,
    report?: (done: number) => void,
  ) => Promise<MadeFile>
  /** "保存图片" unless given. */
  readonly saveLabel?: string
  /** IMG_1.jpg is saved as IMG_1-sharpened.jpg. */
  readonly suffix: string | ((made: MadeFile) => string)
  readonly fields: F
  /** First values that depend on the picture; what the operation measures comes by itself. */
  readonly start?: (picture: OpenedPictureFile) => Partial<Shown<F>>
  /** What else changes with a setting, such as the height with the width. */
  readonly follow?: (changed: keyof F, shown: Shown<F>, picture: OpenedPictureFile) => Partial<Shown<F>>
  /** Buttons that set several settings at once. */
  readonly buttons?: readonly PictureButton<F>[]
  /** Lies over the picture and sets something by touch. */
  // biome-ignore lint/suspicious/noExplicitAny: a layer knows only the settings that it sets
  readonly layer?: ComponentType<PictureLayerProps<any>>
  /**
   * "made" shows the finished file with its size, "source" the picture as it is, "piece" the effect on a part at full
   * size; else the effect on a small picture is shown.
   */
  readonly preview?: 'effect' | 'piece' | 'made' | 'source'
  /** Why the tool can do nothing for this picture. */
  readonly refuses?: (picture: OpenedPictureFile) => string | undefined
  /** Said below the picture, such as the size of what will be cut out. */
  readonly tells?: (shown: Shown<F>, picture: OpenedPictureFile) => string
  /** What the operation gets; the settings' values unless given. */
  readonly options?: (values: Values<F>, picture: OpenedPictureFile) => Readonly<Record<string, unknown>>
}

interface PictureButton<F extends Fields> {
  readonly label: string
  readonly icon?: IconSource
  readonly press: (shown: Shown<F>, picture: OpenedPictureFile) => Partial<Shown<F>>
}

export interface PictureLayerProps<F extends Fields = Fields> {
  readonly form: Form<F>
  readonly picture: OpenedPictureFile
  readonly task: Pick<ToolTask<unknown>, 'say'>
}

// biome-ignore lint/suspicious/noExplicitAny: each tool has settings of its own
export type AnyPictureTool = PictureTool<any>

export function pictureTool<F extends Fields>(row: PictureTool<F>): AnyPictureTool {
  return row
}

/** A tool whose file is the picture after its mode's work. */
export function transformTool<F extends Fields>(row: Omit<PictureTool<F>, 'make'> & { readonly mode: PictureMode }) {
  return pictureTool<F>({
    ...row,
    make: ({ file }, options, signal, report) =>
      pictureService.run('makePicture', [file, row.mode, options, report], signal),
  })
}

/** Pick, see the effect while changing settings, save. */
export function ImageToolPage({ tool, row }: ToolPageProps & { row: AnyPictureTool }) {
  const task = useToolTask<MadeFile>()
  const file = useResultFile(task)
  const form = useForm(row.fields)
  const { picture, opening, pick } = useOpenedPicture(task, row.mode)
  const [comparing, setComparing] = useState(false)
  const { mode, preview = mode ? 'effect' : 'source', saveLabel = '保存图片' } = row

  const valuesNow = (values: Values<Fields> | undefined) =>
    values && picture && { picture, options: row.options?.(values, picture) ?? values }
  // The same object until a setting changes.
  // biome-ignore lint/correctness/useExhaustiveDependencies: the form's values follow from what it shows
  const settings = useMemo(() => valuesNow(form.peek()), [form.shown, picture])
  const { piece, place, move } = usePiece(preview === 'piece' ? picture : undefined, task)
  const source = preview === 'piece' ? piece : picture?.raster
  const seen = useMemo(
    () =>
      mode && (preview === 'effect' || preview === 'piece') && settings && source
        ? { source, mode, options: settings.options }
        : undefined,
    [mode, preview, settings, source],
  )
  const effect = useNewest(
    seen,
    ({ source, options, mode }, signal) => pictureService.run('showPreview', [source, mode, options], signal),
    task.fail,
  )
  const made = useNewest(
    preview === 'made' ? settings : undefined,
    async (settings, signal) => {
      const made = await row.make(settings.picture, settings.options, signal)
      return { made, bitmap: await createImageBitmap(new Blob([made.bytes], { type: made.mimeType })) }
    },
    task.fail,
  )
  const changed = effect.result ?? made.result?.bitmap

  const choose = async () => {
    const opened = await pick()
    if (!opened) return
    task.clear()
    file.dismiss()
    form.reset()
    form.fill({ ...row.start?.(opened), ...opened.start })
    const refusal = row.refuses?.(opened)
    if (refusal) task.say(refusal, 'error')
    else if (opened.isAnimated) task.say('动图只处理第一帧')
  }

  const save = async () => {
    const result = await task.run(async (signal, report) => {
      const settings = valuesNow(form.read())
      if (!settings) throw new Error('there is no picture')
      const refusal = row.refuses?.(settings.picture)
      if (refusal) throw new FormatError(refusal)
      return made.isCurrent && made.result
        ? made.result.made
        : row.make(settings.picture, settings.options, signal, report)
    })
    if (!result || !picture) return
    const suffix = typeof row.suffix === 'function' ? row.suffix(result) : row.suffix
    const name = `${picture.file.name.replace(/\.[^.]*$/, '')}${suffix && `-${suffix}`}.${result.extension}`
    await file.save(result.bytes, name, result.mimeType, result.notice && `${result.notice}。已导出到`)
  }

  const settingsForm: Form = {
    ...form,
    set(name, value) {
      const shown = { ...form.shown, [name]: value }
      form.fill({ [name]: value, ...(picture && row.follow?.(name, shown, picture)) })
    },
  }

  const busy = task.busy || opening
  const Layer = row.layer
  return (
    <ToolPageChrome
      tool={tool}
      task={{ ...task, busy }}
      resultFile={file}
      primaryLabel={busy ? '处理中' : picture ? saveLabel : '选择图片'}
      primaryIcon={picture ? SaveAltRounded : FolderOpenRounded}
      onPrimary={picture ? save : choose}
      secondaryLabel={picture && '更换图片'}
      onSecondary={busy ? undefined : choose}
    >
      {!picture && <PickPicture busy={busy} onPick={choose} />}
      {picture && (
        <ToolSectionPanel title="图片预览" subtitle={describePicture(picture)}>
          <PictureStage
            label="图片预览"
            subject={picture}
            picture={comparing || !changed ? (source ?? picture.raster) : changed}
          >
            {Layer && <Layer form={form} picture={picture} task={task} />}
            {piece && <PieceLayer picture={picture} piece={piece} place={place} onMove={move} />}
          </PictureStage>
          {piece && <p className={styles.hint}>按原始大小显示一部分，拖动可看别处</p>}
          {made.result && <Saving before={picture.file.size} made={made.result.made} />}
          {row.tells && <p className={styles.told}>{row.tells(form.shown, picture)}</p>}
          {preview !== 'source' && <ToolOptionSwitch title="对比原图" value={comparing} onChange={setComparing} />}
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

export function describePicture({ file, full }: OpenedPictureFile): string {
  return `${file.name} · ${full.width} × ${full.height} · ${byteSizeText(file.size)}`
}

/** What the finished file saves against the picked one. */
function Saving({ before, made }: { before: number; made: MadeFile }) {
  const after = made.bytes.length
  const saved = Math.round((1 - after / before) * 100)
  return (
    <p className={styles.told} role="status">
      {after < before
        ? `${byteSizeText(before)} → ${byteSizeText(after)} · 减小 ${saved}%`
        : '原图已经足够小，未再压缩'}
    </p>
  )
}

import DownloadRounded from '@mui/icons-material/DownloadRounded'
import InfoOutlineRounded from '@mui/icons-material/InfoOutlineRounded'
import VideoFileRounded from '@mui/icons-material/VideoFileRounded'
import { baseName } from '@/core/file_names'
import type { MediaProcessResult } from '@/domain/services/media/media_model'
import { sizeText, timeText } from '@/domain/services/video/video_texts'
import * as VideoEditService from '@/platform/media/video_edit_service'
import { type Form, useForm } from '@/presentation/models/form'
import { useAwakeScreen } from '@/presentation/models/use_awake_screen'
import { useResultFile } from '@/presentation/models/use_result_file'
import { useToolTask } from '@/presentation/models/use_tool_task'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { ToolFields } from '@/presentation/widgets/fields/tool_fields'
import { ToolSectionPanel } from '@/presentation/widgets/panels/tool_section_panel'
import { FilePicture } from '@/presentation/widgets/results/file_picture'
import { SoundPlayer } from '@/presentation/widgets/surfaces/sound_player'
import { VideoPlayer } from '@/presentation/widgets/surfaces/video_player'
import { ClipFigures } from './clip_figures'
import { PickClip } from './pick_clip'
import { SecondPicturePanel } from './second_picture_panel'
import { type Clip, useClip } from './use_clip'
import { useSecondPicture } from './use_second_picture'
import type { AnyVideoTool, ClipResultProps, ClipViewProps } from './video_tool'
import styles from './video_tool_page.module.css'

/** Pick a clip, set what shall become of it, make it, see it, save it. */
export function VideoToolPage({ tool, row }: ToolPageProps & { row: AnyVideoTool }) {
  const task = useToolTask<object>()
  const file = useResultFile(task)
  const form = useForm(row.fields)
  const { clip, opening, pick } = useClip(task, row)
  const second = useSecondPicture(task, row)
  const { result } = task
  const busy = task.busy || opening || second.opening
  useAwakeScreen(busy)

  const choose = async () => {
    const opened = await pick()
    if (!opened) return
    file.dismiss()
    form.fill(row.start?.(opened) ?? {})
    task.say(row.ready(opened))
  }

  const work = async () => {
    if (!clip) return
    task.clear()
    await task.run(
      (signal, report) => {
        const say = (text: string) => signal.aborted || task.say(text, 'plain')
        const show = (result: object) => signal.aborted || task.renew(result)
        return row.operate({ ...form.read(), clip }, { signal, report, say, show })
      },
      { done: (result) => row.done(result, { ...form.read(), clip }), failed: row.failed },
    )
  }

  const save = async () => {
    if (!clip || !result) return
    const { suffix = '', name = baseName(clip.file.name), said } = row.save
    const ending = typeof suffix === 'function' ? suffix(result, { ...form.read(), clip }) : suffix
    const made = row.save.file ? await row.save.file(result, clip) : (result as MediaProcessResult)
    await file.save(made.bytes, `${name}${ending}.${made.extension}`, made.mimeType, said)
  }

  const settings: Form = {
    ...form,
    fields: { ...row.fields, ...(clip && row.fit?.(clip)) },
    set(name, value) {
      const shown = { ...form.shown, [name]: value }
      form.fill({ [name]: value, ...(clip && row.follow?.(name, shown, clip)) })
      // What was wrong with the settings may be no more.
      if (task.notice?.kind === 'error') task.clear()
      else task.dropResult()
    },
  }

  const choosePicture = async () => {
    const opened = await second.pick()
    if (!opened || !row.picture) return
    settings.set(row.picture.field as string, opened)
    task.say(row.picture.ready(opened.file))
  }

  const lacksPicture = row.picture && !second.picture
  const [action, actionIcon] = lacksPicture ? [`选择${row.picture.label}`, row.picture.icon] : row.action
  const View = row.view ?? ClipView
  const Result: NonNullable<AnyVideoTool['result']> = row.result ?? ClipResult
  const values = form.peek()
  const given = clip && values && { ...values, clip }
  const figures = given && unlessRefused(() => row.figures?.(given, result))
  return (
    <ToolPageChrome
      tool={tool}
      task={{ ...task, busy }}
      resultFile={file}
      primaryLabel={busy ? '处理中' : !clip ? '选择视频' : result ? row.save.label : action}
      primaryIcon={!clip ? VideoFileRounded : result ? (row.save.icon ?? DownloadRounded) : actionIcon}
      onPrimary={!clip ? choose : result ? save : lacksPicture ? choosePicture : work}
      secondaryLabel={task.busy ? '停止' : clip && '更换视频'}
      onSecondary={task.busy ? task.halt : busy ? undefined : choose}
    >
      <ToolSectionPanel
        title={row.title}
        icon={row.icon}
        subtitle={clip ? describeClip(clip) : (row.about ?? VideoEditService.limitation)}
      >
        {clip ? <View clip={clip} form={settings} busy={busy} /> : <PickClip busy={busy} onPick={choose} />}
        {figures && <ClipFigures figures={figures} />}
      </ToolSectionPanel>
      {row.picture && (
        <SecondPicturePanel wanted={row.picture} chosen={second.picture} busy={busy} onPick={choosePicture} />
      )}
      {clip && Object.keys(row.fields).length > 0 && (
        <div className={styles.settings} inert={busy}>
          <ToolSectionPanel title="参数" subtitle={given && unlessRefused(() => row.tells?.(given))}>
            <ToolFields form={settings} panelTitle="参数" />
          </ToolSectionPanel>
        </div>
      )}
      {clip && result !== undefined ? (
        <Result result={result} clip={clip} save={busy ? undefined : file.save} />
      ) : (
        row.hint && (
          <ToolSectionPanel title="输出说明" icon={InfoOutlineRounded}>
            <p>{row.hint}</p>
          </ToolSectionPanel>
        )
      )}
    </ToolPageChrome>
  )
}

function describeClip({ file, width, height, durationSeconds, hasAudio }: Clip): string {
  const facts = [file.name, `${width} × ${height}`, timeText(durationSeconds), sizeText(file.size)]
  return [...facts, ...(hasAudio ? [] : ['无声'])].join(' · ')
}

/** Settings that can't be have nothing to tell; the action says why. */
function unlessRefused<Told>(tell: () => Told): Told | undefined {
  try {
    return tell()
  } catch {
    return undefined
  }
}

function ClipView({ clip }: ClipViewProps) {
  return <VideoPlayer file={clip.file} label="原视频" shape={clip.width / clip.height} still={clip.frames[0]?.bytes} />
}

function ClipResult({ result, clip }: ClipResultProps<MediaProcessResult>) {
  const [kind] = result.mimeType.split('/')
  return (
    <ToolSectionPanel
      title="处理结果"
      subtitle={`${result.extension.toUpperCase()} · ${sizeText(result.bytes.size)}`}
      data-result
    >
      {kind === 'video' ? (
        <VideoPlayer file={result.bytes} label="处理后的视频" shape={clip.width / clip.height} />
      ) : kind === 'audio' ? (
        <SoundPlayer file={result.bytes} label="视频里的声音" />
      ) : (
        <FilePicture file={result} label="处理结果" />
      )}
    </ToolSectionPanel>
  )
}

import InfoOutlineRounded from '@mui/icons-material/InfoOutlineRounded'
import VideoFileRounded from '@mui/icons-material/VideoFileRounded'
import type { MediaProcessResult } from '@/domain/services/media/media_model'
import { brokenOffText, sizeText, timeText } from '@/domain/services/video/video_texts'
import * as VideoEditService from '@/platform/media/video_edit_service'
import { useToolTask } from '@/presentation/models/use_tool_task'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import { useFileTool } from '@/presentation/pages/tools/frame/use_file_tool'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { ToolFields } from '@/presentation/widgets/fields/tool_fields'
import { ToolSectionPanel } from '@/presentation/widgets/panels/tool_section_panel'
import { FilePicture } from '@/presentation/widgets/results/file_picture'
import { ShortFigures } from '@/presentation/widgets/results/short_figures'
import { SoundPlayer } from '@/presentation/widgets/surfaces/sound_player'
import { VideoPlayer } from '@/presentation/widgets/surfaces/video_player'
import { PickClip } from './pick_clip'
import { SecondPicturePanel } from './second_picture_panel'
import { type Clip, useClip } from './use_clip'
import { useSecondPicture } from './use_second_picture'
import type { AnyVideoTool, ClipResultProps, ClipViewProps } from './video_tool'
import styles from './video_tool_page.module.css'

/** Pick a clip, set what shall become of it, make it, see it, save it. */
export function VideoToolPage({ tool, row }: ToolPageProps & { row: AnyVideoTool }) {
  const task = useToolTask<object>()
  const opened = useClip(task, row)
  const { opened: clip } = opened
  const told = { ...row, ready: (clip: Clip) => brokenOffText(clip) ?? row.ready?.(clip) ?? '' }
  const { saved, form, settings, choose, work, saving, ...file } = useFileTool(told, task, opened, (clip) => ({ clip }))
  const second = useSecondPicture(task, row)
  const { result } = task
  const busy = file.busy || second.opening

  const choosePicture = async () => {
    const opened = await second.pick()
    if (!opened || !row.picture) return
    settings.set(row.picture.field as string, opened)
    task.say(row.picture.ready(opened.file))
  }

  const fitted = { ...settings, fields: { ...row.fields, ...(clip && row.fit?.(clip)) } }
  const [label, icon, onPrimary] = !clip
    ? (['选择视频', VideoFileRounded, choose] as const)
    : saving ||
      (row.picture && !second.picture
        ? ([`选择${row.picture.label}`, row.picture.icon, choosePicture] as const)
        : ([...row.action, () => work()] as const))
  const View = row.view ?? ClipView
  const Result: NonNullable<AnyVideoTool['result']> = row.result ?? ClipResult
  const values = form.peek()
  const given = clip && values && { ...values, clip }
  const figures = given && unlessRefused(() => row.figures?.(given, result))
  return (
    <ToolPageChrome
      tool={tool}
      task={{ ...task, busy }}
      resultFile={saved}
      primaryLabel={busy ? '处理中' : label}
      primaryIcon={icon}
      onPrimary={onPrimary}
      secondaryLabel={task.busy ? '停止' : clip && '更换视频'}
      onSecondary={task.busy ? task.halt : busy ? undefined : choose}
    >
      <ToolSectionPanel
        title={row.title}
        icon={row.icon}
        subtitle={clip ? describeClip(clip) : (row.about ?? VideoEditService.limitation)}
      >
        {clip ? <View clip={clip} form={fitted} busy={busy} /> : <PickClip busy={busy} onPick={choose} />}
        {figures && <ShortFigures figures={figures} />}
      </ToolSectionPanel>
      {row.picture && (
        <SecondPicturePanel wanted={row.picture} chosen={second.picture} busy={busy} onPick={choosePicture} />
      )}
      {clip && Object.keys(row.fields).length > 0 && (
        <div className={styles.settings} inert={busy}>
          <ToolSectionPanel title="参数" subtitle={given && unlessRefused(() => row.tells?.(given))}>
            <ToolFields form={fitted} panelTitle="参数" />
          </ToolSectionPanel>
        </div>
      )}
      {clip && result !== undefined ? (
        <Result result={result} clip={clip} save={busy ? undefined : saved.save} />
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

function describeClip(clip: Clip): string {
  const { file, width, height, durationSeconds, hasAudio } = clip
  const facts = [file.name, `${width} × ${height}`, timeText(durationSeconds), sizeText(file.size)]
  return [...facts, hasAudio ? undefined : '无声', brokenOffText(clip)].filter(Boolean).join(' · ')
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

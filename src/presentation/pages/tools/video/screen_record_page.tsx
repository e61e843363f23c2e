import DesktopWindowsRounded from '@mui/icons-material/DesktopWindowsRounded'
import DownloadRounded from '@mui/icons-material/DownloadRounded'
import FiberManualRecordRounded from '@mui/icons-material/FiberManualRecordRounded'
import ScreenShareRounded from '@mui/icons-material/ScreenShareRounded'
import StopCircleOutlined from '@mui/icons-material/StopCircleOutlined'
import StopRounded from '@mui/icons-material/StopRounded'
import TuneRounded from '@mui/icons-material/TuneRounded'
import VideoFileRounded from '@mui/icons-material/VideoFileRounded'
import { useEffect, useEffectEvent, useState } from 'react'
import { clockText, sizeText } from '@/domain/services/video/video_texts'
import * as ScreenRecorderService from '@/platform/screen_recorder_service'
import { useIsShown } from '@/presentation/models/use_is_shown'
import { useLongWork } from '@/presentation/models/use_long_work'
import { useResultFile } from '@/presentation/models/use_result_file'
import { useToolTask } from '@/presentation/models/use_tool_task'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { Icon } from '@/presentation/widgets/basics/icon'
import { SegmentedChoice } from '@/presentation/widgets/fields/segmented_choice'
import { ToolOptionSwitch } from '@/presentation/widgets/fields/tool_option_switch'
import { ToolSectionPanel } from '@/presentation/widgets/panels/tool_section_panel'
import { VideoPlayer } from '@/presentation/widgets/surfaces/video_player'
import styles from './screen_record_page.module.css'

const framesPerSecond = 30
const megabits = 4

/** Records the screen where the browser can. */
export function ScreenRecordPage({ tool }: ToolPageProps) {
  const task = useToolTask<ScreenRecorderService.ScreenRecordingResult>()
  const saved = useResultFile(task)
  const [asking, setAsking] = useState(false)
  const [recording, setRecording] = useState<ScreenRecorderService.ScreenRecording>()
  const [includeAudio, setIncludeAudio] = useState(true)
  const isShown = useIsShown()
  const seconds = useSecondsSince(recording?.startedAt)
  const { result } = task
  useLongWork({ result, busy: recording !== undefined || task.busy }, saved, '录制')

  /** An earlier recording stays until the next one has begun: the user may turn away. */
  const start = async () => {
    task.say('系统将弹出录制确认，请选择要录制的画面', 'plain')
    setAsking(true)
    try {
      const settings = { includeAudio, framesPerSecond, videoBitsPerSecond: megabits * 1_000_000 }
      const begun = await ScreenRecorderService.start(settings)
      if (!isShown()) return begun?.dispose()
      if (!begun) return task.say('', 'plain')
      task.clear()
      saved.dismiss()
      setRecording(begun)
      task.say('正在本地录制 · 离开页面前请先停止', 'plain')
    } catch (error) {
      task.fail(error, failed)
    } finally {
      setAsking(false)
    }
  }

  const stop = () => {
    if (!recording) return
    setRecording(undefined)
    task.say('正在封装录屏文件', 'plain')
    return task.run(recording.stop, { done: ({ bytes }) => `录制完成 · ${sizeText(bytes.size)}`, failed })
  }

  const stopBesidePage = useEffectEvent((ended: typeof recording) => {
    if (ended === recording) stop()
  })
  useEffect(() => {
    recording?.ended.then(() => stopBesidePage(recording))
    return () => recording?.dispose()
  }, [recording])

  const save = () => result && saved.save(result.bytes, `screen-recording.${result.extension}`, result.mimeType)

  const [label, icon, onPrimary] = recording
    ? (['停止录制', StopRounded, stop] as const)
    : result
      ? (['导出录屏', DownloadRounded, save] as const)
      : ([task.busy ? '处理中' : '开始录制', ScreenShareRounded, start] as const)
  const state = recording ? '正在录制' : task.busy ? '正在生成文件' : result ? '文件已就绪' : '等待开始'
  return (
    <ToolPageChrome
      tool={tool}
      task={task}
      resultFile={saved}
      primaryLabel={label}
      primaryIcon={icon}
      onPrimary={onPrimary}
      primaryEnabled={ScreenRecorderService.isSupported() && !task.busy && !asking}
      secondaryLabel={result && !recording ? '重新录制' : undefined}
      onSecondary={asking ? undefined : start}
    >
      <ToolSectionPanel title="录制状态" icon={FiberManualRecordRounded} subtitle={ScreenRecorderService.limitation()}>
        <div className={styles.state} data-recording={recording !== undefined}>
          <Icon icon={recording ? StopCircleOutlined : DesktopWindowsRounded} size={58} />
          <p className={styles.clock}>{clockText(recording ? seconds : (result?.durationSeconds ?? 0))}</p>
          <p>{state}</p>
        </div>
      </ToolSectionPanel>
      {result && (
        <ToolSectionPanel
          title="录屏文件"
          icon={VideoFileRounded}
          subtitle={`${result.extension.toUpperCase()} · ${sizeText(result.bytes.size)} · ${clockText(result.durationSeconds)}`}
          data-result
        >
          <VideoPlayer file={result.bytes} label="录屏" />
        </ToolSectionPanel>
      )}
      <ToolSectionPanel title="录制设置" icon={TuneRounded}>
        <ToolOptionSwitch
          title="尝试录制系统声音"
          subtitle="能否录到声音取决于浏览器和所选画面"
          value={includeAudio}
          onChange={recording ? undefined : setIncludeAudio}
        />
        <FixedChoice label="帧率" values={[15, 24, 30, 60]} value={framesPerSecond} unit="FPS" />
        <FixedChoice label="码率" values={[2, 4, 8]} value={megabits} unit="Mbps" />
      </ToolSectionPanel>
    </ToolPageChrome>
  )
}

const failed = '屏幕录制失败：'

interface FixedChoiceProps {
  label: string
  values: readonly number[]
  value: number
  unit: string
}

function FixedChoice({ label, values, value, unit }: FixedChoiceProps) {
  const options = Object.fromEntries(values.map((each) => [String(each), `${each} ${unit}`]))
  return (
    <div className={styles.choice}>
      <p>{label}</p>
      <SegmentedChoice label={label} options={options} value={String(value)} onChange={() => {}} disabled />
    </div>
  )
}

function useSecondsSince(time: number | undefined): number {
  const [now, setNow] = useState(0)
  useEffect(() => {
    if (time === undefined) return
    setNow(Date.now())
    const timer = setInterval(() => setNow(Date.now()), 1000)
    return () => clearInterval(timer)
  }, [time])
  return time === undefined ? 0 : Math.max(0, (now - time) / 1000)
}

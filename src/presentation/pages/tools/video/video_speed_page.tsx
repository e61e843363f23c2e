import ShutterSpeedRounded from '@mui/icons-material/ShutterSpeedRounded'
import SpeedRounded from '@mui/icons-material/SpeedRounded'
import * as VideoSpeedTools from '@/domain/services/video/video_speed_tools'
import { sizeText } from '@/domain/services/video/video_texts'
import * as VideoEditService from '@/platform/media/video_edit_service'
import { choice } from '@/presentation/models/fields'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { videoTool } from './video_tool'
import { VideoToolPage } from './video_tool_page'

const speeds = { '0.5': '0.5x', '1.0': '1x', '1.5': '1.5x', '2.0': '2x' }

const speed = videoTool({
  title: '时长变化',
  icon: ShutterSpeedRounded,
  reading: '正在读取视频时长',
  pictures: [0],
  ready: ({ durationSeconds }) => `源时长 ${secondsText(durationSeconds)}`,
  fields: {
    speed: { ...choice('播放速度', speeds, { start: '1.5' }), note: '音调保持由当前浏览器媒体引擎决定' },
  },
  figures: ({ clip, speed }) => ({
    原时长: secondsText(clip.durationSeconds),
    输出时长: secondsText(VideoSpeedTools.plan(clip.durationSeconds, Number(speed)).outputDurationSeconds),
  }),
  action: ['应用变速', SpeedRounded],
  async operate({ clip, speed }, run) {
    const { rate, outputDurationSeconds } = VideoSpeedTools.plan(clip.durationSeconds, Number(speed))
    run.say(`正在以 ${speed}x 同步重建画面与可用音轨`)
    const { width, height } = clip
    const result = await VideoEditService.speed(clip.file, { width, height, playbackRate: rate }, run)
    return { ...result, durationSeconds: outputDurationSeconds }
  },
  done: ({ durationSeconds, bytes }) => `变速完成 · 输出约 ${secondsText(durationSeconds)} · ${sizeText(bytes.size)}`,
  failed: '视频变速失败：',
  save: { label: '导出变速视频', suffix: (_, { speed }) => `${speed}x`, said: '变速视频已导出到' },
})

export const VideoSpeedPage = ({ tool }: ToolPageProps) => <VideoToolPage tool={tool} row={speed} />

function secondsText(seconds: number): string {
  return `${seconds.toFixed(1)} 秒`
}

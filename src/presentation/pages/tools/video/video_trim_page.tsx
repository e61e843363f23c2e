import ContentCutRounded from '@mui/icons-material/ContentCutRounded'
import TimelineRounded from '@mui/icons-material/TimelineRounded'
import { sizeText, timeText } from '@/domain/services/video/video_texts'
import * as VideoEditService from '@/platform/media/video_edit_service'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { clipRange, RangeView, rangeFigures, secondsOf } from './clip_range'
import { videoBitrate, videoTool } from './video_tool'
import { VideoToolPage } from './video_tool_page'

const trim = videoTool({
  title: '画面时间轴',
  icon: TimelineRounded,
  reading: '正在生成视频时间轴',
  pictures: [0.15, 0.5, 0.85],
  ready: () => '拖动时间轴两端选择保留区间',
  fields: { range: clipRange(0.1, 0.8), videoBitrate: videoBitrate() },
  view: RangeView,
  figures: rangeFigures,
  action: ['裁剪视频', ContentCutRounded],
  operate({ clip, range, videoBitrate }, run) {
    const [startSeconds, endSeconds] = secondsOf(range, clip)
    run.say(`正在截取 ${timeText(startSeconds)} 至 ${timeText(endSeconds)}`)
    return VideoEditService.trim(clip.file, { startSeconds, endSeconds, videoBitrate }, run)
  },
  done: ({ durationSeconds, bytes }) => `裁剪完成 · ${timeText(durationSeconds)} · ${sizeText(bytes.size)}`,
  failed: '视频裁剪失败：',
  save: { label: '导出裁剪视频', suffix: 'trimmed', said: '裁剪视频已导出到' },
})

export const VideoTrimPage = ({ tool }: ToolPageProps) => <VideoToolPage tool={tool} row={trim} />

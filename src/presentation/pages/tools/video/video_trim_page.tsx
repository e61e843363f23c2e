import ContentCutRounded from '@mui/icons-material/ContentCutRounded'
import TimelineRounded from '@mui/icons-material/TimelineRounded'
import { useState } from 'react'
import { sizeText, timeText } from '@/domain/services/video/video_texts'
import * as VideoEditService from '@/platform/media/video_edit_service'
import { hidden } from '@/presentation/models/fields'
import type { Field } from '@/presentation/models/form'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { RangeStrip } from '@/presentation/widgets/fields/range_strip'
import { VideoPlayer } from '@/presentation/widgets/surfaces/video_player'
import { Still } from './still'
import { type ClipViewProps, videoBitrate, videoTool } from './video_tool'
import { VideoToolPage } from './video_tool_page'

/** Shares of the clip's length, so that they suit the next clip as well. */
type Range = readonly [start: number, end: number]

const trim = videoTool({
  title: '画面时间轴',
  icon: TimelineRounded,
  reading: '正在生成视频时间轴',
  pictures: [0.15, 0.5, 0.85],
  ready: () => '拖动时间轴两端选择保留区间',
  fields: { range: hidden<Range>([0.1, 0.8]), videoBitrate: videoBitrate() },
  view: TrimView,
  figures({ clip, range: [start, end] }) {
    const text = (share: number) => timeText(share * clip.durationSeconds)
    return { 开始: text(start), 结束: text(end), 时长: text(end - start) }
  },
  action: ['裁剪视频', ContentCutRounded],
  operate({ clip, range, videoBitrate }, run) {
    const [startSeconds = 0, endSeconds = 0] = range.map((share) => share * clip.durationSeconds)
    run.say(`正在截取 ${timeText(startSeconds)} 至 ${timeText(endSeconds)}`)
    return VideoEditService.trim(clip.file, { startSeconds, endSeconds, videoBitrate }, run)
  },
  done: ({ durationSeconds, bytes }) => `裁剪完成 · ${timeText(durationSeconds)} · ${sizeText(bytes.size)}`,
  failed: '视频裁剪失败：',
  save: { label: '导出裁剪视频', suffix: '-trimmed', said: '裁剪视频已导出到' },
})

export const VideoTrimPage = ({ tool }: ToolPageProps) => <VideoToolPage tool={tool} row={trim} />

/** The player shows the end that was moved last. */
function TrimView({ clip, form, busy }: ClipViewProps<{ range: Field<Range> }>) {
  const [at, setAt] = useState<number>()
  const { durationSeconds, frames } = clip
  return (
    <>
      <VideoPlayer file={clip.file} label="原视频" shape={clip.width / clip.height} still={frames[0]?.bytes} at={at} />
      <div inert={busy}>
        <RangeStrip
          label="保留区间"
          value={form.shown.range}
          textOf={(share) => timeText(share * durationSeconds)}
          onChange={(range, moved) => {
            form.set('range', range)
            setAt(moved * durationSeconds)
          }}
        >
          {frames.map((frame) => (
            <Still key={frame.positionSeconds} frame={frame} />
          ))}
        </RangeStrip>
      </div>
    </>
  )
}

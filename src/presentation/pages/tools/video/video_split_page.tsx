import ArchiveRounded from '@mui/icons-material/ArchiveRounded'
import SplitscreenRounded from '@mui/icons-material/SplitscreenRounded'
import VideoLibraryRounded from '@mui/icons-material/VideoLibraryRounded'
import { storedZip } from '@/core/stored_zip'
import * as VideoSplitTools from '@/domain/services/video/video_split_tools'
import { timeText } from '@/domain/services/video/video_texts'
import * as VideoEditService from '@/platform/media/video_edit_service'
import { slider } from '@/presentation/models/fields'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { segmentName, type VideoSegment, VideoSegments } from './video_segments'
import { videoBitrate, videoTool } from './video_tool'
import { VideoToolPage } from './video_tool_page'

function lengthField(duration: number) {
  const { start, ...range } = VideoSplitTools.pieceLengths(duration)
  const text = (seconds: number) => (range.step === 1 ? `${seconds.toFixed(0)} 秒/段` : `${seconds / 60} 分钟/段`)
  return slider('每段时长', start, { ...range, text })
}

const split = videoTool({
  title: '视频来源',
  icon: VideoLibraryRounded,
  reading: '正在读取视频时长与画面尺寸',
  pictures: [0],
  ready: ({ file, durationSeconds }) => `已载入 ${file.name} · ${timeText(durationSeconds)}`,
  fields: { seconds: lengthField(60), videoBitrate: videoBitrate() },
  fit: ({ durationSeconds }) => ({ seconds: lengthField(durationSeconds) }),
  start: ({ durationSeconds }) => ({ seconds: VideoSplitTools.pieceLengths(durationSeconds).start }),
  tells: ({ clip, seconds }) =>
    `预计生成 ${VideoSplitTools.countSegments(clip.durationSeconds, seconds)} 段 · 单次最多 8 段`,
  action: ['开始分割', SplitscreenRounded],
  async operate({ clip, seconds, videoBitrate }, run) {
    const plan = VideoSplitTools.plan(clip.durationSeconds, seconds)
    const segments: VideoSegment[] = []
    for (const piece of plan) {
      const { index, startSeconds, endSeconds } = piece
      run.say(`正在生成第 ${index} / ${plan.length} 段 · ${timeText(startSeconds)}–${timeText(endSeconds)}`)
      const report = (done: number) => run.report((index - 1 + done) / plan.length)
      const settings = { startSeconds, endSeconds, videoBitrate }
      const result = await VideoEditService.trim(clip.file, settings, { ...run, report })
      segments.push({ ...piece, result })
      run.show([...segments])
    }
    return segments
  },
  done: (segments) => `视频分割完成 · 共 ${segments.length} 段`,
  failed: '视频分割失败：',
  result: VideoSegments,
  save: {
    label: '导出全部 ZIP',
    icon: ArchiveRounded,
    suffix: 'split',
    said: '全部分段已打包到',
    file: async (segments, { clip }) => ({
      bytes: await storedZip(
        segments.map((segment) => ({ name: segmentName(clip, segment), bytes: segment.result.bytes })),
      ),
      extension: 'zip',
      mimeType: 'application/zip',
    }),
  },
})

export const VideoSplitPage = ({ tool }: ToolPageProps) => <VideoToolPage tool={tool} row={split} />

import CompressRounded from '@mui/icons-material/CompressRounded'
import * as VideoCompressionTools from '@/domain/services/video/video_compression_tools'
import { sizeText } from '@/domain/services/video/video_texts'
import * as VideoEditService from '@/platform/media/video_edit_service'
import { choice } from '@/presentation/models/fields'
import type { Field } from '@/presentation/models/form'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { type Given, videoBitrate, videoTool } from './video_tool'
import { VideoToolPage } from './video_tool_page'

const fields = {
  scale: { ...choice('画面尺寸', { '1': '原尺寸', '0.75': '75%', '0.5': '50%' }, { start: '0.75' }), read: Number },
  bitrate: { ...videoBitrate('目标码率', [1, 2, 4], 2), note: '码率越低，文件通常越小，画面细节也会减少' },
} satisfies Record<string, Field<string, number>>

const plan = ({ clip, ...settings }: Given<typeof fields>) => VideoCompressionTools.plan(clip, settings)

const compress = videoTool({
  title: '压缩概览',
  icon: CompressRounded,
  reading: '正在分析视频体积与画面尺寸',
  pictures: [0],
  ready: ({ file, width, height }) => `源文件 ${sizeText(file.size)} · ${width} × ${height}`,
  fields,
  tells(given) {
    const { width, height } = plan(given)
    return `输出 ${width} × ${height}`
  },
  figures: (given, result) => ({
    压缩前: sizeText(given.clip.file.size),
    ...(result
      ? { 压缩后: sizeText(result.bytes.size) }
      : { 预计上限: sizeText(Math.min(plan(given).estimatedBytes, given.clip.file.size)) }),
  }),
  action: ['开始压缩', CompressRounded],
  operate(given, run) {
    const { bitrate, ...size } = plan(given)
    run.say(`正在按 ${size.width} × ${size.height}、${bitrate / 1_000_000} Mbps 重新编码`)
    return VideoEditService.compress(given.clip.file, { ...size, videoBitrate: bitrate }, run)
  },
  done({ bytes }, { clip }) {
    const saved = 100 - (bytes.size * 100) / clip.file.size
    return saved >= 0.1
      ? `压缩完成 · 减少 ${saved.toFixed(1)}%`
      : '已完成重新编码，但该源文件未变小；可降低分辨率或码率'
  },
  failed: '视频压缩失败：',
  save: { label: '导出压缩视频', suffix: 'compressed', said: '压缩视频已导出到' },
})

export const VideoCompressPage = ({ tool }: ToolPageProps) => <VideoToolPage tool={tool} row={compress} />

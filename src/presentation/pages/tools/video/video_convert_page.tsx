import SwapHorizRounded from '@mui/icons-material/SwapHorizRounded'
import { mediaExtension } from '@/domain/services/media/media_model'
import * as VideoConversionTools from '@/domain/services/video/video_conversion_tools'
import { sizeText } from '@/domain/services/video/video_texts'
import * as VideoEditService from '@/platform/media/video_edit_service'
import { choice } from '@/presentation/models/fields'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { videoBitrate, videoTool } from './video_tool'
import { VideoToolPage } from './video_tool_page'

const containers = Object.fromEntries(VideoEditService.outputFormats.map((format) => [format, format.toUpperCase()]))

const convert = videoTool({
  title: '兼容性转换',
  icon: SwapHorizRounded,
  reading: '正在读取视频容器与画面参数',
  pictures: [0],
  ready: () => `将重新编码为 ${Object.values(containers).join('、')} 兼容视频`,
  fields: {
    container: { ...choice('输出容器', containers), note: '仅列出能够真实生成的容器，不显示未支持格式' },
    videoBitrate: videoBitrate('输出码率'),
  },
  figures: ({ clip, container }) => ({
    源格式: mediaExtension(clip.file.name).toUpperCase(),
    目标格式: container.toUpperCase(),
  }),
  action: ['转换为兼容 MP4', SwapHorizRounded],
  operate({ clip, container, videoBitrate }, run) {
    const format = VideoConversionTools.validateOutput(container, VideoEditService.outputFormats)
    run.say(`正在重新编码为 ${format.toUpperCase()} 兼容视频`)
    return VideoEditService.convert(clip.file, { width: clip.width, height: clip.height, videoBitrate }, run)
  },
  done: ({ extension, bytes }) => `兼容性转换完成 · ${extension.toUpperCase()} · ${sizeText(bytes.size)}`,
  failed: '视频兼容性转换失败：',
  save: { label: '导出兼容视频', suffix: 'converted', said: '兼容视频已导出到' },
})

export const VideoConvertPage = ({ tool }: ToolPageProps) => <VideoToolPage tool={tool} row={convert} />

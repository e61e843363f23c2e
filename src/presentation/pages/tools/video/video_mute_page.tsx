import VideoLibraryRounded from '@mui/icons-material/VideoLibraryRounded'
import VolumeOffRounded from '@mui/icons-material/VolumeOffRounded'
import { sizeText } from '@/domain/services/video/video_texts'
import * as VideoEditService from '@/platform/media/video_edit_service'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { videoTool } from './video_tool'
import { VideoToolPage } from './video_tool_page'

const mute = videoTool({
  title: '视频画面',
  icon: VideoLibraryRounded,
  reading: '正在读取视频与音轨信息',
  pictures: [0.25],
  ready: () => '视频已就绪，导出文件将不包含任何音轨',
  fields: {},
  hint: '完全移除音轨：输出文件仅包含视频轨道，不是将音量值设为零',
  action: ['移除音轨', VolumeOffRounded],
  operate({ clip }, run) {
    run.say('正在实时解码并移除音轨，请保持页面打开')
    return VideoEditService.mute(clip.file, run)
  },
  done: ({ bytes }) => `静音视频已生成 · ${sizeText(bytes.size)}`,
  failed: '视频静音失败：',
  save: { label: '导出静音视频', suffix: 'muted', said: '静音视频已导出到' },
})

export const VideoMutePage = ({ tool }: ToolPageProps) => <VideoToolPage tool={tool} row={mute} />

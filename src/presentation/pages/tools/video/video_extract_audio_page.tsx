import AudioFileRounded from '@mui/icons-material/AudioFileRounded'
import GraphicEqRounded from '@mui/icons-material/GraphicEqRounded'
import { sizeText } from '@/domain/services/video/video_texts'
import * as AudioMediaService from '@/platform/media/audio_media_service'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { videoTool } from './video_tool'
import { VideoToolPage } from './video_tool_page'

const extractAudio = videoTool({
  title: '音轨提取',
  icon: GraphicEqRounded,
  about: '在本机提取视频里的声音，输出为 WAV',
  reading: '正在读取视频与音轨信息',
  pictures: [0],
  ready: ({ file }) => `已选择 ${file.name} · ${sizeText(file.size)}`,
  fields: {},
  hint: '仅导出视频中实际存在的音频轨道。无音轨视频会明确报错。',
  action: ['提取音频', AudioFileRounded],
  operate({ clip }, run) {
    run.say('正在解码视频并提取真实音频轨道')
    return AudioMediaService.extractAudio(clip.file, run)
  },
  done: ({ mimeType, bytes }) => `提取完成 · ${mimeType} · ${sizeText(bytes.size)}`,
  failed: '视频音频提取失败：',
  save: { label: '导出音频文件', suffix: 'audio', said: '音频文件已导出到' },
})

export const VideoExtractAudioPage = ({ tool }: ToolPageProps) => <VideoToolPage tool={tool} row={extractAudio} />

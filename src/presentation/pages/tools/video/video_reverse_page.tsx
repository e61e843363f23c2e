import FastRewindRounded from '@mui/icons-material/FastRewindRounded'
import VideoFileRounded from '@mui/icons-material/VideoFileRounded'
import * as AudioMediaService from '@/platform/media/audio_media_service'
import { toggle } from '@/presentation/models/fields'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { videoTool } from './video_tool'
import { VideoToolPage } from './video_tool_page'
import { whyBehind } from './why_behind'

const reverse = videoTool({
  title: '视频来源',
  icon: VideoFileRounded,
  reading: '正在读取视频信息',
  pictures: [0],
  ready: ({ file }) => `已载入 ${file.name}`,
  fields: {
    reverseAudio: {
      ...toggle('同时倒放音频', false, (on) => (on ? '画面与声音都会反向播放' : '仅倒放画面，输出视频将静音')),
      note: '视频倒放需要处理整个文件，长视频可能耗时较久。完成后会立即清理临时文件。',
    },
  },
  tells: ({ clip, reverseAudio }) =>
    clip.hasAudio ? (reverseAudio ? '' : '当前输出不会包含原视频声音。') : '这段视频没有声音',
  action: ['开始倒放', FastRewindRounded],
  operate({ clip, reverseAudio }, run) {
    run.say('正在倒放整个视频，请保持页面打开…')
    const request = {
      file: clip.file,
      operation: 'reverseVideo',
      outputFormat: 'mp4',
      arguments: { reverseAudio },
    } as const
    return whyBehind(AudioMediaService.process(request, run))
  },
  done: () => '倒放处理完成，可以导出预览',
  failed: '倒放失败：',
  save: { label: '导出倒放视频', suffix: '倒放', said: '已导出到' },
})

export const VideoReversePage = ({ tool }: ToolPageProps) => <VideoToolPage tool={tool} row={reverse} />

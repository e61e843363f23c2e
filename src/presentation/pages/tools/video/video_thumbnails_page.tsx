import ArchiveRounded from '@mui/icons-material/ArchiveRounded'
import ViewComfyRounded from '@mui/icons-material/ViewComfyRounded'
import { storedZip } from '@/core/stored_zip'
import type { VideoFrameResult } from '@/domain/services/media/media_model'
import { durationText } from '@/domain/services/video/video_texts'
import * as VideoFrameService from '@/platform/media/video_frame_service'
import { choice } from '@/presentation/models/fields'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { ToolSectionPanel } from '@/presentation/widgets/panels/tool_section_panel'
import { Still } from './still'
import styles from './video_thumbnails_page.module.css'
import { type ClipResultProps, videoTool } from './video_tool'
import { VideoToolPage } from './video_tool_page'

const thumbnails = videoTool({
  title: '视频文件',
  icon: ViewComfyRounded,
  about: '沿视频时间轴等距抓取画面',
  reading: '正在读取视频时间轴',
  pictures: [0],
  keepsResult: true,
  ready: () => '视频已就绪',
  fields: {
    count: { ...choice('采样设置', { 4: '4 张', 6: '6 张', 9: '9 张' }, { start: '6' }), read: Number },
  },
  action: ['生成缩略图', ViewComfyRounded],
  async operate({ clip, count }, run) {
    run.say(`正在按时间轴生成 ${count} 张缩略图`)
    // Never the clip's ends, which are often black.
    const positions = Array.from({ length: count }, (_, at) => (clip.durationSeconds * (at + 1)) / (count + 1))
    return (await VideoFrameService.capture(clip.file, positions, run)).frames
  },
  done: ({ length }) => `${length} 张缩略图已生成`,
  failed: '视频处理失败：',
  result: Thumbnails,
  save: {
    label: '导出 ZIP',
    icon: ArchiveRounded,
    suffix: 'thumbnails',
    said: '已导出到',
    file: async (frames) => ({
      bytes: await storedZip(frames.map((frame, at) => ({ name: nameOf(frame, at + 1), bytes: frame.bytes }))),
      extension: 'zip',
      mimeType: 'application/zip',
    }),
  },
})

export const VideoThumbnailsPage = ({ tool }: ToolPageProps) => <VideoToolPage tool={tool} row={thumbnails} />

function nameOf({ positionSeconds }: VideoFrameResult, number: number): string {
  return `thumbnail-${String(number).padStart(2, '0')}-${positionSeconds.toFixed(2)}s.png`
}

function Thumbnails({ result: frames, clip }: ClipResultProps<readonly VideoFrameResult[]>) {
  const shape = clip.width / clip.height
  return (
    <ToolSectionPanel title="缩略图序列" icon={ViewComfyRounded} data-result>
      <ol className={styles.frames} data-upright={shape < 1}>
        {frames.map((frame) => (
          <li key={frame.positionSeconds} style={{ aspectRatio: shape }}>
            <Still frame={frame} />
            <span>{durationText(frame.positionSeconds)}</span>
          </li>
        ))}
      </ol>
    </ToolSectionPanel>
  )
}

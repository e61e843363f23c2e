import CameraAltRounded from '@mui/icons-material/CameraAltRounded'
import CompressRounded from '@mui/icons-material/CompressRounded'
import ContentCutRounded from '@mui/icons-material/ContentCutRounded'
import SwapHorizRounded from '@mui/icons-material/SwapHorizRounded'
import VideoFileRounded from '@mui/icons-material/VideoFileRounded'
import { WorkbenchPage } from '@/presentation/pages/tools/frame/workbench_page'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'

export const VideoWorkbenchPage = ({ tool }: ToolPageProps) => (
  <WorkbenchPage
    tool={tool}
    title="视频转换与压缩"
    about="仅展示设备真实提供的媒体处理能力；Android 使用应用内 FFmpeg，输出 MP4。"
    cards={[
      ['video-convert', SwapHorizRounded, '兼容性转换', '由设备媒体运行时决定'],
      ['video-compress', CompressRounded, '压缩视频', '降低尺寸或码率'],
      ['video-trim', ContentCutRounded, '裁剪片段', '保留时间区间'],
      ['video-screenshot', CameraAltRounded, '截图', '导出视频帧为图片'],
    ]}
    start={['选择视频开始', VideoFileRounded, 'video-convert']}
  />
)

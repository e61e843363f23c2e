/*
 * Lays out a starting page with six cards that lead to the audio tools, and does no audio work
 * itself. The layout comes from WorkbenchPage; only the texts, icons and tool ids are given here.
 */
import AudioFileRounded from '@mui/icons-material/AudioFileRounded'
import ContentCutRounded from '@mui/icons-material/ContentCutRounded'
import EqualizerRounded from '@mui/icons-material/EqualizerRounded'
import MergeRounded from '@mui/icons-material/MergeRounded'
import SpeedRounded from '@mui/icons-material/SpeedRounded'
import SwapHorizRounded from '@mui/icons-material/SwapHorizRounded'
import VolumeUpRounded from '@mui/icons-material/VolumeUpRounded'
import { WorkbenchPage } from '@/presentation/pages/tools/frame/workbench_page'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'

/**
 * The first entry of each card is a tool id. The start button names 'audio-trim' like the first
 * card, so the two have to be changed together.
 */
export const AudioEditorPage = ({ tool }: ToolPageProps) => (
  <WorkbenchPage
    tool={tool}
    title="常用音频操作"
    about="选择一个操作进入同一套导入、处理、预览和导出流程。"
    cards={[
      ['audio-trim', ContentCutRounded, '裁剪音频', '选择保留区间'],
      ['audio-volume', VolumeUpRounded, '调整音量', '放大或降低音轨'],
      ['audio-speed', SpeedRounded, '变速播放', '同步调整音频时长'],
      ['audio-fade', EqualizerRounded, '淡入淡出', '平滑处理首尾'],
      ['audio-merge', MergeRounded, '音频拼接', '按顺序合并多个音频'],
      ['audio-convert', SwapHorizRounded, '转换与压缩', '输出本机支持的格式'],
    ]}
    start={['选择音频开始', AudioFileRounded, 'audio-trim']}
  />
)

import CompressRounded from '@mui/icons-material/CompressRounded'
import DataUsageRounded from '@mui/icons-material/DataUsageRounded'
import { byteSizeText, roundHalfAway } from '@/core/number_text'
import { choice } from '@/presentation/models/fields'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { ToolSectionPanel } from '@/presentation/widgets/panels/tool_section_panel'
import { ShortFigures } from '@/presentation/widgets/results/short_figures'
import { SoundPlayer } from '@/presentation/widgets/surfaces/sound_player'
import { audioTool, type MadeSound, type SoundResultProps } from './audio_tool'
import { AudioToolPage } from './audio_tool_page'
import { convertSound } from './edit_sound'

const presets = {
  voice: { sampleRate: 16000, channels: 1, bitDepth: 16 },
  balanced: { sampleRate: 22050, channels: 1, bitDepth: 16 },
  compact: { sampleRate: 16000, channels: 1, bitDepth: 8 },
}
const presetNames = {
  voice: '语音清晰 · 16 kHz · 单声道 · 16-bit',
  balanced: '均衡体积 · 22.05 kHz · 单声道 · 16-bit',
  compact: '极小体积 · 16 kHz · 单声道 · 8-bit',
}

const compress = audioTool({
  title: '压缩方案',
  icon: CompressRounded,
  choosing: ['选择音频', '更换文件'],
  about: '通过实际降低采样率、声道和位深减小 WAV 体积',
  refusal: (extension) => `当前不支持 ${extension} 音频`,
  ready: () => '音频已载入',
  fields: { preset: choice('压缩方案', presetNames, { kind: 'chips', start: 'balanced' }) },
  action: ['开始压缩', CompressRounded],
  working: '正在降采样并重新编码',
  operate: ({ sound, preset }, run) => convertSound(sound, { targetFormat: 'wav', ...presets[preset] }, run),
  done({ bytes }, { sound }) {
    const saved = roundHalfAway(100 - (bytes.size * 100) / sound.file.size)
    return saved < 0 ? `处理完成，但体积增加 ${-saved}%` : `压缩完成，体积减少 ${saved}%`
  },
  result: SizeComparison,
  save: { label: '导出 WAV', suffix: 'compressed' },
})

function SizeComparison({ result: { bytes }, sound: { file } }: SoundResultProps<MadeSound>) {
  return (
    <ToolSectionPanel title="体积对比" icon={DataUsageRounded} data-result>
      <ShortFigures figures={{ 原始: byteSizeText(file.size), 压缩后: byteSizeText(bytes.size) }} />
      {bytes.size > file.size && <p>原文件已是压缩格式，转成 WAV 反而更大，建议保留原文件</p>}
      <SoundPlayer file={bytes} label="处理后的音频" />
    </ToolSectionPanel>
  )
}

export const AudioCompressPage = ({ tool }: ToolPageProps) => <AudioToolPage tool={tool} row={compress} />

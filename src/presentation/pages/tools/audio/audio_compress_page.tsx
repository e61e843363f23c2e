/*
 * Describes the tool that makes a sound file smaller, as a row that AudioToolPage runs. Whether
 * the picked sound has `packed` decides the way: packSound with one of the packedForms, or
 * convertSound to a WAV with lower numbers. Both ways end in the same check that the result really
 * is smaller, and a panel then sets the two sizes side by side.
 */
import CompressRounded from '@mui/icons-material/CompressRounded'
import DataUsageRounded from '@mui/icons-material/DataUsageRounded'
import { FormatError } from '@/core/errors'
import { byteSizeText, roundHalfAway } from '@/core/number_text'
import { packedForms } from '@/domain/services/audio/smaller_sound'
import { choice, hidden, onlyIf } from '@/presentation/models/fields'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { ToolSectionPanel } from '@/presentation/widgets/panels/tool_section_panel'
import { ShortFigures } from '@/presentation/widgets/results/short_figures'
import { SoundPlayer } from '@/presentation/widgets/surfaces/sound_player'
import { audioTool, type MadeSound, type SoundResultProps } from './audio_tool'
import { AudioToolPage } from './audio_tool_page'
import { convertSound, packSound } from './edit_sound'

/**
 * The key chosen from presetNames is looked up here, so both need the same keys. The numbers
 * settle the size of plain PCM: balanced takes 22050 × 1 × 2 = 44100 bytes a second, compact
 * 16000.
 */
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

/**
 * These keys are looked up in packedForms.
 */
const packedNames = {
  voice: '语音清晰 · 适合录音和讲课',
  balanced: '均衡体积 · 适合音乐',
  compact: '极小体积 · 听清说话即可',
}

const compress = audioTool({
  title: '压缩方案',
  icon: CompressRounded,
  choosing: ['选择音频', '更换文件'],
  about: '通过实际降低采样率、声道和位深减小 WAV 体积；MP3、M4A 等输出更小的 MP3',
  refusal: (extension) => `当前不支持 ${extension} 音频`,
  ready: () => '音频已载入',
  fields: {
    isPacked: hidden(false),
    preset: onlyIf('isPacked', false, choice('压缩方案', presetNames, { kind: 'chips', start: 'balanced' })),
    packedPreset: onlyIf('isPacked', true, choice('压缩方案', packedNames, { kind: 'chips', start: 'balanced' })),
  },
  // Fills the hidden field from the picked sound; by it onlyIf tells which of the two preset
  // choices applies.
  start: ({ packed }) => ({ isPacked: packed !== undefined }),
  action: ['开始压缩', CompressRounded],
  working: '正在降采样并重新编码',
  // A choice that does not apply may be left out of the settings, hence a default for both.
  async operate({ sound, preset = 'balanced', packedPreset = 'balanced' }, run) {
    const made = sound.packed
      ? await packSound(sound, packedForms[packedPreset], run)
      : await convertSound(sound, { targetFormat: 'wav', ...presets[preset] }, run)
    // An equal size is refused as well, and a call that gives no result ends in the same message.
    if (!made || made.bytes.size >= sound.file.size) {
      throw new FormatError('这个文件已经很小，按这个方案不会更小。可换更小的方案，或直接使用原文件')
    }
    return made
  },
  // From 1000 bytes to 250 this is 100 - 25 = 75. The check in operate keeps it above zero before
  // rounding, yet a tiny gain can still read 0%.
  done: ({ bytes }, { sound }) => `压缩完成，体积减少 ${roundHalfAway(100 - (bytes.size * 100) / sound.file.size)}%`,
  result: SizeComparison,
  save: {
    label: ({ extension }) => `导出 ${extension.toUpperCase()}`,
    suffix: ({ extension }) => (extension === 'wav' ? 'compressed' : '压缩'),
  },
})

function SizeComparison({ result: { bytes }, sound: { file } }: SoundResultProps<MadeSound>) {
  return (
    <ToolSectionPanel title="体积对比" icon={DataUsageRounded} data-result>
      <ShortFigures figures={{ 原始: byteSizeText(file.size), 压缩后: byteSizeText(bytes.size) }} />
      <SoundPlayer file={bytes} label="处理后的音频" />
    </ToolSectionPanel>
  )
}

export const AudioCompressPage = ({ tool }: ToolPageProps) => <AudioToolPage tool={tool} row={compress} />

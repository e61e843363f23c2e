/*
 * Describes the tool that turns one sound into another format, as a row that AudioToolPage runs.
 * The fields hold their choices as text, and operate makes numbers of them for convertSound. The
 * closing message and the name of the saved file take their rate from encodedRate, which also
 * looks at the format, and not straight from the field.
 */
import SyncAltRounded from '@mui/icons-material/SyncAltRounded'
import TuneRounded from '@mui/icons-material/TuneRounded'
import { encodedRate } from '@/domain/services/media/ffmpeg_command'
import { mediaCapabilities } from '@/domain/services/media/media_model'
import { unsupported } from '@/domain/services/media/media_request'
import { choice, onlyIf } from '@/presentation/models/fields'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { audioTool } from './audio_tool'
import { AudioToolPage } from './audio_tool_page'
import { convertSound } from './edit_sound'

const formats = { wav: 'WAV', mp3: 'MP3', m4a: 'M4A', aac: 'AAC', flac: 'FLAC', ogg: 'OGG', opus: 'OPUS' }
/**
 * Object keys are text, which is why the start value below is '44100' and operate has to convert
 * it back.
 */
const rates = Object.fromEntries([8000, 16000, 22050, 32000, 44100, 48000].map((rate) => [rate, `${rate} Hz`]))

const convert = audioTool({
  title: '输出编码',
  icon: TuneRounded,
  choosing: ['选择音频', '更换文件'],
  about: mediaCapabilities.note,
  refusal: (extension) => unsupported(`${extension} 输入`).message,
  ready: () => '源文件已载入',
  fields: {
    format: choice('输出格式', formats, { kind: 'chips' }),
    sampleRate: choice('采样率', rates, { kind: 'list', start: '44100' }),
    channels: choice('声道', { 1: '单声道', 2: '双声道' }, { start: '2' }),
    bitDepth: onlyIf('format', 'wav', choice('位深', { 8: '8-bit', 16: '16-bit' }, { start: '16' })),
  },
  action: ['转换编码', SyncAltRounded],
  working: '正在转换 PCM 编码参数',
  hint: ({ format }) => {
    const inputs = mediaCapabilities.audioInputFormats.map((input) => input.toUpperCase())
    return `${inputs.join(' / ')} → ${formats[format]}`
  },
  operate: ({ sound, format, sampleRate, channels, bitDepth }, run) => {
    // bitDepth is asked for with WAV only. Without the 16 to fall back on, the other formats would
    // pass NaN.
    const numbers = { sampleRate: Number(sampleRate), channels: Number(channels), bitDepth: Number(bitDepth ?? 16) }
    return convertSound(sound, { targetFormat: format, ...numbers }, run)
  },
  done: (_, { format, sampleRate, channels }) =>
    `已转换为 ${formats[format]} · ${encodedRate(format, Number(sampleRate))} Hz · ${channels} 声道`,
  save: {
    label: ({ extension }) => `导出 ${extension.toUpperCase()}`,
    // Gives 44100hz-wav when encodedRate returns 44100 for WAV.
    suffix: (_, { format, sampleRate }) => `${encodedRate(format, Number(sampleRate))}hz-${format}`,
  },
})

export const AudioConvertPage = ({ tool }: ToolPageProps) => <AudioToolPage tool={tool} row={convert} />

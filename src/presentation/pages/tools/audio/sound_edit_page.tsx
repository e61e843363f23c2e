import ContentCutRounded from '@mui/icons-material/ContentCutRounded'
import GraphicEqRounded from '@mui/icons-material/GraphicEqRounded'
import NoiseControlOffRounded from '@mui/icons-material/NoiseControlOffRounded'
import SpeedRounded from '@mui/icons-material/SpeedRounded'
import VolumeUpRounded from '@mui/icons-material/VolumeUpRounded'
import { shortDurationText } from '@/core/duration_text'
import { choice, hidden, slider } from '@/presentation/models/fields'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { type AnyAudioTool, audioTool, type MadeSound } from './audio_tool'
import { AudioToolPage } from './audio_tool_page'
import { editSound, trimSound } from './edit_sound'
import { FadeView } from './fade_view'
import { SpeedView } from './speed_view'
import { TrimView } from './trim_view'

const edit = {
  about: '支持 WAV、MP3、M4A、AAC 等本机可读音频；输出 16-bit PCM WAV',
  ready: ({ durationSeconds }: { durationSeconds: number }) => `音频已就绪 · ${shortDurationText(durationSeconds)}`,
  done: ({ durationSeconds = 0 }: MadeSound) => `处理完成 · ${shortDurationText(durationSeconds)} · 16-bit PCM`,
}
const save = (suffix: string) => ({ label: '导出 WAV', suffix })

export const soundEdits = {
  'audio-trim': audioTool({
    ...edit,
    title: '时间范围',
    icon: ContentCutRounded,
    fields: { start: hidden(0), end: hidden(1) },
    start: ({ durationSeconds }) => ({ start: 0, end: durationSeconds }),
    view: TrimView,
    action: ['应用裁剪', ContentCutRounded],
    working: '正在提取选定采样区间',
    hint: '裁剪后仅保留选定时间范围',
    operate: ({ sound, start, end }, run) => trimSound(sound, start, end, run),
    save: save('trimmed'),
  }),
  'audio-volume': audioTool({
    ...edit,
    title: '增益控制',
    icon: VolumeUpRounded,
    fields: { gain: slider('增益', 0, { min: -24, max: 12, step: 0.5, unit: 'dB' }) },
    action: ['调节音量', VolumeUpRounded],
    working: '正在应用线性增益并防止削波',
    hint: '正增益可能削波，处理器会限制到安全采样范围',
    operate: ({ sound, gain }, run) =>
      editSound(sound, { engine: ['adjustVolume', { gainDb: gain }], local: ['adjustVolume', gain] }, run),
    save: save('volume'),
  }),
  'audio-speed': audioTool({
    ...edit,
    title: '播放速度',
    icon: SpeedRounded,
    fields: {
      speed: choice(
        '播放速度',
        { '0.5': '0.5x', '0.75': '0.75x', '1.0': '1.0x', '1.25': '1.25x', '1.5': '1.5x', '2.0': '2.0x' },
        { start: '1.0', kind: 'chips' },
      ),
    },
    view: SpeedView,
    action: ['应用变速', SpeedRounded],
    working: '正在进行线性插值重采样',
    hint: '变速会改变时长',
    operate: ({ sound, speed }, run) => editSound(sound, { engine: ['speedAudio', { speed: Number(speed) }] }, run),
    save: save('speed'),
  }),
  'audio-fade': audioTool({
    ...edit,
    title: '音量包络',
    icon: GraphicEqRounded,
    fields: { fadeIn: hidden(0.5), fadeOut: hidden(0.5) },
    start: ({ durationSeconds }) => {
      const seconds = durationSeconds < 1 ? 0.2 * durationSeconds : 0.5
      return { fadeIn: seconds, fadeOut: seconds }
    },
    view: FadeView,
    action: ['应用淡化', GraphicEqRounded],
    working: '正在绘制淡入淡出包络',
    hint: '使用线性增益包络平滑处理首尾',
    operate: ({ sound, fadeIn, fadeOut }, run) => {
      const { durationSeconds } = sound
      const settings = { fadeInSeconds: fadeIn, fadeOutSeconds: fadeOut, durationSeconds }
      return editSound(sound, { engine: ['fadeAudio', settings], local: ['fade', fadeIn, fadeOut] }, run)
    },
    save: save('fade'),
  }),
  'audio-denoise': audioTool({
    ...edit,
    title: '噪声门参数',
    icon: NoiseControlOffRounded,
    fields: {
      threshold: slider('噪声门阈值', -42, { min: -60, max: -20, unit: 'dB' }),
      reduction: slider('低电平衰减强度', 70, { min: 0, max: 100, step: 5, unit: '%' }),
    },
    action: ['应用降噪', NoiseControlOffRounded],
    working: '正在分析采样包络并应用平滑噪声门',
    hint: '平滑压低阈值以下的底噪；不是 AI 人声修复，强度过高可能损失轻声细节',
    operate: ({ sound, threshold, reduction }, run) => {
      const settings = { noiseThresholdDb: threshold, noiseReduction: reduction / 100 }
      return editSound(sound, { engine: ['denoiseAudio', settings] }, run)
    },
    save: save('denoised'),
  }),
} satisfies Record<string, AnyAudioTool>

export function SoundEditPage({ tool }: ToolPageProps) {
  const row = soundEdits[tool.id as keyof typeof soundEdits]
  return <AudioToolPage tool={tool} row={row} />
}

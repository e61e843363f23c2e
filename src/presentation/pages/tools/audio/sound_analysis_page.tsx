import LibraryMusicRounded from '@mui/icons-material/LibraryMusicRounded'
import {
  type AudioAnalysis,
  type AudioMetadata,
  analysisReport,
  report,
} from '@/domain/services/audio/audio_analysis_tools'
import { formatsText, mediaCapabilities } from '@/domain/services/media/media_model'
import { choice } from '@/presentation/models/fields'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { LoudnessView, MetadataView, WaveformView } from './analysis_views'
import { analyzeSound, inspectSound } from './analyze_sound'
import { type AnyAudioTool, audioTool } from './audio_tool'
import { AudioToolPage } from './audio_tool_page'
import { waveformPicture } from './waveform'

const waveformPoints = 900
const panel = { title: '音频文件', icon: LibraryMusicRounded }
const jsonFile = (text: string) => {
  const mimeType = 'application/json'
  return { bytes: new Blob([text], { type: mimeType }), extension: 'json', mimeType }
}

const analyses = {
  'audio-info': audioTool({
    ...panel,
    choosing: ['选择音频', '更换文件'],
    about: `本机支持 ${formatsText(mediaCapabilities.audioInputFormats)}；仅在本地读取`,
    fields: {},
    working: '正在读取音频头信息',
    hint: '选择音频后显示编码与采样信息',
    operate: ({ sound }, { signal }) => inspectSound(sound, signal),
    done: () => '音频信息读取完成',
    result: MetadataView,
    save: {
      label: '导出报告',
      suffix: 'info',
      file: (metadata: AudioMetadata, { sound }) => jsonFile(report(metadata, sound.file.name)),
    },
  }),
  'audio-waveform': audioTool({
    ...panel,
    about: '支持 WAV、MP3、M4A、AAC 等本机可读音频',
    fields: { color: choice('波形颜色', { '#17A2A4': '青绿色', '#FF6B35': '橙色', '#367BF5': '蓝色' }) },
    working: '正在解码 PCM 样本并生成波形',
    hint: '选择音频查看完整波形',
    operate: ({ sound }, run) => analyzeSound(sound, waveformPoints, run),
    done: ({ waveform }) => `已生成 ${waveform.length} 点波形`,
    result: WaveformView,
    save: {
      label: '导出波形 PNG',
      suffix: 'waveform',
      async file({ waveform }: AudioAnalysis, { color }) {
        const ground = getComputedStyle(document.documentElement).getPropertyValue('--surface')
        return { bytes: await waveformPicture(waveform, color, ground), extension: 'png', mimeType: 'image/png' }
      },
    },
  }),
  'audio-loudness': audioTool({
    ...panel,
    about: '逐样本分析 WAV、MP3、M4A 等音频；不会上传文件',
    fields: {},
    working: '正在扫描全部 PCM 样本',
    hint: '选择音频后扫描峰值与整体响度',
    operate: ({ sound }, run) => analyzeSound(sound, waveformPoints, run),
    done: () => '响度扫描完成',
    result: LoudnessView,
    save: {
      label: '导出响度报告',
      suffix: 'loudness',
      file: (analysis: AudioAnalysis, { sound }) => jsonFile(analysisReport(analysis, sound.file.name)),
    },
  }),
} satisfies Record<string, AnyAudioTool>

/** Tells what a sound file is, how it looks and how loud it is. */
export function SoundAnalysisPage({ tool }: ToolPageProps) {
  return <AudioToolPage tool={tool} row={analyses[tool.id as keyof typeof analyses]} />
}

import EqualizerRounded from '@mui/icons-material/EqualizerRounded'
import VolumeUpRounded from '@mui/icons-material/VolumeUpRounded'
import { sizeText } from '@/domain/services/video/video_texts'
import * as VideoVolumeTools from '@/domain/services/video/video_volume_tools'
import * as VideoEditService from '@/platform/media/video_edit_service'
import { choice } from '@/presentation/models/fields'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { videoTool } from './video_tool'
import { VideoToolPage } from './video_tool_page'

const gains = { '-12': '-12 dB', '-6': '-6 dB', '+0': '原音量', '+6': '+6 dB' }

const volume = videoTool({
  title: '音轨增益',
  icon: EqualizerRounded,
  reading: '正在读取视频与音轨信息',
  pictures: [0],
  ready: ({ file }) => `已选择 ${file.name} · ${sizeText(file.size)}`,
  fields: {
    gain: {
      ...choice('增益设置', gains, { start: '-6' }),
      read: Number,
      note: '正增益可能产生削波，请为峰值较高的音频保留余量',
    },
  },
  figures: ({ gain }) => ({ 增益: `${signed(gain)} dB`, 振幅: `× ${factorText(gain)}` }),
  action: ['应用音量增益', VolumeUpRounded],
  operate({ clip, gain }, run) {
    run.say(`正在通过 Web Audio 应用 ${signed(gain)} dB 增益`)
    return VideoEditService.volume(clip.file, { gainDb: gain }, run)
  },
  done: ({ bytes }, { clip, gain }) =>
    clip.hasAudio
      ? `音量处理完成 · 振幅倍率 ${factorText(gain)} · ${sizeText(bytes.size)}`
      : '这段视频没有声音，画面已原样保留',
  failed: '视频音量调整失败：',
  save: {
    label: '导出调整视频',
    suffix: (_, { gain }) => `volume-${signed(gain)}db`,
    said: '音量调整视频已导出到',
  },
})

export const VideoVolumePage = ({ tool }: ToolPageProps) => <VideoToolPage tool={tool} row={volume} />

function signed(gain: number): string {
  return gain > 0 ? `+${gain}` : `${gain}`
}

function factorText(gain: number): string {
  return VideoVolumeTools.linearGain(gain).toFixed(2)
}

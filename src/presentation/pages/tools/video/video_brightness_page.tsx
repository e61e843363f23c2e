import ContrastRounded from '@mui/icons-material/ContrastRounded'
import MovieFilterRounded from '@mui/icons-material/MovieFilterRounded'
import { FormatError } from '@/core/errors'
import { colourMatrix, type PictureColours } from '@/domain/services/media/picture_colours'
import { sizeText, timeText } from '@/domain/services/video/video_texts'
import * as VideoEditService from '@/platform/media/video_edit_service'
import { choice, slider } from '@/presentation/models/fields'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { ClipCanvas } from './clip_canvas'
import { Still } from './still'
import styles from './video_brightness_page.module.css'
import { type ClipViewProps, videoBitrate, videoTool } from './video_tool'
import { VideoToolPage } from './video_tool_page'

const looks: Readonly<Record<string, PictureColours>> = {
  原始: { brightness: 0, contrast: 1, saturation: 1 },
  明亮: { brightness: 0.2, contrast: 1.1, saturation: 1 },
  高对比: { brightness: 0, contrast: 1.3, saturation: 1 },
  鲜艳: { brightness: 0.1, contrast: 1.1, saturation: 1.3 },
  柔和: { brightness: 0.1, contrast: 0.9, saturation: 0.8 },
  暗调: { brightness: -0.15, contrast: 1.2, saturation: 0.9 },
  黑白: { brightness: 0, contrast: 1, saturation: 0 },
  复古: { brightness: 0.05, contrast: 0.95, saturation: 0.7 },
}

/** The look with just these values; none, once they were moved. */
function lookOf(colours: PictureColours): string {
  const names = ['brightness', 'contrast', 'saturation'] as const
  return Object.keys(looks).find((look) => names.every((name) => looks[look]?.[name] === colours[name])) ?? ''
}

const plain = (value: number) => value.toFixed(1)
const signed = (value: number) => (value > 0 ? '+' : '') + plain(value)

const fields = {
  look: choice<string>('画面风格', Object.fromEntries(Object.keys(looks).map((look) => [look, look]))),
  brightness: slider('亮度', 0, { min: -0.5, max: 0.5, step: 0.1, text: signed }),
  contrast: slider('对比度', 1, { min: 0.5, max: 1.5, step: 0.1, text: plain }),
  saturation: slider('饱和度', 1, { min: 0, max: 2, step: 0.2, text: plain }),
  videoBitrate: videoBitrate(),
}

const brightness = videoTool({
  title: '画面预览',
  icon: MovieFilterRounded,
  reading: '正在读取视频并生成预览帧',
  pictures: [0.35],
  ready: ({ file, durationSeconds }) => `已载入 ${file.name} · ${timeText(durationSeconds)}`,
  fields,
  follow: (changed, { look, ...colours }) => (changed === 'look' && looks[look]) || { look: lookOf(colours) },
  view: ColouredView,
  tells: ({ look }) =>
    look && look !== '原始' ? `已应用“${look}”参数，处理前仍可微调` : '八组参数预设，可继续精细调整',
  action: ['应用视频调色', ContrastRounded],
  operate({ clip, look, ...settings }, run) {
    if (look === '原始') throw new FormatError('请先选择预设或调整亮度、对比度、饱和度')
    run.say('正在逐帧应用颜色参数并保留原音轨')
    return VideoEditService.brightness(clip.file, settings, run)
  },
  done: ({ bytes }, { clip }) => `视频调色完成 · ${sizeText(bytes.size)} · ${clip.hasAudio ? '保留音轨' : '无音轨'}`,
  failed: '视频调色失败：',
  save: { label: '导出调色视频', suffix: 'color', said: '调色视频已导出到' },
})

export const VideoBrightnessPage = ({ tool }: ToolPageProps) => <VideoToolPage tool={tool} row={brightness} />

function ColouredView({ clip, form: { shown } }: ClipViewProps<typeof fields>) {
  const matrix = colourMatrix(shown).join(' ')
  // Named after what it does: some browsers draw a filter anew only when its name changes.
  const filter = `colours-${[shown.brightness, shown.contrast, shown.saturation].join('-')}`
  return (
    <ClipCanvas shape={clip.width / clip.height}>
      <svg className={styles.filter} aria-hidden="true">
        <filter id={filter} colorInterpolationFilters="sRGB">
          <feColorMatrix values={matrix} />
        </filter>
      </svg>
      {clip.frames[0] && <Still frame={clip.frames[0]} label="调色后的画面" style={{ filter: `url("#${filter}")` }} />}
      <p className={styles.values}>
        <span>亮度 {signed(shown.brightness)} · </span>
        <span>对比 {plain(shown.contrast)} · </span>
        <span>饱和 {plain(shown.saturation)}</span>
      </p>
    </ClipCanvas>
  )
}

import AddPhotoAlternateRounded from '@mui/icons-material/AddPhotoAlternateRounded'
import BrandingWatermarkRounded from '@mui/icons-material/BrandingWatermarkRounded'
import MovieFilterRounded from '@mui/icons-material/MovieFilterRounded'
import { FormatError } from '@/core/errors'
import type { VideoWatermarkPosition } from '@/domain/services/media/media_model'
import { watermarkPlace } from '@/domain/services/media/watermark_place'
import { sizeText, timeText } from '@/domain/services/video/video_texts'
import type { OpenedPicture } from '@/platform/images/open_picture'
import * as VideoEditService from '@/platform/media/video_edit_service'
import { videoService } from '@/platform/workers/video/video_worker'
import { choice, hidden, slider } from '@/presentation/models/fields'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { Thumbnail } from '@/presentation/widgets/basics/thumbnail'
import { ClipCanvas } from './clip_canvas'
import { Still } from './still'
import { type ClipViewProps, videoBitrate, videoTool } from './video_tool'
import { VideoToolPage } from './video_tool_page'
import styles from './video_watermark_page.module.css'

interface Mark extends OpenedPicture {
  readonly file: File
}

const positions: Readonly<Record<VideoWatermarkPosition, string>> = {
  topLeft: '左上',
  topRight: '右上',
  bottomLeft: '左下',
  bottomRight: '右下',
  center: '居中',
}
const marginRatio = 0.035
const percent = (share: number) => `${Math.round(share * 100)}%`

const fields = {
  mark: hidden<Mark | undefined>(undefined),
  position: choice('位置', positions, { start: 'bottomRight' }),
  widthRatio: slider('水印宽度', 0.2, { min: 0.05, max: 0.5, step: 0.025, text: percent }),
  opacity: slider('透明度', 0.8, { min: 0.1, max: 1, step: 0.05, text: percent }),
  videoBitrate: videoBitrate(),
}

const watermark = videoTool({
  title: '画面预览',
  icon: MovieFilterRounded,
  reading: '正在读取视频并生成预览帧',
  pictures: [0.35],
  ready: ({ file, durationSeconds }) => `已载入 ${file.name} · ${timeText(durationSeconds)}`,
  fields,
  view: MarkedView,
  picture: {
    field: 'mark',
    label: '水印图片',
    icon: AddPhotoAlternateRounded,
    about: '支持常见 PNG、JPG、WebP 图片，最大 10 MB',
    open: async (file, signal) => ({ file, ...(await videoService.run('openMark', [file], signal)) }),
    ready: ({ name }) => `已载入水印 ${name}`,
  },
  tells: () => '位置、尺寸和透明度会按视频画面比例计算',
  action: ['生成水印视频', BrandingWatermarkRounded],
  operate({ clip, mark, ...settings }, run) {
    if (!mark) throw new FormatError('请先选择视频和水印图片')
    run.say('正在逐帧叠加水印并保留原音轨')
    return VideoEditService.watermark(clip.file, { ...settings, marginRatio, picture: mark.file }, run)
  },
  done: ({ bytes }, { clip }) => `水印视频完成 · ${sizeText(bytes.size)} · ${clip.hasAudio ? '保留音轨' : '无音轨'}`,
  failed: '视频水印处理失败：',
  save: { label: '导出水印视频', suffix: 'watermark', said: '水印视频已导出到' },
})

export const VideoWatermarkPage = ({ tool }: ToolPageProps) => <VideoToolPage tool={tool} row={watermark} />

function MarkedView({ clip, form: { shown } }: ClipViewProps<typeof fields>) {
  const { mark, opacity, ...settings } = shown
  const place = mark && watermarkPlace(clip, mark.full, { ...settings, marginRatio })
  const share = (length: number, whole: number) => `${(100 * length) / whole}%`
  return (
    <ClipCanvas shape={clip.width / clip.height}>
      {clip.frames[0] && <Still frame={clip.frames[0]} label="加上水印的画面" />}
      {place && (
        <div
          className={styles.mark}
          style={{
            left: share(place.x, clip.width),
            top: share(place.y, clip.height),
            width: share(place.width, clip.width),
            height: share(place.height, clip.height),
            opacity,
          }}
        >
          <Thumbnail picture={mark.bitmap} />
        </div>
      )}
    </ClipCanvas>
  )
}

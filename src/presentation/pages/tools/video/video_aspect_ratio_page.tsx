import AspectRatioRounded from '@mui/icons-material/AspectRatioRounded'
import CropFreeRounded from '@mui/icons-material/CropFreeRounded'
import * as VideoGeometryTools from '@/domain/services/video/video_geometry_tools'
import { sizeText } from '@/domain/services/video/video_texts'
import * as VideoEditService from '@/platform/media/video_edit_service'
import { choice, slider } from '@/presentation/models/fields'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { ClipCanvas } from './clip_canvas'
import { Still } from './still'
import { type ClipViewProps, type Given, videoTool } from './video_tool'
import { VideoToolPage } from './video_tool_page'

const fields = {
  ratio: choice('目标比例', { '1:1': '1:1', '4:3': '4:3', '16:9': '16:9', '9:16': '9:16' }),
  fit: choice('画面适配', { contain: '留边', cover: '裁剪' }),
  shortEdge: slider('短边', 720, { min: 360, max: 1080, step: 180, unit: 'px' }),
}

const canvasOf = ({ ratio, shortEdge }: Pick<Given<typeof fields>, 'ratio' | 'shortEdge'>) =>
  VideoGeometryTools.aspectCanvas(ratio, shortEdge)

const aspectRatio = videoTool({
  title: '画布预览',
  icon: CropFreeRounded,
  reading: '正在读取视频画面比例',
  pictures: [0.4],
  ready: () => '选择目标比例与画面填充方式',
  fields,
  view: CanvasView,
  tells(given) {
    const { width, height } = canvasOf(given)
    return `输出 ${width} × ${height}`
  },
  action: ['应用画面比例', AspectRatioRounded],
  operate({ clip, ...settings }, run) {
    const cover = settings.fit === 'cover'
    run.say(`正在生成 ${settings.ratio} ${cover ? '铺满裁剪' : '完整显示'}画面`)
    return VideoEditService.aspectRatio(clip.file, { ...canvasOf(settings), cover }, run)
  },
  done: ({ width, height, bytes }) => `比例调整完成 · ${width} × ${height} · ${sizeText(bytes.size)}`,
  failed: '视频比例调整失败：',
  save: {
    label: '导出比例视频',
    suffix: (_, { ratio }) => `${ratio.replace(':', 'x')}`,
    said: '比例调整视频已导出到',
  },
})

export const VideoAspectRatioPage = ({ tool }: ToolPageProps) => <VideoToolPage tool={tool} row={aspectRatio} />

function CanvasView({ clip, form }: ClipViewProps<typeof fields>) {
  const { width, height } = canvasOf(form.shown)
  return (
    <ClipCanvas shape={width / height}>
      {clip.frames[0] && <Still frame={clip.frames[0]} label="画布中的画面" style={{ objectFit: form.shown.fit }} />}
    </ClipCanvas>
  )
}

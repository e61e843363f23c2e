import AspectRatioRounded from '@mui/icons-material/AspectRatioRounded'
import FitScreenRounded from '@mui/icons-material/FitScreenRounded'
import { plainNumber, roundHalfAway } from '@/core/number_text'
import * as VideoGeometryTools from '@/domain/services/video/video_geometry_tools'
import { sizeText } from '@/domain/services/video/video_texts'
import * as VideoEditService from '@/platform/media/video_edit_service'
import { choice, line, toggle } from '@/presentation/models/fields'
import type { Field } from '@/presentation/models/form'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { type Given, videoBitrate, videoTool } from './video_tool'
import { VideoToolPage } from './video_tool_page'

/** 0 for all that is no whole number: the plan refuses it. */
function pixels(shown: string): number {
  const value = Number(plainNumber(shown))
  return Number.isInteger(value) ? value : 0
}

const side = (label: string, start: string): Field<string, number> => ({
  ...line(label, { start, half: true }),
  control: { kind: 'line', unit: 'px', inputMode: 'numeric' },
  read: pixels,
})

const fields = {
  preset: choice<string>('常用宽度', { '640': '640', '1280': '1280', '1920': '1920' }, { start: '1280' }),
  width: side('宽度', '1280'),
  height: side('高度', '720'),
  locked: toggle('锁定比例', true),
  videoBitrate: videoBitrate('输出码率'),
}

/** With locked sides the fields follow each other, so that both already have the clip's shape. */
const plan = ({ clip, width, height }: Given<typeof fields>) =>
  VideoGeometryTools.resize(false, { width, height }, clip)

/** What is no number stays for its own refusal. */
const scaled = (shown: string, share: number, otherwise: string) =>
  pixels(shown) > 0 ? String(Math.max(1, roundHalfAway(pixels(shown) * share))) : otherwise

const resize = videoTool({
  title: '缩放预览',
  icon: FitScreenRounded,
  reading: '正在读取源视频尺寸',
  pictures: [0.4],
  ready: ({ width, height }) => `源尺寸 ${width} × ${height}`,
  fields,
  start: ({ width, height }) => ({ preset: String(width), width: String(width), height: String(height) }),
  follow(changed, { preset, width, height, locked }, clip) {
    const shape = clip.width / clip.height
    if (changed === 'preset') return { width: preset, height: scaled(preset, 1 / shape, height) }
    if (changed === 'height' && locked) {
      const follower = scaled(height, shape, width)
      return { preset: follower, width: follower }
    }
    if (changed === 'width') return { preset: width, ...(locked && { height: scaled(width, 1 / shape, height) }) }
    return changed === 'locked' && locked ? { height: scaled(width, 1 / shape, height) } : {}
  },
  tells(given) {
    const { width, height } = plan(given)
    return `输出 ${width} × ${height}`
  },
  action: ['调整视频尺寸', AspectRatioRounded],
  operate(given, run) {
    const size = plan(given)
    run.say(`正在逐帧缩放到 ${size.width} × ${size.height}`)
    return VideoEditService.resize(given.clip.file, { ...size, videoBitrate: given.videoBitrate }, run)
  },
  done: ({ width, height, bytes }) => `尺寸调整完成 · ${width} × ${height} · ${sizeText(bytes.size)}`,
  failed: '视频尺寸调整失败：',
  save: { label: '导出调整结果', suffix: ({ width, height }) => `${width}x${height}`, said: '调整后视频已导出到' },
})

export const VideoResizePage = ({ tool }: ToolPageProps) => <VideoToolPage tool={tool} row={resize} />

import RotateRightRounded from '@mui/icons-material/RotateRightRounded'
import ScreenRotationRounded from '@mui/icons-material/ScreenRotationRounded'
import { sizeText } from '@/domain/services/video/video_texts'
import * as VideoEditService from '@/platform/media/video_edit_service'
import { choice } from '@/presentation/models/fields'
import type { Field } from '@/presentation/models/form'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { ClipCanvas } from './clip_canvas'
import { Still } from './still'
import type { Clip } from './use_clip'
import { type ClipViewProps, videoTool } from './video_tool'
import { VideoToolPage } from './video_tool_page'

/** Clockwise. */
const degrees: Field<string, number> = {
  ...choice('旋转方向', { '90': '90°', '180': '180°', '270': '270°' }),
  read: Number,
}

function turned({ width, height }: Clip, degrees: number) {
  return degrees === 180 ? { width, height } : { width: height, height: width }
}

function shownSize(clip: Clip, degrees: number): string {
  const { width, height } = turned(clip, degrees)
  return `${width} × ${height}`
}

const rotate = videoTool({
  title: '方向预览',
  icon: ScreenRotationRounded,
  reading: '正在读取视频方向与画面',
  pictures: [0.35],
  ready: () => '选择旋转方向后生成新视频',
  // No bit rate: the pictures stay as they are, and players turn them.
  fields: { degrees },
  view: TurnedView,
  tells: ({ clip, degrees }) => `输出 ${shownSize(clip, degrees)}`,
  action: ['应用旋转', RotateRightRounded],
  operate({ clip, degrees }, run) {
    run.say(`正在逐帧旋转 ${degrees}°`)
    return VideoEditService.rotate(clip.file, { degrees }, run)
  },
  done: ({ bytes }, { clip, degrees }) => `旋转完成 · ${shownSize(clip, degrees)} · ${sizeText(bytes.size)}`,
  failed: '视频旋转失败：',
  save: { label: '导出旋转视频', suffix: (_, { degrees }) => `rotated-${degrees}`, said: '旋转视频已导出到' },
})

export const VideoRotatePage = ({ tool }: ToolPageProps) => <VideoToolPage tool={tool} row={rotate} />

function TurnedView({ clip, form }: ClipViewProps<{ degrees: typeof degrees }>) {
  const angle = Number(form.shown.degrees)
  const { width, height } = turned(clip, angle)
  const isLying = angle !== 180
  // Turned by a quarter, the picture is as wide as its frame is high.
  const size = isLying ? { width: `${(height / width) * 100}%`, height: `${(width / height) * 100}%` } : undefined
  return (
    <ClipCanvas shape={width / height}>
      {clip.frames[0] && (
        <Still frame={clip.frames[0]} label={`旋转 ${angle}° 后的画面`} style={{ ...size, rotate: `${angle}deg` }} />
      )}
    </ClipCanvas>
  )
}

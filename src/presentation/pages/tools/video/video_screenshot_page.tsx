import CameraAltRounded from '@mui/icons-material/CameraAltRounded'
import CenterFocusStrongRounded from '@mui/icons-material/CenterFocusStrongRounded'
import { formatsText, mediaCapabilities } from '@/domain/services/media/media_model'
import { durationText } from '@/domain/services/video/video_texts'
import * as VideoFrameService from '@/platform/media/video_frame_service'
import { slider } from '@/presentation/models/fields'
import type { Field } from '@/presentation/models/form'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { VideoPlayer } from '@/presentation/widgets/surfaces/video_player'
import type { Clip } from './use_clip'
import { type ClipViewProps, videoTool } from './video_tool'
import { VideoToolPage } from './video_tool_page'

/** A share of the clip's length, so that it suits the next clip as well; a step is a picture of most clips. */
const placeIn = ({ durationSeconds }: Pick<Clip, 'durationSeconds'>) =>
  slider('截图位置', 0.5, {
    min: 0,
    max: 1,
    step: 1 / 30 / Math.max(1, durationSeconds),
    text: (share) => `${durationText(share * durationSeconds)} / ${durationText(durationSeconds)}`,
    counted: '时间',
  })

const screenshot = videoTool({
  title: '取景器',
  icon: CenterFocusStrongRounded,
  about: `本机支持 ${formatsText(mediaCapabilities.videoInputFormats)}；抓帧能力以设备媒体运行时为准`,
  reading: '正在准备 FFmpeg 视频解码器',
  pictures: [0.5],
  keepsResult: true,
  ready: () => '视频已就绪，请选择截图位置',
  fields: { place: placeIn({ durationSeconds: 1 }) },
  fit: (clip) => ({ place: placeIn(clip) }),
  view: Viewfinder,
  action: ['截取当前帧', CameraAltRounded],
  async operate({ clip, place }, run) {
    run.say('正在定位并绘制视频帧')
    const position = place * clip.durationSeconds
    const [frame] = (await VideoFrameService.capture(clip.file, [position], run)).frames
    if (!frame) throw new Error('没有得到画面')
    return { ...frame, extension: 'png', mimeType: 'image/png' }
  },
  done: ({ positionSeconds }) => `已截取 ${durationText(positionSeconds)} 画面`,
  failed: '视频处理失败：',
  save: {
    label: '导出 PNG',
    suffix: ({ positionSeconds }) => `${positionSeconds.toFixed(2)}s`,
    said: '已导出到',
  },
})

export const VideoScreenshotPage = ({ tool }: ToolPageProps) => <VideoToolPage tool={tool} row={screenshot} />

/** One finds the moment by sliding or by playing the clip; it rests while its picture is taken. */
function Viewfinder({ clip, form, busy }: ClipViewProps<{ place: Field<number> }>) {
  const { file, width, height, durationSeconds, frames } = clip
  return (
    <VideoPlayer
      file={file}
      label="原视频"
      shape={width / height}
      tallest="36vh"
      still={frames[0]?.bytes}
      at={form.shown.place * durationSeconds}
      resting={busy}
      onMove={(seconds) => form.set('place', Math.min(1, seconds / durationSeconds))}
    />
  )
}

import GifBoxRounded from '@mui/icons-material/GifBoxRounded'
import MovieFilterRounded from '@mui/icons-material/MovieFilterRounded'
import { FormatError } from '@/core/errors'
import { mimeType } from '@/domain/services/media/media_model'
import * as VideoGifTools from '@/domain/services/video/video_gif_tools'
import { sizeText } from '@/domain/services/video/video_texts'
import * as VideoFrameService from '@/platform/media/video_frame_service'
import { videoService } from '@/platform/workers/video/video_worker'
import { choice, slider } from '@/presentation/models/fields'
import type { Field } from '@/presentation/models/form'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { clipRange, RangeView, rangeFigures, secondsOf } from './clip_range'
import { videoTool } from './video_tool'
import { VideoToolPage } from './video_tool_page'

function amount(label: string, amounts: readonly number[], unit: string, start: number): Field<string, number> {
  const options = Object.fromEntries(amounts.map((value) => [String(value), value === 0 ? '自动' : `${value} ${unit}`]))
  return { ...choice(label, options, { start: String(start) }), read: Number }
}

const toGif = videoTool({
  title: '截取区间',
  icon: MovieFilterRounded,
  about: '本机视频抓帧能力以设备媒体运行时为准，画面在本地编码为 GIF',
  reading: '正在读取视频时间轴',
  pictures: [0.15, 0.5, 0.85],
  ready: () => '视频已就绪，请设置截取区间',
  fields: {
    range: clipRange(0, 0.35),
    frameCount: {
      ...amount('帧数', [0, 8, 12, 16, 24], '帧', 0),
      note: '自动按原速播放；选择固定帧数时，快慢由帧率决定',
    },
    width: amount('宽度', [320, 480, 640], 'px', 480),
    fps: slider('帧率', 8, { min: 2, max: 15, unit: 'FPS' }),
  },
  // A longer part would make a file that nobody can send.
  start: ({ durationSeconds }) => ({ range: [0, Math.min(0.35, 5 / durationSeconds)] as const }),
  view: RangeView,
  figures: rangeFigures,
  action: ['生成 GIF', GifBoxRounded],
  async operate({ clip, range, frameCount: chosenCount, width, fps }, run) {
    const [start, end] = secondsOf(range, clip)
    // Sums of shares miss the last digits.
    if (end - start < 0.2 - 1e-6) throw new FormatError('截取区间至少需要 0.2 秒')
    const { frameCount, ...plan } =
      chosenCount === 0
        ? VideoGifTools.planAtOwnSpeed(end - start, { width, fps }, clip)
        : { frameCount: chosenCount, ...VideoGifTools.plan({ frameCount: chosenCount, width, fps }, clip) }
    const step = chosenCount === 0 ? plan.delay / 100 : (end - start) / (frameCount - 1)

    run.say(`正在定位并提取 ${frameCount} 帧画面`)
    const positions = Array.from({ length: frameCount }, (_, at) => start + at * step)
    const { frames } = await VideoFrameService.capture(clip.file, positions, {
      signal: run.signal,
      report: (done) => run.report(done / 2),
      width: plan.width,
    })
    run.say('正在本地编码 GIF')
    const pictures = frames.map(({ bytes }) => bytes)
    const report = (done: number) => run.report((1 + done) / 2)
    const gif = await videoService.run('createGif', [pictures, plan, report], run.signal)
    const type = mimeType('gif')
    return { bytes: new Blob([gif], { type }), extension: 'gif', mimeType: type, frameCount }
  },
  done: ({ bytes, frameCount }) => `GIF 已生成 · ${frameCount} 帧 · ${sizeText(bytes.size)}`,
  failed: '视频转 GIF 失败：',
  save: { label: '导出 GIF', suffix: 'clip', said: 'GIF 已导出到' },
})

export const VideoToGifPage = ({ tool }: ToolPageProps) => <VideoToolPage tool={tool} row={toGif} />

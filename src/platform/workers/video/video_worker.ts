import { FormatError } from '@/core/errors'
import type { Raster } from '@/core/pictures/raster'
import * as VideoGifTools from '@/domain/services/video/video_gif_tools'
import { rasterOf } from '@/platform/images/canvas'
import { openPicture } from '@/platform/images/open_picture'
import { service } from '@/platform/workers/service'

type Report = (done: number) => void

export const videoService = service(
  {
    createGif: (pictures: readonly Blob[], plan: VideoGifTools.VideoGifPlan, report: Report) =>
      VideoGifTools.create(decoded(pictures, report), plan),
    /** As large as a phone shows it. */
    openMark: (file: File) => openPicture(file, { maxSide: 1280 }),
  },
  () => new Worker(new URL('./video_worker.ts', import.meta.url), { type: 'module' }),
  { always: ['createGif', 'openMark'] },
)

/** One at a time: together, the pictures of a large clip would fill a phone's memory. */
async function* decoded(pictures: readonly Blob[], report: Report): AsyncGenerator<Raster> {
  for (const [at, picture] of pictures.entries()) {
    const bitmap = await createImageBitmap(picture).catch(() => {
      throw new FormatError('视频帧 PNG 解码失败')
    })
    const raster = rasterOf(bitmap)
    bitmap.close()
    yield raster
    report((at + 1) / pictures.length)
  }
}

import type { VideoWatermarkSettings } from './media_model'
import type { Size } from './video_size'

/** Where a mark lies on a video's picture: as wide as its share, in its own shape. */
export function watermarkPlace(
  video: Size,
  mark: Size,
  { position, widthRatio, marginRatio }: Omit<VideoWatermarkSettings, 'opacity'>,
): Size & { readonly x: number; readonly y: number } {
  const width = video.width * widthRatio
  const height = (width * mark.height) / mark.width
  const margin = video.width * marginRatio
  const far = { x: video.width - width - margin, y: video.height - height - margin }
  const places = {
    topLeft: [margin, margin],
    topRight: [far.x, margin],
    bottomLeft: [margin, far.y],
    bottomRight: [far.x, far.y],
    center: [(video.width - width) / 2, (video.height - height) / 2],
  } as const
  const [x, y] = places[position] ?? places.bottomRight
  return { x, y, width, height }
}

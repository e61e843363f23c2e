import { FormatError } from '@/core/errors'
import { newRaster, type Raster } from '@/core/pictures/raster'
import { resample } from '@/core/pictures/resample'
import type { Encoding, ImageOperation } from '@/domain/services/images/image_operations'
import type { MovingPicture } from './open_animation'
import { reduction, workedSize } from './open_picture'
import { writeAnimation } from './write_animation'
import { extensionOf, fitted, type ImageTransformResult, shrinking } from './write_picture'

type Options = Readonly<Record<string, unknown>>

/** Minutes on a phone. */
const mostPixels = 500_000_000

/** Changes each still of a picture that moves; it goes on moving. */
export async function makeAnimation(
  source: MovingPicture,
  { apply = (still) => still, size, moving }: ImageOperation<Options>,
  options: Options,
  { type, quality, maxBytes }: Encoding,
  maxPixels: number,
  report?: (done: number) => void,
): Promise<ImageTransformResult> {
  const asked = size?.(options)
  const worked = asked && workedSize(asked, maxPixels)
  // The stills are drawn one over the other, and the work may write into them.
  const change = ({ width, height, data }: Raster) =>
    apply({ width, height, data: data.slice() }, { ...options, ...worked })
  const full = change(newRaster(source.width, source.height))
  if (full.width * full.height * source.count > mostPixels) {
    throw new FormatError('动图画面总量过大，请减小宽高，或先用「GIF 帧编辑」减少帧数')
  }
  const wanted = type === 'image/gif' || type === 'image/webp' ? type : source.type
  const hasNewColours = moving === 'newColours'

  const write = async (quality: number, width: number, height: number) => {
    const isReduced = width !== full.width || height !== full.height
    const look = {
      type: wanted,
      width,
      height,
      quality,
      change: (still: Raster) => resample(change(still), width, height),
      keepsColours: source.type === 'image/gif' && !hasNewColours && !isReduced,
    }
    const bytes = await writeAnimation(source, look, maxBytes ? undefined : report)
    return { blob: new Blob([bytes]), width, height }
  }
  const usual = !source.isExact ? 0.8 : hasNewColours ? 0.9 : 1
  const { blob, width, height } = maxBytes
    ? await fitted(write, full, maxBytes, report, 3)
    : await write(quality ?? usual, full.width, full.height)
  return {
    bytes: new Uint8Array(await blob.arrayBuffer()),
    width,
    height,
    extension: extensionOf(wanted),
    mimeType: wanted,
    notice: (asked && worked && reduction(asked, worked, '尺寸')) ?? shrinking(full, { width, height }),
  }
}

import { FormatError } from '@/core/errors'
import type { Raster } from '@/core/pictures/raster'
import { applyFilter, type ScanFilter } from './scan_filters'
import { clamped, isValid, type ScanQuad } from './scan_quad'
import { inPixels, measure, pageSize, type ReadablePhoto, straighten } from './straighten'

export interface ScanOptions {
  readonly quad: ScanQuad
  readonly filter: ScanFilter
  /** Of the finished page, in pixels. */
  readonly maxSide: number
}

/** Cuts the sheet out of a photo, straightens it and cleans it. */
export function renderScan(photo: ReadablePhoto, { quad, filter, maxSide }: ScanOptions): Raster {
  const within = clamped(quad)
  if (!isValid(within)) throw new FormatError('纸张四角无效，请重新拖动四角后再生成')
  const corners = inPixels(within, photo)
  const sheet = measure(corners, photo)
  // A single pixel has no sides: they are NaN.
  if (!(Math.min(sheet.width, sheet.height) >= 24)) throw new FormatError('纸张区域太小了，请把四角拉开一点再生成')
  const page = straighten(photo, corners, pageSize(sheet, { longest: Math.max(256, maxSide), least: 24 }))
  applyFilter(page, filter)
  return page
}

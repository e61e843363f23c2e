import type { ReaderOptions } from 'zxing-wasm/reader'
import wasm from 'zxing-wasm/reader/zxing_reader.wasm?url'
import { FormatError } from '@/core/errors'
import type { Raster } from '@/core/pictures/raster'
import { markCentres } from '@/domain/services/scanning/qr_points'
import * as QrRepair from '@/domain/services/scanning/qr_repair'
import { type QrScanResult, typeOf } from '@/domain/services/scanning/qr_scan_result'
import { canvasOf, drawnRaster } from './canvas'
import { openPicture } from './open_picture'
import { type ImageTransformResult, writePicture } from './write_picture'

const maxBytes = 20 * 1024 * 1024
const unreadable = '无法读取图片，支持 PNG、JPEG、WebP 与 BMP'

/** Reads one QR code, wherever and however it lies in the picture. */
export async function scanQrCode(file: Blob): Promise<QrScanResult> {
  if (file.size > maxBytes) throw new FormatError('二维码图片不能超过 20 MB')
  const { bitmap, full } = await openPicture(file, { maxSide: 2400, unknown: unreadable, damaged: unreadable })
  const [code] = await readCodes(onWhite(bitmap), { formats: ['QRCodeModel1', 'QRCodeModel2'], maxNumberOfSymbols: 1 })
  if (!code) throw new FormatError('未识别到有效二维码，请确认图像清晰且包含完整静区')
  const { topLeft, topRight, bottomRight, bottomLeft } = code.position
  const qrVersion = Number(JSON.parse(code.extra).Version)
  return {
    text: code.text,
    type: typeOf(code.text),
    imageWidth: full.width,
    imageHeight: full.height,
    qrVersion,
    points: markCentres([topLeft, topRight, bottomRight, bottomLeft], qrVersion),
  }
}

export async function readCodes(picture: Raster, options: ReaderOptions) {
  const { prepareZXingModule, readBarcodes } = await import('zxing-wasm/reader')
  // Without this it would fetch the file from a public server.
  prepareZXingModule({ overrides: { locateFile: () => wasm } })
  return readBarcodes(picture as ImageData, { textMode: 'Plain', ...options })
}

export async function repairQrCode(file: Blob, options: QrRepair.QrRepairOptions): Promise<ImageTransformResult> {
  const { bitmap } = await openPicture(file)
  return writePicture(drawnRaster(QrRepair.repair(onWhite(bitmap), options)), 'image/png')
}

/** Transparent parts would count as black. */
function onWhite(bitmap: ImageBitmap): Raster {
  const { width, height } = bitmap
  const { context } = canvasOf(width, height)
  context.fillStyle = 'white'
  context.fillRect(0, 0, width, height)
  context.drawImage(bitmap, 0, 0)
  bitmap.close()
  return context.getImageData(0, 0, width, height) as Raster
}

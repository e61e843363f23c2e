import type { ReaderOptions, ReadResult } from 'zxing-wasm/reader'
import wasm from 'zxing-wasm/reader/zxing_reader.wasm?url'
import { FormatError } from '@/core/errors'
import type { Raster } from '@/core/pictures/raster'
import { averaged } from '@/core/pictures/resample'
import { sharpen } from '@/domain/services/images/blur'
import { markCentres } from '@/domain/services/scanning/qr_points'
import * as QrRepair from '@/domain/services/scanning/qr_repair'
import { type QrScanResult, type QrVersion, textOf, typeOf } from '@/domain/services/scanning/qr_scan_result'
import { canvasOf, drawnRaster } from './canvas'
import { openPicture } from './open_picture'
import { type ImageTransformResult, writePicture } from './write_picture'

const maxBytes = 20 * 1024 * 1024
const unreadable = '无法读取图片，支持 PNG、JPEG、WebP 与 BMP'

export interface ScannedPicture {
  /** Small enough for the screen. */
  readonly picture: ImageBitmap
  readonly codes: readonly QrScanResult[]
}

/** Reads the QR codes of a picture, wherever and however they lie in it. Of several that say the same it gives one. */
export async function scanQrCodes(file: Blob): Promise<ScannedPicture> {
  if (file.size > maxBytes) throw new FormatError('二维码图片不能超过 20 MB')
  const { bitmap, full } = await openPicture(file, { maxSide: 2400, unknown: unreadable, damaged: unreadable })
  const found = await readQrCodes(onWhite(bitmap))
  const scale = Math.min(1, 1200 / Math.max(bitmap.width, bitmap.height))
  const picture = await createImageBitmap(bitmap, {
    resizeWidth: Math.max(1, Math.round(bitmap.width * scale)),
    resizeHeight: Math.max(1, Math.round(bitmap.height * scale)),
    resizeQuality: 'medium',
  })
  bitmap.close()
  const placeOf = ({ position: { topLeft } }: ReadResult) => topLeft.x + topLeft.y
  const codes = found
    .toSorted((one, other) => placeOf(one) - placeOf(other))
    .map((code) => {
      const { topLeft, topRight, bottomRight, bottomLeft } = code.position
      const qrVersion = versionOf(code)
      const text = textOf(code)
      return {
        text,
        type: typeOf(text),
        imageWidth: full.width,
        imageHeight: full.height,
        qrVersion,
        points: markCentres([topLeft, topRight, bottomRight, bottomLeft], qrVersion),
      }
    })
    // Copied twice in a row, an address leads nowhere.
    .filter(({ text }, at, all) => all.findIndex((code) => code.text === text) === at)
  return { picture, codes }
}

/** Blurred and faint codes are read once the picture has been sharpened, most of them at half its size. */
const looks: readonly ((picture: Raster) => Raster)[] = [
  (picture) => picture,
  (picture) => sharpen(averaged(picture, Math.ceil(picture.width / 2), Math.ceil(picture.height / 2)), 3, 1.5),
  (picture) => sharpen(picture, 4, 3),
]

async function readQrCodes(picture: Raster): Promise<ReadResult[]> {
  for (const look of looks) {
    const seen = look(picture)
    const codes = await readCodes(seen, { formats: ['QRCodeModel1', 'QRCodeModel2', 'MicroQRCode'], tryDenoise: true })
    const scale = picture.width / seen.width
    if (codes.length > 0) return codes.map((code) => ({ ...code, position: enlarged(code.position, scale) }))
  }
  return []
}

function enlarged(position: ReadResult['position'], scale: number): ReadResult['position'] {
  const at = ({ x, y }: { x: number; y: number }) => ({ x: x * scale, y: y * scale })
  const { topLeft, topRight, bottomRight, bottomLeft } = position
  return { topLeft: at(topLeft), topRight: at(topRight), bottomRight: at(bottomRight), bottomLeft: at(bottomLeft) }
}

function versionOf({ extra }: ReadResult): QrVersion {
  const version: string = JSON.parse(extra).Version
  return version.startsWith('M') ? (version as QrVersion) : Number(version)
}

export async function readCodes(picture: Raster, options: ReaderOptions) {
  const { readBarcodes } = await openReader()
  return readBarcodes(picture as ImageData, { textMode: 'Plain', ...options })
}

// Without this it would fetch the file from a public server.
const overrides = { locateFile: () => wasm }

async function openReader() {
  try {
    const reader = await import('zxing-wasm/reader')
    await reader.prepareZXingModule({ overrides, fireImmediately: true })
    return reader
  } catch {
    throw new FormatError('识别组件没有载入，请检查网络后重试')
  }
}

/** Run in the page, this makes the reader one of its files, which the device keeps for a day without a network. */
export async function bringReader(): Promise<void> {
  await (await fetch(wasm)).arrayBuffer()
}

export async function repairQrCode(file: Blob, options: QrRepair.QrRepairOptions): Promise<ImageTransformResult> {
  const { bitmap } = await openPicture(file)
  const repaired = QrRepair.repair(onWhite(bitmap), options)
  bitmap.close()
  return writePicture(drawnRaster(repaired), 'image/png')
}

/** Transparent parts would count as black. */
function onWhite(bitmap: ImageBitmap): Raster {
  const { width, height } = bitmap
  const { context } = canvasOf(width, height)
  context.fillStyle = 'white'
  context.fillRect(0, 0, width, height)
  context.drawImage(bitmap, 0, 0)
  return context.getImageData(0, 0, width, height) as Raster
}

import qrcodegen from 'nayuki-qr-code-generator'
import * as ColorTools from '@/core/color_tools'
import { FormatError } from '@/core/errors'

export type QrCorrection = 'low' | 'medium' | 'quartile' | 'high'

export interface QrCodeImageResult {
  /** A PNG. */
  readonly bytes: Uint8Array<ArrayBuffer>
  /** Its side in pixels: the largest with whole pixels for every module. */
  readonly size: number
  /** Of a side of the code itself. */
  readonly moduleCount: number
}

const { QrCode, QrSegment } = qrcodegen
const levels = {
  low: QrCode.Ecc.LOW,
  medium: QrCode.Ecc.MEDIUM,
  quartile: QrCode.Ecc.QUARTILE,
  high: QrCode.Ecc.HIGH,
}

/** Phones don't see a code in colours that are closer. */
const leastContrast = 1.5

/** Readers find a code by the empty border around it, in modules. */
const quietZone = 4

export async function generate(
  content: string,
  correction: QrCorrection,
  size: number,
  foreground: string,
  background: string,
): Promise<QrCodeImageResult> {
  if (content === '') throw new FormatError('请输入二维码内容')
  if (content.length > 2000) throw new FormatError('二维码内容不能超过 2000 个字符')
  if (size < 128 || size > 2048) throw new FormatError('图片尺寸需在 128 到 2048 之间')
  const code = encodeText(content, correction)
  const pixels = Math.floor(size / (code.size + 2 * quietZone))
  if (pixels === 0) throw new FormatError('图片尺寸过小，放不下该内容的二维码')
  const colors = [ColorTools.parseHex(foreground), ColorTools.parseHex(background)] as const
  if (ColorTools.contrast(...colors) < leastContrast) throw new FormatError('前景色和背景色太接近，手机扫不出来')
  const { encode } = await import('fast-png')
  const picture = draw(code, pixels, colors)
  return { bytes: encode(picture) as Uint8Array<ArrayBuffer>, size: picture.width, moduleCount: code.size }
}

function encodeText(content: string, correction: QrCorrection): qrcodegen.QrCode {
  try {
    return QrCode.encodeSegments(segmentsOf(content), levels[correction], 1, 40, -1, false)
  } catch (error) {
    if (error instanceof RangeError) throw new FormatError('内容过长，无法生成当前纠错等级的二维码')
    throw error
  }
}

function segmentsOf(content: string): qrcodegen.QrSegment[] {
  if (QrSegment.isNumeric(content)) return [QrSegment.makeNumeric(content)]
  if (QrSegment.isAlphanumeric(content)) return [QrSegment.makeAlphanumeric(content)]
  const bytes = QrSegment.makeBytes([...new TextEncoder().encode(content)])
  // Says that the bytes are UTF-8: without it readers guess, and "Grüße" becomes Japanese. Plain ASCII does without.
  return /[^\0-\x7f]/.test(content) ? [QrSegment.makeEci(26), bytes] : [bytes]
}

function draw(
  code: qrcodegen.QrCode,
  pixels: number,
  [foreground, background]: readonly [ColorTools.RgbColor, ColorTools.RgbColor],
) {
  const width = pixels * (code.size + 2 * quietZone)
  const data = new Uint8Array(3 * width * width)
  const row = new Uint8Array(3 * width)
  for (let y = 0; y < width; y++) {
    // All rows of pixels within a row of modules are the same.
    if (y % pixels === 0) {
      const moduleRow = y / pixels - quietZone
      for (let x = 0; x < width; x++) {
        const isDark = code.getModule(Math.floor(x / pixels) - quietZone, moduleRow)
        row.set(isDark ? foreground : background, 3 * x)
      }
    }
    data.set(row, 3 * width * y)
  }
  return { width, height: width, data, channels: 3, depth: 8 } as const
}

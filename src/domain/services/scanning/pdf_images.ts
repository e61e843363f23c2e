import { FormatError } from '@/core/errors'
import { type JpegHeader, readJpegHeader } from '@/core/pictures/jpeg_header'

/** A colour JPEG that fills one page. */
export interface PdfPage {
  readonly jpeg: Blob
  readonly width: number
  readonly height: number
}

const paper = { width: 595.28, height: 841.89 }
const margin = 18

/** One A4 sheet for each picture, as large as the margins let it be. The pictures' own bytes become part of the file. */
export function pdfOf(pages: readonly PdfPage[]): Blob {
  const parts: BlobPart[] = []
  const offsets: number[] = []
  let length = 0
  const add = (...more: (string | Blob | Uint8Array<ArrayBuffer>)[]) => {
    for (const part of more) {
      parts.push(part)
      length += part instanceof Blob ? part.size : part.length
    }
  }
  const object = (...content: (string | Blob)[]) => {
    offsets.push(length)
    add(`${offsets.length} 0 obj\n`, ...content, 'endobj\n')
  }

  // Bytes above 127 tell programs that copy the file that it is no text.
  add('%PDF-1.4\n', Uint8Array.of(37, 226, 227, 207, 211, 10))
  object('<< /Type /Catalog /Pages 2 0 R >>\n')
  const kids = pages.map((_, at) => `${3 * at + 3} 0 R `).join('')
  object(`<< /Type /Pages /Count ${pages.length} /Kids [${kids}] >>\n`)
  for (const [at, { jpeg, width, height }] of pages.entries()) {
    const box = `[0 0 ${paper.width.toFixed(2)} ${paper.height.toFixed(2)}]`
    const picture = `/XObject << /Im0 ${3 * at + 5} 0 R >>`
    object(`<< /Type /Page /Parent 2 0 R /MediaBox ${box} /Resources << ${picture} >> /Contents ${3 * at + 4} 0 R >>\n`)
    const drawing = placed(width, height)
    object(`<< /Length ${drawing.length} >>\nstream\n${drawing}endstream\n`)
    const colours = '/ColorSpace /DeviceRGB /BitsPerComponent 8 /Filter /DCTDecode'
    object(
      `<< /Type /XObject /Subtype /Image /Width ${width} /Height ${height} ${colours} /Length ${jpeg.size} >>\nstream\n`,
      jpeg,
      '\nendstream\n',
    )
  }

  const table = length
  const entries = offsets.map((offset) => `${String(offset).padStart(10, '0')} 00000 n \n`).join('')
  const size = offsets.length + 1
  add(`xref\n0 ${size}\n0000000000 65535 f \n${entries}`)
  add(`trailer\n<< /Size ${size} /Root 1 0 R >>\nstartxref\n${table}\n%%EOF\n`)
  return new Blob(parts, { type: 'application/pdf' })
}

function placed(width: number, height: number): string {
  const room = { width: paper.width - 2 * margin, height: paper.height - 2 * margin }
  const scale = Math.min(room.width / width, room.height / height)
  const left = (room.width - width * scale) / 2 + margin
  const bottom = (room.height - height * scale) / 2 + margin
  const [drawnWidth, drawnHeight, x, y] = [width * scale, height * scale, left, bottom].map((size) => size.toFixed(2))
  return `q\n${drawnWidth} 0 0 ${drawnHeight} ${x} ${y} cm\n/Im0 Do\nQ\n`
}

/** A PDF of finished pages, whose pictures aren't decoded. */
export async function pdfOfJpegs(jpegs: readonly Blob[]): Promise<Blob> {
  if (jpegs.length === 0) throw new FormatError('没有可用的页面图片')
  const pages = await Promise.all(
    jpegs.map(async (jpeg) => {
      const { width, height } = (await jpegHeaderOf(jpeg)) ?? { width: 0, height: 0 }
      if (width === 0 || height === 0) throw new FormatError('页面图片不是有效的 JPEG')
      return { jpeg, width, height }
    }),
  )
  return pdfOf(pages)
}

/** Nothing when the file is no JPEG, or a cut one. */
export async function jpegHeaderOf(file: Blob): Promise<JpegHeader | undefined> {
  try {
    return readJpegHeader(new DataView(await file.arrayBuffer()))
  } catch (error) {
    if (error instanceof RangeError) return undefined
    throw error
  }
}

import { readFile } from 'node:fs/promises'
import {
  concatTransformationMatrix,
  drawObject,
  PDFDocument,
  type PDFRef,
  popGraphicsState,
  pushGraphicsState,
} from '@cantoo/pdf-lib'
import sharp, { type Sharp } from 'sharp'
import { FormatError } from '@/core/errors'
import { type ImageSize, readImageSize } from '@/core/pictures/image_size'
import { readJpegHeader } from '@/core/pictures/jpeg_header'
import { withoutMetadata } from '@/core/pictures/without_metadata'
import type { StoredFile } from '../upload'
import { readBitmap } from './bitmap'
import type { Given } from './given'
import { savePdf } from './pdf_file'

const paper = [595.28, 841.89] as const

/** A picture that is part of a document. */
interface Picture extends ImageSize {
  readonly ref: PDFRef
  /** 1 to 8, as photos say how they have to be turned. */
  readonly orientation: number
}

/** One A4 sheet for each picture, upright or lying as the picture is, which fills it as far as its shape allows. */
export async function imagesToPdf({ files }: Given): Promise<Uint8Array> {
  const document = await PDFDocument.create()
  for (const file of files) {
    const { ref, width, height, orientation } = await addPicture(document, file)
    const [seenWidth, seenHeight] = orientation > 4 ? [height, width] : [width, height]
    const [pageWidth, pageHeight] = seenWidth > seenHeight ? [paper[1], paper[0]] : paper
    const scale = Math.min(pageWidth / seenWidth, pageHeight / seenHeight)
    const [drawnWidth, drawnHeight] = [seenWidth * scale, seenHeight * scale]
    const page = document.addPage([pageWidth, pageHeight])
    page.pushOperators(
      pushGraphicsState(),
      concatTransformationMatrix(
        drawnWidth,
        0,
        0,
        drawnHeight,
        (pageWidth - drawnWidth) / 2,
        (pageHeight - drawnHeight) / 2,
      ),
      concatTransformationMatrix(...(turns[orientation - 1] ?? turns[0])),
      drawObject(page.node.newXObject('Picture', ref)),
      popGraphicsState(),
    )
  }
  return savePdf(document)
}

type Matrix = readonly [number, number, number, number, number, number]

/** What turns a square of length 1 as the orientations 1 to 8 ask for. */
const turns: readonly [Matrix, ...Matrix[]] = [
  [1, 0, 0, 1, 0, 0],
  [-1, 0, 0, 1, 1, 0],
  [-1, 0, 0, -1, 1, 1],
  [1, 0, 0, -1, 0, 1],
  [0, -1, -1, 0, 1, 1],
  [0, -1, 1, 0, 0, 1],
  [0, 1, 1, 0, 0, 0],
  [0, 1, -1, 0, 1, 0],
]

async function addPicture(document: PDFDocument, { name, path }: StoredFile): Promise<Picture> {
  const bytes = await readFile(path)
  if (!readImageSize(bytes)) throw new FormatError(`「${name}」不是可用的图片，请重新选择`)
  try {
    const kind = readJpegHeader(new DataView(bytes.buffer, bytes.byteOffset, bytes.length))
    // Colours for print look different in each program.
    if (kind && kind.components !== 4) return await addJpeg(document, bytes)
    if (kind || bytes.toString('latin1', 0, 4) === 'RIFF') {
      return await addJpeg(document, await onWhite(sharp(bytes)).jpeg({ quality: 92 }).toBuffer())
    }
    return await addPixels(document, bytes)
  } catch {
    throw new FormatError(`「${name}」已损坏，无法读取，请换一张图片`)
  }
}

function onWhite(image: Sharp): Sharp {
  return image.autoOrient().flatten({ background: 'white' }).toColourspace('srgb')
}

/** A JPEG's own bytes become part of the document, without the place and time that cameras write into them. */
async function addJpeg({ context }: PDFDocument, bytes: Buffer): Promise<Picture> {
  const header = readJpegHeader(new DataView(bytes.buffer, bytes.byteOffset, bytes.length))
  if (!header) throw new Error('no JPEG')
  const { icc } = await sharp(bytes).metadata()
  const profile = icc && context.register(context.flateStream(icc, { N: header.components }))
  const stream = context.stream(withoutMetadata(bytes), {
    ...pictureOf(header, header.components),
    ...(profile && { ColorSpace: ['ICCBased', profile] }),
    Filter: 'DCTDecode',
  })
  return { ...header, ref: context.register(stream) }
}

/** Drawings and pictures of a screen are stored without loss. */
async function addPixels({ context }: PDFDocument, bytes: Buffer): Promise<Picture> {
  const bitmap = bytes.toString('latin1', 0, 2) === 'BM' ? readBitmap(bytes) : undefined
  const image = bitmap ? sharp(bitmap.data, { raw: bitmap.raw }) : sharp(bytes)
  const png = onWhite(image).png({ adaptiveFiltering: true })
  const { data, info } = await png.toBuffer({ resolveWithObject: true })
  const stream = context.stream(compressedPixels(data), {
    ...pictureOf(info, info.channels),
    Filter: 'FlateDecode',
    // PDF took over the way in which PNG prepares its rows.
    DecodeParms: { Predictor: 15, Colors: info.channels, BitsPerComponent: 8, Columns: info.width },
  })
  return { ref: context.register(stream), width: info.width, height: info.height, orientation: 1 }
}

function pictureOf({ width, height }: ImageSize, channels: number) {
  return {
    Type: 'XObject',
    Subtype: 'Image',
    Width: width,
    Height: height,
    BitsPerComponent: 8,
    ColorSpace: channels === 1 ? 'DeviceGray' : 'DeviceRGB',
  }
}

function compressedPixels(png: Buffer): Uint8Array {
  const parts: Buffer[] = []
  for (let at = 8; at + 12 <= png.length; ) {
    const length = png.readUInt32BE(at)
    if (png.toString('latin1', at + 4, at + 8) === 'IDAT') parts.push(png.subarray(at + 8, at + 8 + length))
    at += 12 + length
  }
  return Buffer.concat(parts)
}

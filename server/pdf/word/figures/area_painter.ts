import { createRequire } from 'node:module'
import { type Canvas, createCanvas, GlobalFonts, type SKRSContext2D } from '@napi-rs/canvas'
import type { PageViewport, PDFPageProxy } from 'pdfjs-dist/legacy/build/pdf.mjs'
import { OPS } from '../../libraries/pdf_reader'
import { openPhoto, type Photo } from '../../photos'
import type { Box } from '../boxes'
import type { ColourPixels, ReadPixels } from '../drawings/document_picture'
import { strokes } from '../drawings/paths'
import type { Operators } from '../texts/drawn_texts'
import { drawsPath } from './shapes'

/** Dots for each point: 200 for an inch. */
const sharpness = 200 / 72

/** Of a poster all would need gigabytes. */
const mostDots = 16_000_000

interface Size {
  readonly width: number
  readonly height: number
}

export interface Area extends Box {
  /** What reaches into it but doesn't belong to it. */
  readonly others?: readonly Box[]
}

/**
 * What areas of a page show, in points from the upper left corner of the page. With colours, as "#rrggbb", it is to lie
 * over texts: its ground is clear, and it has these colours only. With paths it has only these, also on a clear ground.
 * The page is drawn once for all that are asked for together.
 */
export type AreaPainter = (
  areas: readonly Area[],
  colours?: ReadonlySet<string>,
  paths?: ReadonlySet<number>,
) => Promise<PaintedArea[]>

export interface PaintedArea {
  readonly x: number
  readonly y: number
  readonly width: number
  readonly height: number
  readonly pixels: ColourPixels
}

/** The photos are those that the reader sees empty. */
export function areaPainter(
  page: PDFPageProxy,
  viewport: PageViewport,
  photos: ReadonlyMap<string, Photo>,
): AreaPainter {
  const scale = Math.min(sharpness, Math.sqrt(mostDots / (viewport.width * viewport.height)))
  const whole = { width: Math.ceil(scale * viewport.width), height: Math.ceil(scale * viewport.height) }
  return async (areas, colours, paths) => {
    const places = areas.map(({ left, top, right, bottom }) => {
      const [x, y] = [Math.max(0, Math.floor(scale * left)), Math.max(0, Math.floor(scale * top))]
      const width = Math.max(1, Math.min(whole.width, Math.ceil(scale * right)) - x)
      return { x, y, width, height: Math.max(1, Math.min(whole.height, Math.ceil(scale * bottom)) - y) }
    })
    const [left, top] = [Math.min(...places.map(({ x }) => x)), Math.min(...places.map(({ y }) => y))]
    const canvas = createCanvas(
      Math.max(...places.map(({ x, width }) => x + width)) - left,
      Math.max(...places.map(({ y, height }) => y + height)) - top,
    )
    const part = viewport.clone({ scale, offsetX: -left, offsetY: -top })
    const isDrawn = colours ? colourFilter(colours) : paths && pathFilter(paths)
    await paintPage(page, part, canvas, paths ? new Map() : await pixelsOfPhotos(page, photos, whole), isDrawn)
    const pen = canvas.getContext('2d')
    fillEnds(pen, { width: whole.width - left, height: whole.height - top })
    return places.map(({ x, y, width, height }, at) => {
      for (const other of areas[at]?.others ?? []) wipe(pen, other, scale, left, top)
      const { data } = pen.getImageData(x - left, y - top, width, height)
      const place = { x: x / scale, y: y / scale, width: width / scale, height: height / scale }
      return { ...place, pixels: { width, height, data } }
    })
  }
}

/** The last dots of a page, which it fills in part only, would be a pale line at its border: they get what is beside them. */
function fillEnds(pen: SKRSContext2D, { width, height }: Size): void {
  const { canvas } = pen
  if (height === canvas.height && height > 1)
    pen.putImageData(pen.getImageData(0, height - 2, canvas.width, 1), 0, height - 1)
  if (width === canvas.width && width > 1)
    pen.putImageData(pen.getImageData(width - 2, 0, 1, canvas.height), width - 1, 0)
}

/** Covers a text with the colour of its ground. */
function wipe(pen: SKRSContext2D, box: Box, scale: number, left: number, top: number): void {
  const [x, y] = [Math.floor(scale * box.left) - left, Math.floor(scale * box.top) - top]
  const [red, green, blue] = pen.getImageData(Math.max(0, x - 1), Math.max(0, y - 1), 1, 1).data
  pen.fillStyle = `rgb(${red}, ${green}, ${blue})`
  pen.fillRect(x, y, Math.ceil(scale * (box.right - box.left)) + 1, Math.ceil(scale * (box.bottom - box.top)) + 1)
}

/** Those that a page may show, no larger than it. */
async function pixelsOfPhotos(page: PDFPageProxy, photos: ReadonlyMap<string, Photo>, size: Size) {
  const pixels = new Map<string, ReadPixels>()
  const refs = [page.objs, page.commonObjs].flatMap((all) => [...all].map(([, object]) => String(object?.ref)))
  for (const ref of new Set(refs)) {
    const photo = photos.get(ref)
    if (photo) pixels.set(ref, await pixelsOf(photo, size))
  }
  return pixels
}

async function paintPage(
  page: PDFPageProxy,
  viewport: PageViewport,
  canvas: Canvas,
  pixels: ReadonlyMap<string, ReadPixels>,
  isDrawn?: Filter,
): Promise<void> {
  const objects = [page.objs, page.commonObjs]
  if (objects.some((all) => [...all].some(([, object]) => object?.missingFile))) addChineseFont()
  for (const all of objects) {
    const get = all.get.bind(all)
    all.get = (...asked: Parameters<typeof get>) => {
      const object = get(...asked)
      return pixels.get(object?.ref) ?? object
    }
  }
  try {
    const task = page.render({
      canvas: canvas as unknown as HTMLCanvasElement,
      viewport,
      ...(isDrawn && {
        background: '#0000',
        operationsFilter: (at: number) => {
          // What is drawn here differs from what the reader lists: some steps are joined.
          const { operatorList }: { operatorList: Operators } = task._internalRenderTask ?? never()
          return isDrawn(operatorList.fnArray[at] ?? 0, operatorList.argsArray[at])
        },
      }),
    })
    await task.promise
  } finally {
    for (const all of objects) Reflect.deleteProperty(all, 'get')
  }
}

function never(): never {
  throw new Error('nothing is drawn')
}

const [begins, ends] = [
  new Set([OPS.save, OPS.paintFormXObjectBegin, OPS.beginAnnotation]),
  new Set([OPS.restore, OPS.paintFormXObjectEnd, OPS.endAnnotation]),
]

type Filter = (operation: number, given: readonly unknown[] | null) => boolean

function pathFilter(paths: ReadonlySet<number>): Filter {
  let path = -1
  return (operation, given) => {
    if (drawsPath.has(operation)) return paths.has(++path) || given?.[0] === OPS.endPath
    return operation !== OPS.showText && !paints.has(operation)
  }
}

/** Leaves out pictures and what has other colours. Black texts are those of the page. */
function colourFilter(colours: ReadonlySet<string>): Filter {
  const outer: { fill: string; stroke: string }[] = []
  let pen = { fill: '#000000', stroke: '#000000' }
  return (operation, given) => {
    const [first] = given ?? []
    if (begins.has(operation)) outer.push(pen)
    else if (ends.has(operation)) pen = outer.pop() ?? pen
    else if (operation === OPS.setFillRGBColor) pen = { ...pen, fill: String(first) }
    else if (operation === OPS.setStrokeRGBColor) pen = { ...pen, stroke: String(first) }
    if (operation === OPS.showText) return pen.fill !== '#000000' && colours.has(pen.fill)
    if (operation !== OPS.constructPath) return !paints.has(operation)
    return first === OPS.endPath || colours.has(strokes.has(Number(first)) ? pen.stroke : pen.fill)
  }
}

const paints = new Set([
  ...[OPS.paintImageXObject, OPS.paintInlineImageXObject, OPS.paintImageMaskXObject, OPS.paintImageXObjectRepeat],
  ...[OPS.paintInlineImageXObjectGroup, OPS.paintImageMaskXObjectGroup, OPS.paintImageMaskXObjectRepeat],
  OPS.shadingFill,
])

async function pixelsOf(photo: Photo, { width, height }: Size): Promise<ReadPixels> {
  const { data, info } = await openPhoto(photo)
    .resize({ width, height, fit: 'inside', withoutEnlargement: true })
    .toColourspace('srgb')
    .removeAlpha()
    .raw()
    .toBuffer({ resolveWithObject: true })
  return { width: info.width, height: info.height, kind: 2, data }
}

let hasChineseFont = false

/** For texts whose fonts aren't in the document: few servers have Chinese ones. */
function addChineseFont(): void {
  if (hasChineseFont) return
  hasChineseFont = true
  const path = createRequire(import.meta.url).resolve('#fonts/noto_sans_sc.woff2')
  GlobalFonts.registerFromPath(path, 'sans-serif')
  GlobalFonts.setAlias('sans-serif', 'serif')
}

import { createRequire } from 'node:module'
import { createCanvas, GlobalFonts, type SKRSContext2D } from '@napi-rs/canvas'
import type { PageViewport, PDFPageProxy } from 'pdfjs-dist/legacy/build/pdf.mjs'
import sharp from 'sharp'
import { OPS } from '../../libraries/pdf_reader'
import { openPhoto, type Photo } from '../../photos'
import type { Box } from '../boxes'
import type { PlacedPicture, ReadPixels } from '../document_picture'
import type { Operators } from '../drawn_texts'

/** Dots for each point: 200 for an inch. */
const sharpness = 200 / 72

/** Of a poster all would need gigabytes. */
const mostDots = 16_000_000

interface Choice {
  /** As "#rrggbb": the picture is one to lay over texts. Its ground is clear, and it has these colours only. */
  readonly colours?: ReadonlySet<string>
  /** What reaches into the area but doesn't belong to it. */
  readonly others?: readonly Box[]
}

/** A picture of what an area of a page shows, in points from the upper left corner of the page. */
export type AreaPainter = (area: Box, choice?: Choice) => Promise<PlacedPicture>

/** Draws the page once, when its first picture is asked for. The photos are those that the reader sees empty. */
export function areaPainter(
  page: PDFPageProxy,
  viewport: PageViewport,
  photos: ReadonlyMap<string, Photo>,
): AreaPainter {
  const scale = Math.min(sharpness, Math.sqrt(mostDots / (viewport.width * viewport.height)))
  const painted = new Map<string, ReturnType<typeof paintPage>>()
  return async ({ left, top, right, bottom }, { colours, others = [] } = {}) => {
    const key = colours ? [...colours].join() : 'all'
    const page = painted.get(key) ?? paint(colours)
    painted.set(key, page)
    const canvas = await page
    const [x, y] = [Math.max(0, Math.floor(scale * left)), Math.max(0, Math.floor(scale * top))]
    const width = Math.max(1, Math.min(canvas.width, Math.ceil(scale * right)) - x)
    const height = Math.max(1, Math.min(canvas.height, Math.ceil(scale * bottom)) - y)
    const pen = canvas.getContext('2d')
    for (const other of others) wipe(pen, other, scale)
    const { data } = pen.getImageData(x, y, width, height)
    const picture = sharp(data, { raw: { width, height, channels: 4 } })
    return {
      type: 'png',
      data: await (colours ? picture : picture.removeAlpha()).png().toBuffer(),
      ...{ x: x / scale, y: y / scale, width: width / scale, height: height / scale },
    }
  }

  function paint(colours?: ReadonlySet<string>) {
    return paintPage(page, viewport.clone({ scale }), photos, colours)
  }
}

/** Covers a text with the colour of its ground. */
function wipe(pen: SKRSContext2D, { left, top, right, bottom }: Box, scale: number): void {
  const [x, y] = [Math.floor(scale * left), Math.floor(scale * top)]
  const [red, green, blue] = pen.getImageData(Math.max(0, x - 1), Math.max(0, y - 1), 1, 1).data
  pen.fillStyle = `rgb(${red}, ${green}, ${blue})`
  pen.fillRect(x, y, Math.ceil(scale * (right - left)) + 1, Math.ceil(scale * (bottom - top)) + 1)
}

async function paintPage(
  page: PDFPageProxy,
  viewport: PageViewport,
  photos: ReadonlyMap<string, Photo>,
  colours?: ReadonlySet<string>,
) {
  const canvas = createCanvas(Math.ceil(viewport.width), Math.ceil(viewport.height))
  const objects = [page.objs, page.commonObjs]
  const known = objects.flatMap((all) => [...all].map(([, object]) => object))
  if (known.some((object) => object?.missingFile)) addChineseFont()
  const pixels = new Map<string, ReadPixels>()
  for (const ref of new Set(known.map((object) => String(object?.ref)))) {
    const photo = photos.get(ref)
    if (photo) pixels.set(ref, await pixelsOf(photo, canvas))
  }
  for (const all of objects) {
    const get = all.get.bind(all)
    all.get = (...asked: Parameters<typeof get>) => {
      const object = get(...asked)
      return pixels.get(object?.ref) ?? object
    }
  }
  try {
    const isDrawn = colours && colourFilter(colours)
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
  return canvas
}

function never(): never {
  throw new Error('nothing is drawn')
}

const [begins, ends] = [
  new Set([OPS.save, OPS.paintFormXObjectBegin, OPS.beginAnnotation]),
  new Set([OPS.restore, OPS.paintFormXObjectEnd, OPS.endAnnotation]),
]

/** Leaves out pictures and what has other colours. Black texts are those of the page. */
function colourFilter(colours: ReadonlySet<string>) {
  const outer: { fill: string; stroke: string }[] = []
  let pen = { fill: '#000000', stroke: '#000000' }
  return (operation: number, given: readonly unknown[] | null): boolean => {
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

const strokes = new Set([OPS.stroke, OPS.closeStroke])
const paints = new Set([
  ...[OPS.paintImageXObject, OPS.paintInlineImageXObject, OPS.paintImageMaskXObject, OPS.paintImageXObjectRepeat],
  ...[OPS.paintInlineImageXObjectGroup, OPS.paintImageMaskXObjectGroup, OPS.paintImageMaskXObjectRepeat],
  OPS.shadingFill,
])

async function pixelsOf(photo: Photo, { width, height }: { width: number; height: number }): Promise<ReadPixels> {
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

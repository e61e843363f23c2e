import { type OpaquePicture, writeOpaquePng } from '@/core/pictures/png_file'
import * as DrawnImages from '@/domain/services/design/drawn_images'
import { canvasOf } from './canvas'
import { drawLabel, type Label } from './label'
import type { ImageTransformResult, MadeFile } from './write_picture'

async function opaquePng(picture: OpaquePicture): Promise<ImageTransformResult> {
  const { width, height } = picture
  return { bytes: await writeOpaquePng(picture), width, height, extension: 'png', mimeType: 'image/png' }
}

export const gradientPicture = (start: string, end: string, angle: number) =>
  opaquePng(DrawnImages.gradient(start, end, angle))

export const solidPicture = (width: number, height: number, color: string) =>
  opaquePng(DrawnImages.solid(width, height, color))

export const noisePicture = (settings: Parameters<typeof DrawnImages.noise>[0]) =>
  opaquePng(DrawnImages.noise(settings))

/** Stands where a picture will be, and says its size or what the user wrote. */
export function placeholder(width: number, height: number, label: Label): Promise<ImageTransformResult> {
  DrawnImages.requireCanvas(width, height)
  return labelled(width, height, label)
}

function labelled(width: number, height: number, label: Label): Promise<ImageTransformResult> {
  const { context } = canvasOf(width, height)
  drawLabel(context, label)
  const { data } = context.getImageData(0, 0, width, height)
  const opaque = new Uint8Array(3 * width * height)
  for (let from = 0, to = 0; from < data.length; from += 4, to += 3) {
    opaque[to] = data[from] as number
    opaque[to + 1] = data[from + 1] as number
    opaque[to + 2] = data[from + 2] as number
  }
  return opaquePng({ width, height, data: opaque })
}

const icons: Readonly<Record<string, number>> = {
  'favicon-16x16.png': 16,
  'favicon-32x32.png': 32,
  'favicon-48x48.png': 48,
  'apple-touch-icon.png': 180,
  'android-chrome-192x192.png': 192,
  'android-chrome-512x512.png': 512,
}

const manifest = {
  icons: [192, 512].map((side) => ({
    src: `android-chrome-${side}x${side}.png`,
    sizes: `${side}x${side}`,
    type: 'image/png',
  })),
}

/** All icons that a website needs, and the list that names them. */
export async function faviconPackage(label: Label): Promise<MadeFile> {
  const { zipSync } = await import('fflate')
  const readable = { os: 3, attrs: 0o644 << 16 } as const
  const files: Parameters<typeof zipSync>[0] = {}
  for (const [name, side] of Object.entries(icons)) {
    // Among so few pixels a letter needs them all.
    const { bytes } = await labelled(side, side, side < 32 ? { ...label, size: 0.85 } : label)
    files[name] = [bytes, readable]
  }
  files['site.webmanifest'] = [new TextEncoder().encode(JSON.stringify(manifest)), readable]
  return { bytes: zipSync(files) as Uint8Array<ArrayBuffer>, extension: 'zip', mimeType: 'application/zip' }
}

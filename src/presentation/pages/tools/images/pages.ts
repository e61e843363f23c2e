import type { ToolPages } from '@/presentation/routing/tool_pages'

const transform = () => import('./image_transform_page').then((m) => m.ImageTransformPage)

export const pages: ToolPages = {
  'image-background': transform,
  'image-blur': transform,
  'image-color-adjust': transform,
  'image-compress': transform,
  'image-convert': transform,
  'image-crop': transform,
  'image-grayscale': transform,
  'image-invert': transform,
  'image-moire-removal': transform,
  'image-pixelate': transform,
  'image-resize': transform,
  'image-rotate-flip': transform,
  'image-round': transform,
  'image-sharpen': transform,
  'image-sketch': transform,
  'monochrome-matting': transform,
}

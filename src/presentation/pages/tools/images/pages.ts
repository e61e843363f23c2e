import type { ToolPages } from '@/presentation/routing/tool_pages'

const transform = () => import('./image_transform_page').then((m) => m.ImageTransformPage)

export const pages: ToolPages = {
  'image-compress': transform,
  'image-crop': transform,
  'image-resize': transform,
}

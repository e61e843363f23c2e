import type { ToolPages } from '@/presentation/routing/tool_pages'

const transform = () => import('./image_transform_page').then((m) => m.ImageTransformPage)

const colorPicker = () => import('./image_color_picker_page').then((m) => m.ImageColorPickerPage)
const batch = () => import('./image_batch_page').then((m) => m.ImageBatchPage)
const base64 = () => import('./image_base64_page').then((m) => m.ImageBase64Page)

export const pages: ToolPages = {
  'base64-to-image': base64,
  'color-picker': colorPicker,
  'drawing-board': () => import('./drawing_board_page').then((m) => m.DrawingBoardPage),
  'face-mosaic': () => import('./face_mosaic_page').then((m) => m.FaceMosaicPage),
  'gif-editor': () => import('./gif_editor_page').then((m) => m.GifEditorPage),
  'gif-split': () => import('./gif_split_page').then((m) => m.GifSplitPage),
  'icon-maker': batch,
  'image-background': transform,
  'image-batch-resize': batch,
  'image-blur': transform,
  'image-color-adjust': transform,
  'image-color-picker': colorPicker,
  'image-compress': transform,
  'image-convert': transform,
  'image-crop': transform,
  'image-eraser': () => import('./eraser_page').then((m) => m.ImageWatermarkEraserPage),
  'image-eraser-local': () => import('./eraser_page').then((m) => m.ImageEraserLocalPage),
  'image-grayscale': transform,
  'image-invert': transform,
  'image-merge': () => import('./image_merge_page').then((m) => m.ImageMergePage),
  'image-moire-removal': transform,
  'image-pixelate': transform,
  'image-resize': transform,
  'image-rotate-flip': transform,
  'image-round': transform,
  'image-sharpen': transform,
  'image-sketch': transform,
  'image-split': batch,
  'image-to-base64': base64,
  'image-to-gif': () => import('./image_to_gif_page').then((m) => m.ImageToGifPage),
  'image-watermark': transform,
  'monochrome-matting': transform,
}

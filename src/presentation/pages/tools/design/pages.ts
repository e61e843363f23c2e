import type { ToolPages } from '@/presentation/routing/tool_pages'

const css = () => import('./css_tool_page').then((m) => m.DesignCssToolPage)
const drawnPicture = () => import('./design_image_generator_page').then((m) => m.DesignImageGeneratorPage)

export const pages: ToolPages = {
  'border-radius-generator': css,
  'box-shadow-generator': css,
  'clip-path-generator': css,
  'color-atlas': () => import('./color_atlas_page').then((m) => m.EnhancedColorAtlasPage),
  'color-converter': () => import('./color_converter_page').then((m) => m.ColorConverterPage),
  'color-palette': () => import('./color_palette_page').then((m) => m.ColorPalettePage),
  'contrast-checker': css,
  'css-animation-generator': css,
  'css-filter-generator': css,
  'css-transform-generator': css,
  'favicon-generator': drawnPicture,
  'gradient-generator': css,
  'image-exif-tool': () => import('./image_exif_page').then((m) => m.ImageExifPage),
  'image-palette-extractor': () => import('./image_palette_page').then((m) => m.ImagePaletteExtractorPage),
  'noise-texture-generator': drawnPicture,
  'placeholder-image-generator': drawnPicture,
  'solid-color-generator': drawnPicture,
  'spacing-scale-generator': css,
  'svg-preview': () => import('./svg_preview_page').then((m) => m.SvgPreviewPage),
  'text-shadow-generator': css,
  'type-scale-generator': css,
}

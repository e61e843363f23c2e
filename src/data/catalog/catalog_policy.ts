import type { ToolItem } from '@/domain/entities/tool_item'
import * as ToolCategoryRegistry from './tool_category_registry'

/** Kept in the catalog for stored ids, but neither offered nor opened. */
export const excludedToolIds: ReadonlySet<string> = new Set(['ppt-generator', 'buyer-show'])

export const ohosHiddenToolIds: ReadonlySet<string> = new Set([
  'emoji-sticker-maker',
  'emoji-template',
  'colorful-avatar',
  'live-avatar',
  'lottery-results',
  'scan-to-pdf',
])

/** Members of a merged centre that are offered beside it. */
export const visibleMergedMemberIds: ReadonlySet<string> = new Set([
  'length-converter',
  'temperature-converter',
  'data-size-converter',
  'speed-converter',
  'area-converter',
  'volume-converter',
])

export const premiumToolIds: ReadonlySet<string> = new Set([
  'download-speed-test',
  'coin-flip',
  'color-atlas',
  'unit-conversion-center',
  'qr-generator-center',
  'image-color-picker-center',
  'english-text-center',
  'text-line-center',
  'base-codec-center',
  'hash-digest-center',
  'url-analysis-center',
  'ip-subnet-center',
  'regex-center',
  'user-agent-center',
  'csv-center',
  'ppt-generator',
  'rich-text-editor',
  'markdown-editor',
  'drawing-board',
  'icon-maker',
  'image-batch-resize',
  'emoji-sticker-maker',
  'colorful-avatar',
  'live-avatar',
  'image-eraser',
  'monochrome-matting',
  'image-exif-tool',
  'image-moire-removal',
  'gif-editor',
  'image-merge',
  'image-watermark',
  'image-compress',
  'screen-record',
  'vocal-separator',
  'audio-denoise',
  'audio-waveform',
  'video-merge',
  'video-reverse',
  'video-compress',
  'video-to-gif',
  'video-watermark',
  'video-brightness',
  'http-debugger',
  'browser-fingerprint',
  'jsonpath-query',
  'json-schema-validator',
  'x509-certificate-parser',
  'css-animation-generator',
  'clip-path-generator',
  'noise-texture-generator',
  'icon-search',
  'oil-price',
  'movie-line-search',
  'short-video-parser',
  'short-video-watermark-remover',
  'live-photo-parser',
  'avatar-gallery',
  'peace-face-codes',
  'color-recognition-game',
])

/** Tools of the fifth batch that are listed elsewhere than the category of their plan says. */
const categoryOverrides: Readonly<Record<string, string>> = {
  'file-signature-identifier': '文件工具',
  'file-info-viewer': '文件工具',
  'zip-content-viewer': '文件工具',
  'port-reference': '开发与编码',
  'dns-record-reference': '开发与编码',
  'text-shadow-generator': '开发与编码',
  'css-transform-generator': '开发与编码',
  'clip-path-generator': '开发与编码',
  'css-animation-generator': '开发与编码',
  'x509-certificate-parser': '安全加密',
  'image-exif-tool': '图片处理',
}

/** Settles an entry's category and page kind. */
export function applyCatalogPolicy(tool: ToolItem): ToolItem {
  return {
    ...tool,
    category: categoryOverrides[tool.id] ?? ToolCategoryRegistry.resolve(tool.category).title,
    pageKind: premiumToolIds.has(tool.id) ? 'premium' : 'standard',
  }
}

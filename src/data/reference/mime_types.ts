import type { MimeReference } from '@/domain/services/developer/reference_tools'

export const mimeTypes: readonly MimeReference[] = [
  { extension: 'txt', type: 'text/plain', description: '纯文本' },
  { extension: 'html', type: 'text/html', description: 'HTML 文档' },
  { extension: 'css', type: 'text/css', description: 'CSS 样式表' },
  { extension: 'csv', type: 'text/csv', description: 'CSV 表格' },
  { extension: 'json', type: 'application/json', description: 'JSON 数据' },
  { extension: 'xml', type: 'application/xml', description: 'XML 数据' },
  { extension: 'pdf', type: 'application/pdf', description: 'PDF 文档' },
  { extension: 'zip', type: 'application/zip', description: 'ZIP 压缩包' },
  { extension: 'png', type: 'image/png', description: 'PNG 图片' },
  { extension: 'jpg', type: 'image/jpeg', description: 'JPEG 图片' },
  { extension: 'webp', type: 'image/webp', description: 'WebP 图片' },
  { extension: 'svg', type: 'image/svg+xml', description: 'SVG 图片' },
  { extension: 'gif', type: 'image/gif', description: 'GIF 图片' },
  { extension: 'mp3', type: 'audio/mpeg', description: 'MP3 音频' },
  { extension: 'wav', type: 'audio/wav', description: 'WAV 音频' },
  { extension: 'mp4', type: 'video/mp4', description: 'MP4 视频' },
  { extension: 'webm', type: 'video/webm', description: 'WebM 媒体' },
  { extension: 'woff2', type: 'font/woff2', description: 'WOFF2 字体' },
]

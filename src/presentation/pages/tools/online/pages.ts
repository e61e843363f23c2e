import type { ToolPages } from '@/presentation/routing/tool_pages'

const framedTools = () => import('./external_source_page').then((m) => m.ExternalSourcePage)

export const pages: ToolPages = {
  'avatar-gallery': () => import('./avatar_gallery_page').then((m) => m.AvatarGalleryPage),
  'colorful-avatar': framedTools,
  'emoji-sticker-maker': framedTools,
  'emoji-template': framedTools,
  'lanzou-link-parser': () => import('./lanzou_parser_page').then((m) => m.LanzouParserPage),
  'live-avatar': framedTools,
}

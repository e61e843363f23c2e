import type { ToolPages } from '@/presentation/routing/tool_pages'

export const pages: ToolPages = {
  'video-compress': () => import('./video_compress_page').then((m) => m.VideoCompressPage),
}

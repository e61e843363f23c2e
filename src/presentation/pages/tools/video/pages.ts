import type { ToolPages } from '@/presentation/routing/tool_pages'

export const pages: ToolPages = {
  'video-compress': () => import('./video_compress_page').then((m) => m.VideoCompressPage),
  'video-split': () => import('./video_split_page').then((m) => m.VideoSplitPage),
  'video-trim': () => import('./video_trim_page').then((m) => m.VideoTrimPage),
}

import type { ToolPages } from '@/presentation/routing/tool_pages'

export const pages: ToolPages = {
  'video-compress': () => import('./video_compress_page').then((m) => m.VideoCompressPage),
  'video-convert': () => import('./video_convert_page').then((m) => m.VideoConvertPage),
  'video-split': () => import('./video_split_page').then((m) => m.VideoSplitPage),
  'video-trim': () => import('./video_trim_page').then((m) => m.VideoTrimPage),
  'video-workbench': () => import('./video_workbench_page').then((m) => m.VideoWorkbenchPage),
}

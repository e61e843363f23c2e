import type { ToolPages } from '@/presentation/routing/tool_pages'

export const pages: ToolPages = {
  'authorized-downloader': () => import('./authorized_download_page').then((m) => m.AuthorizedDownloadPage),
}

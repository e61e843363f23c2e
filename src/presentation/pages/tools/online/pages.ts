import type { ToolPages } from '@/presentation/routing/tool_pages'

export const pages: ToolPages = {
  'avatar-gallery': () => import('./avatar_gallery_page').then((m) => m.AvatarGalleryPage),
}

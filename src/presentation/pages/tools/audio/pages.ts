import type { ToolPages } from '@/presentation/routing/tool_pages'

const edit = () => import('./sound_edit_page').then((m) => m.SoundEditPage)

export const pages: ToolPages = {
  'audio-denoise': edit,
  'audio-fade': edit,
  'audio-speed': edit,
  'audio-trim': edit,
  'audio-volume': edit,
}

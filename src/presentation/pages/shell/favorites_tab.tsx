import { PageFrame } from './page_frame'

export function FavoritesTab() {
  return <PageFrame>收藏</PageFrame>
}

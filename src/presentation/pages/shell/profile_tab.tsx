import { PageFrame } from './page_frame'

export function ProfileTab() {
  return <PageFrame>我的</PageFrame>
}

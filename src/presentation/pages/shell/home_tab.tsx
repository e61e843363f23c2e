import { PageFrame } from './page_frame'

export function HomeTab() {
  return <PageFrame>首页</PageFrame>
}
